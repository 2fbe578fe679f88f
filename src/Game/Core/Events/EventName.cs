using System.Numerics;
using MessageStruct;

namespace Game;

/// <summary>
/// The names of the event bus, each with what it carries: senders and handlers use exactly these types, and tests check it even when
/// nobody listens. Messages carry their record S_To_C.
/// Values are fixed, because the server's replies travel under their message ids.
/// </summary>
public enum EventName
{
    // Towers
    [Carries<Vector2, int>] Tower_Build = 0, // point, tower id
    [Carries<int, Vector2, int>] Tower_Build_Complete = 1, // tower id, position, tower index
    [Carries<Vector2>] Tower_Remove = 2, // point
    [Carries<int, Vector2, int>] Tower_Remove_Comlete = 3, // tower id, position, tower index
    [Carries<Vector2>] Tower_Remove_ByActiveItem = 4, // point
    Tower_GoldSummoner_Add = 5,
    Tower_ObstaclesChest_Add = 6,
    [Carries<TreasureReward>] Tower_ObstaclesChest_AddByReward = 7,
    [Carries<Vector2>] Tower_Clear = 8, // point
    [Carries<int, Vector2, int>] Tower_Clear_Comlete = 9, // tower id, position, tower index
    [Carries<Vector2>] Tower_Clear_ByActiveItem = 10, // point
    [Carries<int, int, int, int, int>] Tower_UpLevel = 11, // tower index, tower type, tile id, level before, level after
    [Carries<int>] TowerCDModifier = 12, // tower index
    TowerSnooker_UpLevelComlete = 13,
    [Carries<int, float>] Tower_CurrentCDModifier = 14, // tower index, cooldown modifier

    // System and screens
    System_Net_StageSettle = 15,
    System_Net_Shopping = 16,
    System_Net_UserLevelUp = 17,
    [Carries<object>] System_Net_ReceiveQuestAward = 18, // the server's answer
    [Carries<UpdateQuest>] System_Net_UpdateQuest = 19,
    System_Net_LoginResponse = 20,
    System_Net_GetUserData = 21,
    System_StagePass = 22,
    System_SpendDiamond = 23,
    System_UserLevelUp = 24,
    System_UpdateData = 25,
    System_EnterHall = 26,
    System_LeaveGame = 27,
    [Carries<UiConfigStruct>] System_UI_Hide = 28,
    [Carries<UiConfigStruct>] System_UI_Show = 29,
    System_UI_GetFocus = 30,
    System_UI_LostFocus = 31,
    UI_HallMain_Show = 32,
    UI_HallMain_Hide = 33,
    UI_Loading_Show = 34,
    UI_Loading_Hide = 35,
    [Carries<ComUiToastPoint, string, float>] UI_ComUiToast_Show = 36, // place, content, display time
    [Carries<ComUiToastPoint>] UI_ComUiToast_Hide = 37,
    System_In_Hall = 38,
    System_Out_Hall = 39,
    [Carries<int, int>] System_In_GameScene = 40, // stage id, difficulty
    System_Out_GameScene = 41,
    System_On_LoginComplete = 42,
    System_Logout = 43,
    System_Exit_Game = 44,
    [Carries<SceneObject>] Setting_Change = 45,
    [Carries<int>] System_ForceExitLoading = 46,
    [Carries<string>] System_InterruptibleDrag = 47,

    // Inventory screens
    [Carries<int, int>] Inventory_Ui_Click = 48,
    [Carries<InventoryItem[]>] Inventory_Equipment_Change = 49,
    [Carries<InventoryItem[]>] Inventory_Tower_Change = 50,
    Inventory_Loadout_Change = 51,
    Inventory_Ui_Tower_Select = 52,
    [Carries<int>] Inventory_Ui_Tower_Tips = 53,
    Inventory_StatueList_change = 54,
    [Carries<InventoryItem>] Inventory_Affix_Reforge_Change = 55,
    [Carries<int>] Inventory_Filter_Sort = 56, // rule
    [Carries<int>] Inventory_Filter_Display = 57, // rule

    // Player data
    User_Inventory_Scratch_Data_Update = 58,
    User_Inventory_Equip_Data_Update = 59,
    User_Inventory_Statue_Data_Update = 60,
    [Carries<bool>] Capture_Contrast_End = 61,
    [Carries<CustomUser>] User_Update_Data = 62,

