-- 0 while the player has put nothing on in this line-up: until then it is like the active one.
ALTER TABLE loadout ADD COLUMN is_own INTEGER NOT NULL DEFAULT 1;

-- Of players from before, those that are not active, hold the first weapon alone and are like another one.
UPDATE loadout SET is_own = 0
WHERE slot <> (SELECT active_loadout FROM player WHERE player.user_id = loadout.user_id)
    AND (statue_id, equip_2, equip_3, equip_4, equip_5) = (0, 0, 0, 0, 0)
    AND EXISTS (
        SELECT 1 FROM loadout AS other
        WHERE other.user_id = loadout.user_id AND other.slot <> loadout.slot
            AND (other.hero_id, other.equip_1, other.tower_1, other.tower_2, other.tower_3, other.tower_4, other.tower_5)
                = (loadout.hero_id, loadout.equip_1, loadout.tower_1, loadout.tower_2, loadout.tower_3, loadout.tower_4, loadout.tower_5));
