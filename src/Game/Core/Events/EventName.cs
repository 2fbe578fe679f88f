namespace Game;

/// <summary>
/// The names of the event bus. The comment behind a name lists what it carries: senders and handlers use exactly these types.
/// Values are fixed, because the server's replies travel under their message ids.
/// </summary>
public enum EventName
{
    // Towers
    Tower_Build = 0, // Vector2 point, int tower id
    Tower_Build_Complete = 1, // int tower id, Vector2 position, int tower index
    Tower_Remove = 2, // Vector2 point
    Tower_Remove_Comlete = 3, // int tower id, Vector2 position, int tower index
    Tower_Remove_ByActiveItem = 4, // Vector2 point
    Tower_GoldSummoner_Add = 5,
    Tower_ObstaclesChest_Add = 6,
    Tower_ObstaclesChest_AddByReward = 7, // TreasureReward
    Tower_Clear = 8, // Vector2 point
    Tower_Clear_Comlete = 9, // int tower id, Vector2 position, int tower index
    Tower_Clear_ByActiveItem = 10, // Vector2 point
    Tower_UpLevel = 11, // int tower index, int tower type, int tile id, int level before, int level after
    TowerCDModifier = 12, // int tower index
    TowerSnooker_UpLevelComlete = 13,
    Tower_CurrentCDModifier = 14, // int tower index, float cooldown modifier

    // System and screens
    System_Net_StageSettle = 15,
    System_Net_Shopping = 16,
    System_Net_UserLevelUp = 17,
    System_Net_ReceiveQuestAward = 18, // ReceiveQuestAwardResponse
    System_Net_UpdateQuest = 19, // UpdateQuest
    System_Net_LoginResponse = 20,
    System_Net_GetUserData = 21,
    System_StagePass = 22,
    System_SpendDiamond = 23,
    System_UserLevelUp = 24,
    System_UpdateData = 25,
    System_EnterHall = 26,
    System_LeaveGame = 27,
    System_UI_Hide = 28, // UiConfigStruct
    System_UI_Show = 29, // UiConfigStruct
    System_UI_GetFocus = 30,
    System_UI_LostFocus = 31,
    UI_HallMain_Show = 32,
    UI_HallMain_Hide = 33,
    UI_Loading_Show = 34,
    UI_Loading_Hide = 35,
    UI_ComUiToast_Show = 36, // ComUiToastPoint, string content, float display time
    UI_ComUiToast_Hide = 37, // ComUiToastPoint
    System_In_Hall = 38,
    System_Out_Hall = 39,
    System_In_GameScene = 40, // int stage id, int difficulty
    System_Out_GameScene = 41,
    System_On_LoginComplete = 42,
    System_Logout = 43,
    System_Exit_Game = 44,
    Setting_Change = 45, // SceneObject
    System_ForceExitLoading = 46, // int
    System_InterruptibleDrag = 47, // string

    // Inventory screens
    Inventory_Ui_Click = 48, // int, int
    Inventory_Equipment_Change = 49, // InventoryItem[]
    Inventory_Tower_Change = 50, // InventoryItem[]
    Inventory_Loadout_Change = 51,
    Inventory_Ui_Tower_Select = 52,
    Inventory_Ui_Tower_Tips = 53, // int
    Inventory_StatueList_change = 54,
    Inventory_Affix_Reforge_Change = 55, // InventoryItem
    Inventory_Filter_Sort = 56, // int rule
    Inventory_Filter_Display = 57, // int rule

    // Player data
    User_Inventory_Scratch_Data_Update = 58,
    User_Inventory_Equip_Data_Update = 59,
    User_Inventory_Statue_Data_Update = 60,
    Capture_Contrast_End = 61, // bool
    User_Update_Data = 62, // CustomUser

