-- The battle that was begun last, as its class writes it.
CREATE TABLE battle (
    user_id INTEGER PRIMARY KEY REFERENCES player ON DELETE CASCADE,
    state TEXT NOT NULL
) STRICT;

CREATE TABLE resource_stage (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    stage INTEGER NOT NULL,
    difficulty INTEGER NOT NULL,
    best_reward INTEGER NOT NULL,
    PRIMARY KEY (user_id, stage)
) STRICT, WITHOUT ROWID;

CREATE TABLE challenge_stage (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    stage INTEGER NOT NULL,
    last_score INTEGER NOT NULL,
    best_score INTEGER NOT NULL,
    PRIMARY KEY (user_id, stage)
) STRICT, WITHOUT ROWID;

-- When the next of a thing comes by itself, in Unix seconds.
CREATE TABLE recovery (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    tid INTEGER NOT NULL,
    next_at INTEGER NOT NULL,
    PRIMARY KEY (user_id, tid)
) STRICT, WITHOUT ROWID;

-- An advertisement has paid for a ticket of this kind, and does so again only from then on.
CREATE TABLE advertised_entry (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    tid INTEGER NOT NULL,
    again_at INTEGER NOT NULL,
    PRIMARY KEY (user_id, tid)
) STRICT, WITHOUT ROWID;
