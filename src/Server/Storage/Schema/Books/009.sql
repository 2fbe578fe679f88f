-- 0 for a player who has once won faster than waves can run: nobody shall meet him in the rankings.
ALTER TABLE player ADD COLUMN is_ranked INTEGER NOT NULL DEFAULT 1;
