-- When the player asked for what advertisements have paid for, by the clock of his game. The answers to several may get lost at once.
CREATE TABLE advertisement (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    asked_at INTEGER NOT NULL,
    PRIMARY KEY (user_id, asked_at)
) STRICT, WITHOUT ROWID;

INSERT INTO advertisement (user_id, asked_at) SELECT user_id, advertised_at FROM player WHERE advertised_at <> 0;
ALTER TABLE player DROP COLUMN advertised_at;