    // Battle
    [Carries<int, int>] Game_Level_Wave_Start = 63, // wave, last wave
    Game_Boss_Or_Elite_Wave_Start = 64,
    Game_First_Round_Start = 65,
    [Carries<int, int>] Game_Level_Wave_End = 66, // wave, last wave
    Game_Start = 67,
    [Carries<int>] Game_Enter_Animation = 68, // step
    Game_Enter_Animation_End = 69,
    [Carries<GameOverState>] Game_Over = 70,
    Game_Pause = 71,
    Game_Buff_Custom = 72,
    [Carries<List<BuffBase>, bool, bool>] Game_Buff_Random = 73,
    Game_Buff_Refresh = 74,
    [Carries<int, bool>] Game_Select_Buff = 75, // chosen buff id, whether it came with a level
    [Carries<BuffBase>] Game_Buff_Activate_Effect = 76,
    Game_Role_Up_Level = 77,
    [Carries<int>] Game_Player_Level_Up = 78, // new level
    [Carries<float>] Game_Player_Level_Progress_Update = 79, // progress 0 to 1
    [Carries<int, EnemyType, EnemySpawnSource, int>] Game_Enemy_create = 80, // runtime id, kind, where from, monster id
    [Carries<int, EnemyType, EnemySpawnSource, int>] Game_Enemy_Die = 81, // runtime id, kind, where from, monster id
    [Carries<Vector2, EnemySpawnSource, int>] Game_Enemy_Die_Point = 82, // position, where from, wave
    Game_Enemy_Move_End_Point = 83,
    [Carries<int, Vector2, int>] Game_Enemy_Update_Path = 84, // tower id, point, tower index
    [Carries<List<(int, int)>, int, int>] Game_TileMap_ClearTower = 85, // grid cells, tower index, source: 1 removed, 2 cleared
    [Carries<int>] Game_Ui_Update_Enemy = 86, // living
    DebugEndGame = 87,
    DebugStartEndlessMode = 88,
    [Carries<EventRoleDieAction, Dictionary<EventRoleDieAction, int>>] Game_Role_Die = 89,
    [Carries<float>] Game_Role_WaitCreate = 90, // seconds until the hero returns
    Game_Role_Resurrection = 91,
    [Carries<SceneObject>] Game_Role_Created = 92, // the hero
    Game_Role_Destroyed = 93,
    Game_Role_Injured = 94,
    [Carries<Vector2>] Game_Role_Damaged = 95,
    [Carries<float>] Game_Role_Health_Changed = 96,
    [Carries<float>] Game_Role_HealthRecovery = 97,
    [Carries<float>] Game_On_Health_Potion_Picked = 98,
    Game_On_Experience_Gained = 99,
    [Carries<Vector2>] Game_PickupItem_DropLoot = 100,
    [Carries<Vector2, int>] Game_PickupItem_DropLootByItemId = 101, // place, item id
    Game_Triggered_Boss_Reward = 102,
    [Carries<int>] Game_Debuff_Card_Granted = 103,
    [Carries<BuffBase>] Game_Buff_Add_All_Enemy = 104,
    [Carries<BuffBase>] Game_Buff_Remove_All_Enemy = 105,
    [Carries<ActiveItemID>] Game_Add_Active_Item_Complete = 106,
    [Carries<ActiveItemID, float>] Game_Add_Active_Bomb = 107, // item, damage percent
    [Carries<ActiveItemID, float, float>] Game_Add_Active_Madness_Potion = 108, // item, attack-speed percent, duration
    Game_Add_Active_Shovel = 109,
    Game_Add_Active_Pickaxe = 110,
    Game_Add_Active_Add_Tower = 111,
    [Carries<float, float>] Game_Add_Active_FireBall = 112,
    [Carries<float, float, float, float>] Game_Add_Active_FireBall2 = 113,
    Game_Add_Active_RandomCard = 114,
    Game_Add_Active_RandomTower = 115,
    [Carries<float, float>] Game_Add_Active_Thugs = 116,
    Game_Active_Pickaxe_Up_Shovel = 117,
    [Carries<Vector2>] Game_Active_Shovel_Used = 118, // target
    [Carries<Vector2>] Game_Active_Pickaxe_Used = 119, // target
    [Carries<Vector2, float>] Game_Active_Bomb_Used = 120,
    [Carries<Vector2, float, float>] Game_Active_FireBall_Used = 121,
    [Carries<Vector2, float, float, float, float>] Game_Active_FireBall_Used2 = 122,
    [Carries<Vector2, float, float>] Game_Active_Madness_Potion_Used = 123,
    [Carries<Vector2, float, float>] Game_Active_Thugs_Used = 124,
    [Carries<Vector2, float, float>] Game_Active_Thugs_Used2 = 125,
    [Carries<Vector2, float, float, float, float>] Game_Active_Thugs_Used3 = 126,
    [Carries<Vector2, float, float, float, float>] Game_Active_Thugs_Used4 = 127,
    [Carries<float>] Game_Active_TowerDemotionDebuffCard_Used = 128,
    [Carries<float>] Game_Active_MonsterSpeedDebuffCard_Used = 129,
    [Carries<float>] Game_Active_DestroyTowerDebuffCard_Used = 130,
    [Carries<float, float>] Game_Active_ThornsDebuffCard_Used = 131,
    Game_Active_ResurrectionEliteDebuffCard_Used = 132,
    Game_Active_CopyCurseDebuffCard_Used = 133,
    [Carries<BuffTargetType, float, float>] Game_Triggered_Meteor = 134, // whose, damage multiplier, search range
    Game_Triggered_Meteor_Complete = 135,
    [Carries<BuffTargetType, float, float>] Game_Triggered_Fire_Orbit = 136,
    [Carries<BuffTargetType, float, float>] Game_Triggered_Chain_Lightning = 137,
    [Carries<int, int>] Game_TowerGemini_AdjacentCountChanged = 138, // tower index, number of adjacent towers
    Game_OnSpecialBuffSelected = 139,
    [Carries<List<BuffBase>>] Game_OnSpecialBuffSelectedEnd = 140,
    [Carries<List<BuffBase>>] Game_OnGetRandomBuffs_Modifier = 141,