    // Battle
    Game_Level_Wave_Start = 63, // int wave, int last wave
    Game_Boss_Or_Elite_Wave_Start = 64,
    Game_First_Round_Start = 65,
    Game_Level_Wave_End = 66, // int wave, int last wave
    Game_Start = 67,
    Game_Enter_Animation = 68, // int step
    Game_Enter_Animation_End = 69,
    Game_Over = 70, // GameOverState
    Game_Pause = 71,
    Game_Buff_Custom = 72,
    Game_Buff_Random = 73, // List<BuffBase>, bool, bool
    Game_Buff_Refresh = 74,
    Game_Select_Buff = 75, // int chosen buff id, bool
    Game_Buff_Activate_Effect = 76, // BuffBase
    Game_Role_Up_Level = 77,
    Game_Player_Level_Up = 78, // int new level
    Game_Player_Level_Progress_Update = 79, // float progress 0 to 1
    Game_Enemy_create = 80, // int monster runtime id, EnemyType, EnemySpawnSource, int monster id
    Game_Enemy_Die = 81, // int monster runtime id, EnemyType, EnemySpawnSource, int monster id
    Game_Enemy_Die_Point = 82, // Vector2 position, EnemySpawnSource, int wave
    Game_Enemy_Move_End_Point = 83,
    Game_Enemy_Update_Path = 84, // int tower id, Vector2 point, int tower index
    Game_TileMap_ClearTower = 85, // List<(int X, int Y)> grid cells, int tower index, int source: 1 removed, 2 cleared
    Game_Ui_Update_Enemy = 86, // int living
    DebugEndGame = 87,
    DebugStartEndlessMode = 88,
    Game_Role_Die = 89, // EventRoleDieAction, Dictionary<EventRoleDieAction, int>
    Game_Role_WaitCreate = 90, // float seconds until the hero returns
    Game_Role_Resurrection = 91,
    Game_Role_Created = 92, // SceneObject of the hero
    Game_Role_Destroyed = 93,
    Game_Role_Injured = 94,
    Game_Role_Damaged = 95, // Vector2
    Game_Role_Health_Changed = 96, // float
    Game_Role_HealthRecovery = 97, // float
    Game_On_Health_Potion_Picked = 98, // float
    Game_On_Experience_Gained = 99,
    Game_PickupItem_DropLoot = 100, // Vector2
    Game_PickupItem_DropLootByItemId = 101, // Vector2, int item id
    Game_Triggered_Boss_Reward = 102,
    Game_Debuff_Card_Granted = 103, // int
    Game_Buff_Add_All_Enemy = 104, // BuffBase
    Game_Buff_Remove_All_Enemy = 105, // BuffBase
    Game_Add_Active_Item_Complete = 106, // ActiveItemID
    Game_Add_Active_Bomb = 107, // ActiveItemID, float damage percent
    Game_Add_Active_Madness_Potion = 108, // ActiveItemID, float attack-speed percent, float duration
    Game_Add_Active_Shovel = 109,
    Game_Add_Active_Pickaxe = 110,
    Game_Add_Active_Add_Tower = 111,
    Game_Add_Active_FireBall = 112, // float, float
    Game_Add_Active_FireBall2 = 113, // float, float, float, float
    Game_Add_Active_RandomCard = 114,
    Game_Add_Active_RandomTower = 115,
    Game_Add_Active_Thugs = 116, // float, float
    Game_Active_Pickaxe_Up_Shovel = 117,
    Game_Active_Shovel_Used = 118, // Vector2 target
    Game_Active_Pickaxe_Used = 119, // Vector2 target
    Game_Active_Bomb_Used = 120, // Vector2, float
    Game_Active_FireBall_Used = 121, // Vector2, float, float
    Game_Active_FireBall_Used2 = 122, // Vector2, float, float, float, float
    Game_Active_Madness_Potion_Used = 123, // Vector2, float, float
    Game_Active_Thugs_Used = 124, // Vector2, float, float
    Game_Active_Thugs_Used2 = 125, // Vector2, float, float
    Game_Active_Thugs_Used3 = 126, // Vector2, float, float, float, float
    Game_Active_Thugs_Used4 = 127, // Vector2, float, float, float, float
    Game_Active_TowerDemotionDebuffCard_Used = 128, // float
    Game_Active_MonsterSpeedDebuffCard_Used = 129, // float
    Game_Active_DestroyTowerDebuffCard_Used = 130, // float
    Game_Active_ThornsDebuffCard_Used = 131, // float, float
    Game_Active_ResurrectionEliteDebuffCard_Used = 132,
    Game_Active_CopyCurseDebuffCard_Used = 133,
    Game_Triggered_Meteor = 134, // BuffTargetType, float damage multiplier, float search range
    Game_Triggered_Meteor_Complete = 135,
    Game_Triggered_Fire_Orbit = 136, // BuffTargetType, float, float
    Game_Triggered_Chain_Lightning = 137, // BuffTargetType, float, float
    Game_TowerGemini_AdjacentCountChanged = 138, // int tower index, int number of adjacent towers
    Game_OnSpecialBuffSelected = 139,
    Game_OnSpecialBuffSelectedEnd = 140, // List<BuffBase>
    Game_OnGetRandomBuffs_Modifier = 141, // List<BuffBase>

    // Tower and buff cards
    Tower_Settle = 142,
    Tower_Upgrade = 143,
    Buff_AddTower = 144, // int
    Buff_AddCard = 145, // int
    Buff_RemoveCard = 146, // int, int, int
    Buff_ReplaceTowerCards = 147, // int
    Buff_UpgradeTowerCards = 148, // int cards to upgrade, int levels, Action<bool> (told whether the upgrade was applied)
    Buff_TowerCardsChanged = 149,
    Buff_Add_Role_Health = 150,
    Buff_Add_Role_Attack = 151,
    Buff_Add_Tower_Attack = 152,
    Buff_Extra_Tower = 153, // TowerType
    Buff_Add_Stat = 154,

