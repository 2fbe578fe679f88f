/*
 * Checks the damage numbers that rise over the field. Numbers are ordered directly from their
 * managers or by hitting monsters, time is played, and the drawn quads are then looked up by the
 * name of their digit picture. The tests cover the movement, the choice of pictures, the limits on
 * how many are shown and the rules for crowds and critical hits. Draw order is read from the place
 * of a quad, where a higher place lies on top.
 */
using System.Numerics;
using Game;

namespace Battle.Tests;

public sealed class DamageNumberTests
{
    /// <summary>
    /// Sizes and rises are given in pixels, forty of which make one world unit.
    /// </summary>
    private const float Pixel = 1 / 40f;

    private readonly Field _field = new(Field.Quiet);

    public DamageNumberTests() => _field.Run.Begin(Field.Stage, seed: 1);

    private static DamageTextBatchManager Numbers => DamageTextBatchManager.Instance;

    /// <summary>
    /// A new picture is taken at each call, so the result shows the field as it is at that moment.
    /// </summary>
    private List<FieldPicture.Quad> Shown(string picture) => new FieldPicture(_field.World).Of(picture);

    /// <summary>Not one step more because of rounding.</summary>
    private void Pass(double seconds) => _field.Run.Play(seconds - BattleRun.StepSeconds / 2);

    [Theory]
    [InlineData(0.05, false, 1.3f, 0, 1)]
    [InlineData(0.2, false, 1, 0, 1)]
    [InlineData(0.6, false, 1.4f, 45, 0.25f)]
    [InlineData(0.6, true, 1.8f, 45, 0.25f)]
    public void Numbers_pop_then_rise_and_fade(double seconds, bool isCritical, float scale, float rise, float alpha)
    {
        Numbers.ShowDamageEffect(new Vector2(2, 3), BigNumber.FromDouble(7), isCritical);
        Pass(seconds);
        var digit = Assert.Single(Shown("c_36_2_7"));
        var sprite = AssetBundleManager.Instance.GetSprite("c_36_2_7", AssetBundleName.Battle)!;
        // The sprite is shown at half size times the current scale, and just its drawn part
        // counts, without the empty margin.
        Assert.Equal(sprite.Size.Y * sprite.Drawn.Height * 0.5f * scale * Pixel, digit.Area.Height, 0.005f);
        Assert.Equal(2, digit.Area.Centre.X, 0.01f);
        // A rise of 45 pixels is 45 / 40 = 1.125 units above the hit. The lower edge also shifts
        // with the scaled margin of the sprite.
        Assert.Equal(3 + (rise + sprite.Size.Y * sprite.Drawn.Y * 0.5f * scale) * Pixel, digit.Area.Y, 0.01f);
        Assert.Equal(alpha, digit.Alpha, 0.01f);
        // Together both spans make about 1.05 seconds, after which the number must be gone.
        Pass(1.05 - seconds);
        Assert.Equal(0, Numbers.GetActiveCount());
    }

    [Theory]
    [InlineData(1.5, 1, BigNumberUnitType.Thousand, "1 10 5 11")]
    [InlineData(1.5, 5, BigNumberUnitType.Thousand, "1 10 5 Q A")]
    [InlineData(15, 1, BigNumberUnitType.TenThousand, "1 10 5 15")]
    [InlineData(0, 0, BigNumberUnitType.Thousand, "0")]
    public void Numbers_show_their_units(double mantissa, int unit, BigNumberUnitType units, string pictures)
    {
        // Set before the number is shown, as it decides the unit: 15 of unit 1 is fifteen thousand
        // and reads 1.5 with the picture for ten thousand.
        BigNumber.GetUnitType = () => units;
        Numbers.ShowDamageEffect(default, new BigNumber(mantissa, unit));
        // Names are made distinct because one lookup already returns all quads of that picture.
        Assert.Equal(pictures.Split(' ').Length, pictures.Split(' ').Distinct().Sum(name => Shown($"c_36_2_{name}").Count));
    }