    // Tower and buff cards
    Tower_Settle = 142,
    Tower_Upgrade = 143,
    [Carries<int>] Buff_AddTower = 144,
    [Carries<int>] Buff_AddCard = 145,
    [Carries<int, int, int>] Buff_RemoveCard = 146,
    [Carries<int>] Buff_ReplaceTowerCards = 147,
    [Carries<int, int, Action<bool>>] Buff_UpgradeTowerCards = 148, // cards to upgrade, levels, told whether the upgrade was applied
    Buff_TowerCardsChanged = 149,
    Buff_Add_Role_Health = 150,
    Buff_Add_Role_Attack = 151,
    Buff_Add_Tower_Attack = 152,
    [Carries<TowerType>] Buff_Extra_Tower = 153,
    Buff_Add_Stat = 154,

    // Debugging, map and battle camera
    [Carries<TileGridStruct>] Debug_Print_Tower_Info = 155,
    Debug_Print_Role_Info = 156,
    [Carries<bool>] Map_Set_Mask_Visible = 157,
    [Carries<bool>] Map_Set_Mask_GuideLock = 158,
    [Carries<int>] Map_Set_Mask_Layout = 159,
    [Carries<int>] Map_Set_Tower_Up_Visible = 160,
    Map_DataUpdate_Complete = 161,
    Battle_Camera_Adapt_Changed = 162,
    Battle_Camera_EnableFollow = 163,
    Battle_Camera_DisableFollow = 164,
    [Carries<BoardShake.ShakeTier>] Battle_Board_Shake = 165,

    // Guide and feature unlock
    [Carries<string>] Guide_Task_Changed = 166, // guide key
    [Carries<string>] Guide_Group_Start = 167, // guide key
    [Carries<string>] Guide_Group_Finish = 168, // guide key
    [Carries<string, int>] Guide_Step_Start = 169, // guide key, step index
    [Carries<string, int>] Guide_Step_Finish = 170, // guide key, step index
    [Carries<string, int>] Guide_Mask_Show = 171, // guide key, step index
    Guide_Mask_Hide = 172,
    [Carries<int, int, int>] Guide_TowerCard_Drag_Start = 173, // tower id, tower type, first upgradeable tower
    [Carries<int, int, int>] Guide_TowerCard_Drag_End = 174, // tower id, tower type, first upgradeable tower
    [Carries<int, int, int>] Guide_TowerCard_Drag_Interrupted = 175, // tower id, tower type, first upgradeable tower
    [Carries<int, int, int, Box>] Guide_TowerCard_Upgradeable = 176, // tower id, tower type, first upgradeable tower, the card
    [Carries<BattleTowerGuideDeferredAction>] Guide_Tower_Deferred_Action = 177,
    [Carries<string, bool>] Feature_Unlock_Changed = 178, // feature key, open
    [Carries<bool>] Guide_Visivle_Arrow = 179,

    // Units, screens, account and network
    Unit_OnHit = 180,
    Unit_OnKill = 181,
    [Carries<int>] Ui_CardScrollView_ShowCard = 182,
    [Carries<int>] Ui_CardScrollView_UseCard = 183,
    UI_Language_BeginDrag = 184,
    UI_Language_Drag = 185,
    UI_Language_EndDrag = 186,
    [Carries<List<MsgEmail>>] Ui_Email_Update = 187,
    [Carries<int>] UI_Quest_Update = 188,
    UI_RecoverTime_Update = 189,
    UI_SeasonPass_Updata = 190,
    UI_SeasonPass_LevelPoint_Updata = 191,
    [Carries<long>] UI_SeasonPass_Time_Updata = 192,
    UI_SeasonPass_Advenced_Updata = 193,
    Account_Username_Change = 194,
    User_BaseInfo_Changed = 195,
    User_ItemList_Changed = 196,
    User_Equity_Changed = 197,
    NetWorlk_On_Connect = 198,
    NetWorlk_On_DisConnect = 199,
    [Carries<int, object>] System_Net_MessageReceived = 200, // message id, the record

