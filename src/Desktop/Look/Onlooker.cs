using Game;
using MessageStruct;
using Tables;

namespace Desktop.Look;

/// <summary>Begins a battle only to watch what is put into it.</summary>
internal sealed class Onlooker : IBattlePlayer
{
    private static readonly TowerType[] s_towers = [TowerType.Arrow, TowerType.Cannon, TowerType.SpikeWall];

    private static CustomUser AccountWith(int weapon) => new()
    {
        user_id = 1,
        equip = weapon == 0 ? [] : [new Equip { id = 1, tid = weapon, level = 1, rarity = 1, in_use = 1, buff_id = 101 }],
        scratch = [],
        item = [],
        statue = [],
        ability = [],
        hero = [new MsgHero { id = 7001, level = 1, in_use = 1 }],
        // As many as an offer wants.
        tower = [.. s_towers.Select(static (type, place) => new Tower { tid = ItemIds.OfTower(type), level = 1, pos = place + 1 })],
    };

    /// <param name="time">The clock of the current world.</param>
    /// <param name="weapon">An item. Without one the hero only looks on.</param>
    public static BattleRun Begin(Engine.ManualTime time, int weapon = 0, int stage = StageIds.FirstLesson)
    {
        BattleRun run = new(time, AccountWith(weapon), new Onlooker());
        run.Begin(stage, seed: 1);
        return run;
    }

    public void Play(Hand hand)
    {
    }

    public BuffBase Choose(List<BuffBase> offer) => offer[0];

    public bool TakesBasket(List<BuffBase> rewards, BuffBase debuff) => false;
}
