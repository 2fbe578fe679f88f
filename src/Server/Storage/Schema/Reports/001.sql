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

-- Every batch of reports first looks for those that are too old.
CREATE INDEX report_by_age ON report (received);
