-- How often an offer was bought in the time of its limit, which began on this day.
CREATE TABLE purchase (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    shop_id INTEGER NOT NULL,
    since INTEGER NOT NULL,
    num INTEGER NOT NULL,
    PRIMARY KEY (user_id, shop_id)
) STRICT, WITHOUT ROWID;

-- What a player was offered on his last day in the shop: pairs of shop id and per cent off.
CREATE TABLE daily_goods (
    user_id INTEGER PRIMARY KEY REFERENCES player ON DELETE CASCADE,
    day INTEGER NOT NULL,
    refreshes INTEGER NOT NULL,
    offers TEXT NOT NULL
) STRICT;

CREATE TABLE chest (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    id INTEGER NOT NULL,
    level INTEGER NOT NULL,
    exp INTEGER NOT NULL,
    best_within INTEGER NOT NULL,
    second_within INTEGER NOT NULL,
    free_day INTEGER NOT NULL,
    free_openings INTEGER NOT NULL,
    PRIMARY KEY (user_id, id)
) STRICT, WITHOUT ROWID;

-- Every payment that was credited. It stays when its player goes: no receipt counts twice.
CREATE TABLE payment (
    receipt TEXT PRIMARY KEY,
    user_id INTEGER NOT NULL,
    shop_id INTEGER NOT NULL,
    day INTEGER NOT NULL
) STRICT, WITHOUT ROWID;

CREATE INDEX payment_of_player ON payment (user_id, day);

-- Gifts for the first payment, by day.
CREATE TABLE first_payment_gift (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    day INTEGER NOT NULL,
    PRIMARY KEY (user_id, day)
) STRICT, WITHOUT ROWID;

-- Lasting advantages, by the offer that sells them. They end at this Unix second; -1: never.
CREATE TABLE benefit (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    shop_id INTEGER NOT NULL,
    until INTEGER NOT NULL,
    PRIMARY KEY (user_id, shop_id)
) STRICT, WITHOUT ROWID;

-- The season that a player plays in began on this day.
CREATE TABLE season (
    user_id INTEGER PRIMARY KEY REFERENCES player ON DELETE CASCADE,
    since INTEGER NOT NULL,
    has_ticket INTEGER NOT NULL
) STRICT;

CREATE TABLE season_reward (
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    level_id INTEGER NOT NULL,
    is_normal INTEGER NOT NULL,
    PRIMARY KEY (user_id, level_id, is_normal)
) STRICT, WITHOUT ROWID;

-- A sold one stays: its payment may be reported again.
CREATE TABLE growth_pack (
    pack_id INTEGER PRIMARY KEY AUTOINCREMENT,
    user_id INTEGER NOT NULL REFERENCES player ON DELETE CASCADE,
    shop_id INTEGER NOT NULL,
    item_id INTEGER NOT NULL,
    until INTEGER NOT NULL,
    is_sold INTEGER NOT NULL DEFAULT 0
) STRICT;

CREATE INDEX growth_pack_of_player ON growth_pack (user_id);
