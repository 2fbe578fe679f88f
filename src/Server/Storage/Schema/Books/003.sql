-- Reports have a file of their own: they may fill up, the books may not.
DROP TABLE report;
