using Game;
using Tables;

namespace Battle.Tests;

public sealed class TowerTests
{
    private readonly Field m_field = new(Field.Waves("1 600 1 1 11 1 1 20 0"));

    public TowerTests() => m_field.Run.Begin(Field.Stage, seed: 1);

    [Fact]
    public void A_tower_attacks_as_soon_as_somebody_comes_near_and_then_in_its_interval()
    {
        var tower = Field.Build(TowerType.Arrow, 1, -2, 0);
        AttackTimes attacks = new();
        tower.m_unit.AddBuff(attacks);
        m_field.Run.Play(5);
        Assert.Empty(attacks.Times);

        var came = m_field.World.Clock.Time;
        Field.Put(11, -1, 3);
        m_field.Run.Play(2);
        Assert.Equal(3, attacks.Times.Count);
        Assert.Equal(came, attacks.Times[0], 0.02);
        Assert.All(attacks.Times.Zip(attacks.Times[1..]), pair => Assert.InRange(pair.Second - pair.First, 0.8, 0.84));
        Assert.Empty(m_field.Problems);
    }

    [Theory]
    [InlineData(2, 3, 5)]
    [InlineData(4, 2, 5)]
    [InlineData(1, 1, 2)]
    public void A_card_adds_its_levels_to_the_tower_it_is_dropped_on(int level, int card, int result)
    {
        var tower = Field.Build(TowerType.Cannon, level, -2, 0);
        Assert.Same(tower, Field.Build(TowerType.Cannon, card, -1, 1));
        Assert.Equal(result, tower.m_towerLevel);
        Assert.Equal(result == 5, tower.IsLevelMax());
    }

    /// <summary>Notes when its tower begins an attack.</summary>
    private sealed class AttackTimes() : BuffBase("", BuffTargetType.Tower, []), IAttackTrigger
    {
        public List<double> Times { get; } = [];

        public override BuffEffectType EffectType => BuffEffectType.ExtraEffect;

        public void OnAttack(UnitAttributes attacker) => Times.Add(attacker.OwnerTransform!.World.Clock.Time);
    }
}
