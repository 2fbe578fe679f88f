/*
 * Brings a running game into a battle from a fixed seed, and back out of it. Enter starts the
 * stage, waits for the hero, then sends the events that build towers, fill the hand and apply
 * boosts before it lets time pass. Leave sends the game to the hall and waits for its screen. Both
 * look at IsEnteringOrInBattle first and return if there is nothing to do. HoldCard makes no such
 * check: it needs an active tower card in the world.
 */
using System.Numerics;
using Engine;
using Game;
using Tables;

namespace Desktop.Look;

/// <summary>A battle with some towers, some monsters and a full hand, for the screens that belong to one.</summary>
internal static class BattleTour
{
    private const int Stage = 1;

    /// <summary>So that monsters have come to the towers.</summary>
    private const double PlayedSeconds = 14;

    private static readonly (TowerType Type, float X, float Y)[] s_towers =
        [(TowerType.Cannon, -4.5f, 3.5f), (TowerType.Arrow, 2.5f, 1.5f), (TowerType.Flamethrowing, -1.5f, -0.5f), (TowerType.Cake, 4.5f, -7.5f)];

    public static void Enter(GameRun game)
    {
        // A second call leaves the battle as it stands, so towers, cards and boosts are not given
        // twice.
        if (GameManager.Instance.IsEnteringOrInBattle)
        {
            return;
        }
        // Comes before the request, so that what the stage draws from Chance follows this seed.
        Chance.Seed(1);
        GlobalData.Instance.SkipBuff = true;
        GameManager.Instance.RequestStartStage(Stage, static () => EventManager.sendEvent(EventName.System_In_GameScene, Stage, 0), null, isAd: false);
        // The request does not yield a hero at once; the events below wait until he has an object.
        game.WaitUntil(static () => RoleManager.Peek?.GetRoleObject() != null, "the hero");
        foreach (var (type, x, y) in s_towers)
        {
            // The event takes the number of the type plus one, as does Buff_AddTower below.
            EventManager.sendEvent(EventName.Tower_Build, new Vector2(x, y), (int)type + 1);
        }
        foreach (var type in (ReadOnlySpan<TowerType>)[TowerType.Cannon, TowerType.Cannon, TowerType.Cannon, TowerType.Arrow, TowerType.SpikeWall])
        {
            EventManager.sendEvent(EventName.Buff_AddTower, (int)type + 1);
        }
        EventManager.sendEvent(EventName.Game_Add_Active_Bomb, ActiveItemID.Bomb, 10f);
        EventManager.sendEvent(EventName.Game_Debuff_Card_Granted, (int)ActiveItemID.MonsterSpeedDebuffCard);
        // Two for the hero, one for him and all towers, one for a kind.
        foreach (var (boost, type) in (ReadOnlySpan<(int, TowerType)>)[(4, default), (5, default), (20014, default), (20014, default), (2, TowerType.Cannon)])
        {
            var buff = BuffManager.CsvIdToBuff(boost)!;
            buff.SetTowerType(type);
            GameManager.Instance.PutIntoForce(buff);
        }
        game.Pass(PlayedSeconds);
    }

    /// <summary>Back into the hall, if the player is in a battle.</summary>
    public static void Leave(GameRun game)
    {
        if (GameManager.Peek is not { IsEnteringOrInBattle: true })
        {
            return;
        }
        EventManager.sendEvent(EventName.System_LeaveGame);
        EventManager.sendEvent(EventName.System_EnterHall);
        game.WaitFor(UiConfig.UiHallMain);
    }

    /// <summary>
    /// Posts no PointerUp, so pointer 1 is still down and the card held on return. On 720 by 1440
    /// the first move adds 72 to y; the second goes to x 316.8 and 288 above the starting y.
    /// </summary>
    public static void HoldCard(GameRun game)
    {
        var card = game.World.FindAll<UiItemTowerGrid>().First(static card => card.Object.IsActive).Object;
        var from = card.GetAbove<Canvas>()!.Camera.ToScreen(card.WorldPosition);
        var screen = new Vector2(game.World.Screen.Width, game.World.Screen.Height);
        game.World.Input.Post(new InputEvent(InputKind.PointerDown, 1, from));
        game.World.Input.Post(new InputEvent(InputKind.PointerMove, 1, from + new Vector2(0, 0.05f) * screen));
        game.World.Input.Post(new InputEvent(InputKind.PointerMove, 1, new Vector2(0.44f * screen.X, from.Y + 0.2f * screen.Y)));
        game.Pass(0.1);
    }
}
