-- The week whose rankings were counted last, and who of the players stood in them. The week goes by its first day.
ALTER TABLE time ADD COLUMN counted_week INTEGER NOT NULL DEFAULT 0;

CREATE TABLE prize (
    week INTEGER NOT NULL,
    list INTEGER NOT NULL,
    place INTEGER NOT NULL,
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    PRIMARY KEY (week, list, place)
) STRICT, WITHOUT ROWID;
