-- The first second of these books, and the latest second and day that the server has seen: time never runs back.
CREATE TABLE time (
    id INTEGER PRIMARY KEY CHECK (id = 1),
    first INTEGER NOT NULL,
    latest INTEGER NOT NULL,
    latest_day INTEGER NOT NULL
) STRICT;

-- Up to where the player has claimed what the waves of the stages pay.
ALTER TABLE player ADD COLUMN claimed_stage INTEGER NOT NULL DEFAULT 0;
ALTER TABLE player ADD COLUMN claimed_wave INTEGER NOT NULL DEFAULT 0;

-- What a player did, by the numbers of quest conditions: since ever, and in the last week and day on which he did it.
CREATE TABLE deed (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    what INTEGER NOT NULL,
    ever INTEGER NOT NULL,
    week INTEGER NOT NULL,
    in_week INTEGER NOT NULL,
    day INTEGER NOT NULL,
    on_day INTEGER NOT NULL,
    PRIMARY KEY (user_id, what)
) STRICT, WITHOUT ROWID;

CREATE TABLE quest (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    quest_id INTEGER NOT NULL,
    since INTEGER NOT NULL,
    steps INTEGER NOT NULL,
    PRIMARY KEY (user_id, quest_id)
) STRICT, WITHOUT ROWID;

-- Letters that were sent. A removed one stays, so that it does not come again.
CREATE TABLE letter (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    name TEXT NOT NULL,
    sent INTEGER NOT NULL,
    state INTEGER NOT NULL DEFAULT 0,
    UNIQUE (user_id, name)
) STRICT;

-- Sign-in: how many days of the present round are open, and how many of their gifts were taken.
CREATE TABLE attendance (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    page INTEGER NOT NULL,
    day INTEGER NOT NULL,
    opened INTEGER NOT NULL,
    taken INTEGER NOT NULL,
    PRIMARY KEY (user_id, page)
) STRICT, WITHOUT ROWID;

-- The hen's gifts: how many were taken on this day, and when the next one is ready.
CREATE TABLE hen (
    user_id INTEGER PRIMARY KEY REFERENCES player ON DELETE CASCADE,
    day INTEGER NOT NULL,
    taken INTEGER NOT NULL,
    ready INTEGER NOT NULL
) STRICT;