    // Debugging, map and battle camera
    Debug_Print_Tower_Info = 155, // TileGridStruct
    Debug_Print_Role_Info = 156,
    Map_Set_Mask_Visible = 157, // bool
    Map_Set_Mask_GuideLock = 158, // bool
    Map_Set_Mask_Layout = 159, // int
    Map_Set_Tower_Up_Visible = 160, // int
    Map_DataUpdate_Complete = 161,
    Battle_Camera_Adapt_Changed = 162,
    Battle_Camera_EnableFollow = 163,
    Battle_Camera_DisableFollow = 164,
    Battle_Board_Shake = 165, // BoardShake.ShakeTier

    // Guide and feature unlock
    Guide_Task_Changed = 166, // string guide key
    Guide_Group_Start = 167, // string guide key
    Guide_Group_Finish = 168, // string guide key
    Guide_Step_Start = 169, // string guide key, int step index
    Guide_Step_Finish = 170, // string guide key, int step index
    Guide_Mask_Show = 171, // string guide key, int step index
    Guide_Mask_Hide = 172,
    Guide_TowerCard_Drag_Start = 173, // int tower id, int tower type, int first upgradeable tower
    Guide_TowerCard_Drag_End = 174, // int tower id, int tower type, int first upgradeable tower
    Guide_TowerCard_Drag_Interrupted = 175, // int tower id, int tower type, int first upgradeable tower
    Guide_TowerCard_Upgradeable = 176, // int tower id, int tower type, int first upgradeable tower, Box of the card
    Guide_Tower_Deferred_Action = 177, // BattleTowerGuideDeferredAction
    Feature_Unlock_Changed = 178, // string feature key, bool
    Guide_Visivle_Arrow = 179, // bool

    // Units, screens, account and network
    Unit_OnHit = 180,
    Unit_OnKill = 181,
    Ui_CardScrollView_ShowCard = 182, // int
    Ui_CardScrollView_UseCard = 183, // int
    UI_Language_BeginDrag = 184,
    UI_Language_Drag = 185,
    UI_Language_EndDrag = 186,
    Ui_Email_Update = 187, // List<MsgEmail>
    UI_Quest_Update = 188, // int
    UI_RecoverTime_Update = 189,
    UI_SeasonPass_Updata = 190,
    UI_SeasonPass_LevelPoint_Updata = 191,
    UI_SeasonPass_Time_Updata = 192, // long
    UI_SeasonPass_Advenced_Updata = 193,
    Account_Username_Change = 194,
    User_BaseInfo_Changed = 195,
    User_ItemList_Changed = 196,
    User_Equity_Changed = 197,
    NetWorlk_On_Connect = 198,
    NetWorlk_On_DisConnect = 199,
    System_Net_MessageReceived = 200, // int message id, the record

    // Replies of the server that no request waits for; the value is the message id, the argument the record S_To_C_<id>
    Msg_PingPong = 1000,
    Msg_LoginResponse = 1001,
    Msg_GetUserData = 1002,
    Msg_InventoryChange = 1003,
    Msg_GetReward = 1004,
    Msg_Buy = 1006, // int result, 1 is success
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
    Msg_UserDataPush = 2001, // S_To_C_2001
    Msg_MailPush = 2002, // S_To_C_2002
    Msg_AddictionPush = 2003, // S_To_C_2003
    Msg_QuestPush = 2004, // S_To_C_2004
    Msg_GrowthPackPush = 2005, // S_To_C_2005

    // More client events
    Language_Switching = 2006, // LanguageType
    UI_HeroInfoChanged = 2007,
    UI_RankInfoChanged = 2008, // List<RankInfo>
    UI_Normal_Attendance = 2009, // List<AtdWeekItem>
    UI_Continuous_Attendance = 2010, // List<AtdWeekItem>
    Shop_DailyStoreInfoChanged = 2011, // S_To_C_1016
    Shop_TreasureInfoChanged = 2012, // List<MsgTreasureInfo>
    Shop_PackInfoChanged = 2013,
    Shop_TravelSalesChanged = 2014, // S_To_C_1018
    Shop_RechargeLimitChanged = 2015, // List<MsgPurchaseLimitationItem>
    Shop_FirstRechargeChanged = 2016, // S_To_C_1033
    Shop_Reset = 2017,
    Shop_IapPricesFetched = 2018,
    Ability_InfoChanged = 2019,
    Ability_UI_Update = 2020,
    Ability_UI_Selected = 2021, // int
    RedPoint_StateChanged = 2022, // RedPointType, bool active, int count, object[] extra
    ComActionBar_Jump = 2023, // int
    Tower_Destroy_Before = 2024, // int tower id, Vector2 position, int tower index, int source id
    Tower_Destroy_After = 2025, // int tower id, Vector2 position, int tower index, int source id
    UI_OnlineReward_Update = 2026,
    Game_Boss_Or_Elite_Die = 2027, // EnemyType, int wave
    Game_Boss_Or_Elite_Wave_Clear = 2028, // EnemyType, int wave
    GrowthPack_Changed = 30000,
}