    // Replies of the server that no request waits for; the value is the message id, the argument the record S_To_C_<id>
    Msg_PingPong = 1000,
    Msg_LoginResponse = 1001,
    Msg_GetUserData = 1002,
    Msg_InventoryChange = 1003,
    Msg_GetReward = 1004,
    [Carries<int>] Msg_Buy = 1006, // result, 1 is success
    Msg_StartGame = 1007,
    Msg_EndGame = 1008,
    Msg_GetQuestInfo = 1009,
    Msg_GetAllReward = 1010,
    Msg_GetMails = 1011,
    Msg_UpdateMails = 1012,
    Msg_HeroInfo = 1013,
    Msg_RankInfo = 1014,
    Msg_Attendance = 1015,
    Msg_DailyStore = 1016,
    Msg_Treasure = 1017,
    Msg_TravelSales = 1018,
    Msg_StageReward = 1019,
    Msg_StageEndReward = 1020,
    Msg_PassStage = 1021,
    Msg_StageSettle = 1021,
    Msg_Ability = 1022,
    Msg_CheckRedpoint = 1023,
    Msg_Shopping = 1023,
    Msg_Inventory_Reforge = 1024,
    Msg_Inventory_SuperiorReforge = 1025,
    Msg_Inventory_ConfirmSuperiorReforge = 1026,
    Msg_Equity = 1027,
    Msg_ClientConfig = 1028,
    Msg_PurchaseLimit = 1030,
    Msg_ResourceStageEndGame = 1031,
    Msg_ChallengetageEndGame = 1032,
    Msg_FirstRecharge = 1033,
    Msg_PurchaseRefresh = 1034,
    Msg_StatueControll = 1035,
    Msg_CDK = 1036,
    Msg_OnlineReward = 1037,
    Msg_GameRevival = 1038,
    Msg_UseItem = 1039,
    Msg_LoadoutGetAll = 1040,
    Msg_LoadoutSave = 1041,
    Msg_LoadoutSwitch = 1042,
    Msg_StatueCraft = 1045,
    Msg_AccountDel = 1051,
    Msg_IapReceipt = 1052,
    Msg_Notice = 1061,
    Msg_GrowthPack = 1062,
    Msg_PayPickaxe = 1063,
    Msg_RealName = 1101,

    // Pushes of the server
    Msg_UserDataPush = 2001,
    Msg_MailPush = 2002,
    Msg_AddictionPush = 2003,
    Msg_QuestPush = 2004,
    Msg_GrowthPackPush = 2005,

    // More client events
    [Carries<LanguageType>] Language_Switching = 2006,
    UI_HeroInfoChanged = 2007,
    [Carries<List<RankInfo>>] UI_RankInfoChanged = 2008,
    [Carries<List<AtdWeekItem>>] UI_Normal_Attendance = 2009,
    [Carries<List<AtdWeekItem>>] UI_Continuous_Attendance = 2010,
    [Carries<S_To_C_1016>] Shop_DailyStoreInfoChanged = 2011,
    [Carries<List<MsgTreasureInfo>>] Shop_TreasureInfoChanged = 2012,
    Shop_PackInfoChanged = 2013,
    [Carries<S_To_C_1018>] Shop_TravelSalesChanged = 2014,
    [Carries<List<MsgPurchaseLimitationItem>>] Shop_RechargeLimitChanged = 2015,
    [Carries<S_To_C_1033>] Shop_FirstRechargeChanged = 2016,
    Shop_Reset = 2017,
    Shop_IapPricesFetched = 2018,
    Ability_InfoChanged = 2019,
    Ability_UI_Update = 2020,
    [Carries<int>] Ability_UI_Selected = 2021,
    [Carries<RedPointType, bool, int, object[]>] RedPoint_StateChanged = 2022, // point, active, count, extra
    [Carries<int>] ComActionBar_Jump = 2023,
    [Carries<int, Vector2, int, int>] Tower_Destroy_Before = 2024, // tower id, position, tower index, source id
    [Carries<int, Vector2, int, int>] Tower_Destroy_After = 2025, // tower id, position, tower index, source id
    UI_OnlineReward_Update = 2026,
    [Carries<EnemyType, int>] Game_Boss_Or_Elite_Die = 2027, // kind, wave
    [Carries<EnemyType, int>] Game_Boss_Or_Elite_Wave_Clear = 2028, // kind, wave
    GrowthPack_Changed = 30000,
}
