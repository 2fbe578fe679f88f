using Game;
using MessageStruct;

namespace Desktop.Look;

/// <summary>Begins a battle only to watch what is put into it.</summary>
internal sealed class Onlooker : IBattlePlayer
{
    private const int GuideStage = 4001;

    private static CustomUser Account => new()
    {
        user_id = 1, equip = [], scratch = [], item = [], statue = [], ability = [],
        hero = [new MsgHero { id = 7001, level = 1, in_use = 1 }],
        tower = [new Tower { tid = 6030, level = 1, pos = 1 }],
    };

    /// <param name="time">The clock of the current world.</param>
    public static BattleRun Begin(Engine.ManualTime time)
    {
        BattleRun run = new(time, Account, new Onlooker());
        run.Begin(GuideStage, seed: 1);
        return run;
    }

    public void Play(Hand hand)
    {
    }

    public BuffBase Choose(List<BuffBase> offer) => offer[0];

    public bool TakesBasket(List<BuffBase> rewards, BuffBase debuff) => false;
}
