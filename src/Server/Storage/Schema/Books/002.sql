-- Every batch of reports first looks for those that are too old.
CREATE INDEX report_by_age ON report (received);
