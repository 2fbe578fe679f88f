using MessageStruct;

namespace Game;

/// <summary>
/// The part of the player's profile that the server's pushes change. The lists are the profile's own: a change is made in place or
/// with a new list, and announced by handing the list to its setter.
/// </summary>
public interface IUserData
{
    /// <summary>1 for players to whom the rules on playing time do not apply.</summary>
    int State { get; }

    List<MsgHero>? Hero { get; }

    List<Equip>? Equip { get; }

    /// <summary>Captured equipment.</summary>
    List<Equip>? Scratch { get; }

    List<Tower>? Tower { get; }

    List<Statue>? Statue { get; }

    List<Item>? ItemList { get; }

    void SetHeroData(List<MsgHero> heroes);

    void SetEquipData(List<Equip> equipment);

    void SetScratchData(List<Equip> captured);

    void SetTowerData(List<Tower> towers);

    void SetStatueList(List<Statue> statues, bool sendEvent);

    void SetItemList(List<Item> items);

    void SetEmailData(List<MsgEmail> mails);

    /// <summary>Counters come with the value that the server thinks was there, for a check, and the new one.</summary>
    void SetRedDiamond(int? oldCount, int? newCount);

    void SetBlueDiamond(int? oldCount, int? newCount);

    void SetExp(long? oldCount, long? newCount);

    void SetNoAds(long? oldCount, long? newCount, bool sendEvent);

    void SetDoubleExp(long? oldCount, long? newCount, bool sendEvent);

    void SetGameSpeedUp(long? oldCount, long? newCount, bool sendEvent);

    void SetSeasonPassAdvencedState(bool? oldValue, bool? newValue, bool sendEvent);

    void SetNextRecoverTime(long staminaNextRecoverAt, long sweepNextRecoverAt);
}
