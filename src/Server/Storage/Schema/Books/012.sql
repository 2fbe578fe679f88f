-- When the player asked for what his last advertisement has paid for, by the clock of his game.
ALTER TABLE player ADD COLUMN advertised_at INTEGER NOT NULL DEFAULT 0;