    [Theory]
    [InlineData("12k", "1 2 11")]
    [InlineData("-7", "7")]
    [InlineData("+%", "0")]
    [InlineData("+12345678", "1 2 3 4 5 6 7")]
    [InlineData("", "")]
    public void Texts_show_what_has_a_picture(string text, string pictures)
    {
        EffectTextManager.Instance.ShowCommonDamageEffect(default, text);
        // Pictures are put in order by the left edge of their first quad, which works because no
        // text here repeats a digit. Signs have no picture, a text with nothing else to show
        // becomes 0, and the longest text loses its last digit.
        Assert.Equal(pictures, string.Join(' ', Enumerable.Range(0, 19).Where(number => Shown($"c_36_2_{number}").Count > 0)
            .OrderBy(number => Shown($"c_36_2_{number}")[0].Area.X)));
    }

    [Fact]
    public void What_nobody_could_read_is_left_out()
    {
        for (var i = 0; i < 400; i++)
        {
            Numbers.ShowDamageEffect(default, 8);
        }
        // Within one step, 300 numbers are accepted and the other 100 are dropped.
        Assert.Equal(300, Numbers.GetActiveCount());
        _field.Run.Step();
        for (var i = 0; i < 400; i++)
        {
            Numbers.ShowDamageEffect(default, 8);
        }
        // A new step accepts more, but the total stops at 512, so just 212 of these 400 find room.
        Assert.Equal(512, Numbers.GetActiveCount());
        Assert.Equal(512, Shown("c_36_2_8").Count);
    }

    [Fact]
    public void In_a_crowd_each_tower_has_one_number_for_each_monster_and_what_says_most_stays()
    {
        var monster = Field.Put(11, 2, 6);
        var (one, other) = (Field.Build(TowerType.Cannon, 1, -4, 0).m_unit, Field.Build(TowerType.Cannon, 1, 0, 0).m_unit);
        Hit(monster, 3, isCritical: false, one);
        Hit(monster, 5, isCritical: false, one);
        Hit(monster, 1, isCritical: false, other);
        Hit(Field.Put(11, 2.5f, 6), 2, isCritical: false, one);
        Hit(Field.Put(11, 4, 6), 4, isCritical: false, one);
        // The tower's hits of 3 and 5 on one monster add up to 8. The 1 of the other tower and the
        // 2 half a unit beside it give way to that larger number, while the 4 stands two units off
        // and is shown.
        Assert.Equal("84", Digits());
        Hit(Field.Put(11, 2.5f, 6), 7, isCritical: true, other);
        // The 7 falls into the same crowd but is critical, so it is shown all the same.
        Assert.Equal("847", Digits());
        Pass(0.4);
        Hit(monster, 6, isCritical: false, one);
        // After 0.4 seconds a hit of the same tower starts a new number instead of adding to the
        // 8. The 6 comes later than the 7 but is drawn beneath it.
        Assert.Equal("8467", Digits());

        // Reads the digits in the order in which they are drawn, not from left to right.
        string Digits() => string.Concat(Enumerable.Range(0, 10).SelectMany(digit => Shown($"c_36_2_{digit}").Select(quad => (quad.Place, digit)))
            .OrderBy(static shown => shown.Place).Select(static shown => shown.digit));
    }

    [Fact]
    public void Critical_hits_lie_over_all_others_and_players_may_switch_numbers_off()
    {
        Hit(Field.Put(11, 2, 6), 1, isCritical: true);
        Hit(Field.Put(11, 4, 6), 2, isCritical: false);
        SettingsManager.CurrentSettings.openDamageText = false;
        Hit(Field.Put(11, 6, 6), 3, isCritical: true);
        // The critical 1 came first and still lies above the 2, so the order of hits does not
        // decide.
        Assert.True(Assert.Single(Shown("c_36_2_1")).Place > Assert.Single(Shown("c_36_2_2")).Place);
        Assert.Empty(Shown("c_36_2_3"));
    }

    private static void Hit(MonsterBase monster, int amount, bool isCritical, UnitAttributes? attacker = null) =>
        monster.TakeDamage(attacker, new DamageStruct(amount, isCritical, UnitType.Hero, AbnormalState.None, Vector2.Zero));
}
