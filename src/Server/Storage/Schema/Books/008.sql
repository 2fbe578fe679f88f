-- What the clock showed at the latest second. From one start to the next only its steps ahead count.
ALTER TABLE time ADD COLUMN seen INTEGER NOT NULL DEFAULT 0;
UPDATE time SET seen = latest;
