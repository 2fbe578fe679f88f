CREATE TABLE account (
    user_id INTEGER PRIMARY KEY AUTOINCREMENT,
    kind INTEGER NOT NULL,
    identity TEXT NOT NULL,
    password TEXT,
    token INTEGER NOT NULL DEFAULT 0,
    UNIQUE (identity, kind)
) STRICT;

CREATE TABLE player (
    user_id INTEGER PRIMARY KEY REFERENCES account ON DELETE CASCADE,
    name TEXT NOT NULL,
    stage INTEGER NOT NULL,
    wave INTEGER NOT NULL,
    state INTEGER NOT NULL,
    active_loadout INTEGER NOT NULL
) STRICT;

-- Whatever is counted: currencies, experience, tickets, materials.
CREATE TABLE item (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    tid INTEGER NOT NULL,
    num INTEGER NOT NULL CHECK (num >= 0),
    is_new INTEGER NOT NULL DEFAULT 0,
    PRIMARY KEY (user_id, tid)
) STRICT, WITHOUT ROWID;

CREATE TABLE equip (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    tid INTEGER NOT NULL,
    captured INTEGER NOT NULL,
    is_new INTEGER NOT NULL,
    level INTEGER NOT NULL,
    rarity INTEGER NOT NULL,
    buff_id INTEGER NOT NULL,
    skills TEXT NOT NULL,
    preview TEXT,
    para1 INTEGER NOT NULL
) STRICT;

CREATE INDEX equip_of_player ON equip (user_id);

-- The bag holds one piece of a kind; more of it stay captured until the player chooses.
CREATE UNIQUE INDEX one_piece_of_a_kind ON equip (user_id, tid) WHERE captured = 0;

CREATE TABLE tower (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    tid INTEGER NOT NULL,
    level INTEGER NOT NULL,
    exp INTEGER NOT NULL CHECK (exp >= 0),
    is_new INTEGER NOT NULL,
    PRIMARY KEY (user_id, tid)
) STRICT, WITHOUT ROWID;

CREATE TABLE hero (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    tid INTEGER NOT NULL,
    level INTEGER NOT NULL,
    exp INTEGER NOT NULL CHECK (exp >= 0),
    is_new INTEGER NOT NULL,
    PRIMARY KEY (user_id, tid)
) STRICT, WITHOUT ROWID;

CREATE TABLE statue (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    tid INTEGER NOT NULL,
    is_new INTEGER NOT NULL,
    rarity INTEGER NOT NULL,
    level INTEGER NOT NULL,
    buff_id INTEGER NOT NULL,
    skills TEXT NOT NULL,
    preview TEXT
) STRICT;

CREATE INDEX statue_of_player ON statue (user_id);

-- What is worn, placed and chosen follows from the active loadout alone.
CREATE TABLE loadout (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    slot INTEGER NOT NULL,
    name TEXT NOT NULL,
    hero_id INTEGER NOT NULL,
    equip_1 INTEGER NOT NULL,
    equip_2 INTEGER NOT NULL,
    equip_3 INTEGER NOT NULL,
    equip_4 INTEGER NOT NULL,
    equip_5 INTEGER NOT NULL,
    statue_id INTEGER NOT NULL,
    tower_1 INTEGER NOT NULL,
    tower_2 INTEGER NOT NULL,
    tower_3 INTEGER NOT NULL,
    tower_4 INTEGER NOT NULL,
    tower_5 INTEGER NOT NULL,
    PRIMARY KEY (user_id, slot)
) STRICT, WITHOUT ROWID;

CREATE TABLE ability (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    node INTEGER NOT NULL,
    PRIMARY KEY (user_id, node)
) STRICT, WITHOUT ROWID;

CREATE TABLE gift (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    code TEXT NOT NULL,
    PRIMARY KEY (user_id, code)
) STRICT, WITHOUT ROWID;

CREATE TABLE report (
    event_id TEXT PRIMARY KEY,
    received INTEGER NOT NULL,
    session_id TEXT NOT NULL,
    user_id TEXT NOT NULL,
    event_time INTEGER NOT NULL,
    event_seq INTEGER NOT NULL,
    event_name TEXT NOT NULL,
    param1 TEXT NOT NULL,
    param2 TEXT NOT NULL,
    param3 TEXT NOT NULL,
    param4 TEXT NOT NULL,
    param5 TEXT NOT NULL
) STRICT, WITHOUT ROWID;
