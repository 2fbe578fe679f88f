-- The part of their health that monsters of the stages keep for this player, and the furthest stage in which they have beaten him.
ALTER TABLE player ADD COLUMN monster_health REAL NOT NULL DEFAULT 1;
ALTER TABLE player ADD COLUMN furthest_defeat INTEGER NOT NULL DEFAULT 0;
