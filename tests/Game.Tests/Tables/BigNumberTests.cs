/*
 * Checks BigNumber, a number kept as a mantissa times a power of 1000, in its arithmetic, its
 * limits and its texts. Random sums, products and differences are compared with exact BigInteger
 * values, and fixed cases cover the edges. Texts come in units of a thousand or of ten thousand,
 * chosen by the static GetUnitType, which some tests replace.
 */
using System.Numerics;
using CsCheck;
using Engine.Tests;

namespace Game.Tests;

/// <summary>
/// GetUnitType is shared by all numbers, so these tests must not run beside others that write
/// numbers.
/// </summary>
[Collection(StaticServices.Name)]
public sealed class BigNumberTests
{
    public BigNumberTests() => StaticServices.Reset();

    /// <summary>
    /// Values up to 2^52 fit a double exactly, so any deviation comes from the arithmetic and not
    /// from the input.
    /// </summary>
    private static readonly Gen<(BigNumber Number, BigInteger Exact)> _anyNumber =
        Gen.Select(Gen.Long[0, 1L << 52], Gen.Int[0, 12], (value, unit) =>
            (new BigNumber(value, unit), value * BigInteger.Pow(1000, unit)));

    private static void AssertNear(BigInteger exact, BigNumber number)
    {
        // The normal form: the mantissa lies from 1 to below 1000, and below 1 only in unit 0,
        // where no smaller unit exists.
        Assert.True(number.IsZero || (number.Mantissa < 1000 && (number.Mantissa >= 1 || number.UnitIndex == 0)));
        // Keeps twelve decimals of the mantissa as an integer. For 1234567 it is 1.234567 in unit
        // 2: 1234567000000 * 10^6 / 10^12 gives 1234567 again.
        var scaled = new BigInteger(number.Mantissa * 1e12) * BigInteger.Pow(1000, number.UnitIndex) / BigInteger.Pow(10, 12);
        // One part in 10^11 may be lost, and at least 1, since fractions are cut off here.
        var allowed = BigInteger.Max(1, exact / BigInteger.Pow(10, 11));
        Assert.True(BigInteger.Abs(exact - scaled) <= allowed, $"{scaled} instead of {exact}");
    }

    [Fact]
    public void Arithmetic_agrees_with_exact_integers()
    {
        Gen.Select(_anyNumber, _anyNumber, Gen.Int[0, 5000]).Sample((left, right, factor) =>
        {
            AssertNear(left.Exact + right.Exact, left.Number + right.Number);
            AssertNear(left.Exact * factor, left.Number * factor);
            // What a difference loses is small beside the larger number, not beside the result.
            var difference = BigInteger.Max(0, left.Exact - right.Exact);
            // Adding the left number back measures the loss against its size. The exact difference
            // stops at 0 because BigNumber does not go below it.
            AssertNear(difference + left.Exact, (left.Number - right.Number) + left.Number);
            // Numbers closer than the precision may compare as equal, so their order is checked
            // only beyond that: for 10^15 from a difference above 10^4.
            if (BigInteger.Abs(left.Exact - right.Exact) > left.Exact / BigInteger.Pow(10, 11))
            {
                Assert.Equal(left.Exact.CompareTo(right.Exact), left.Number.CompareTo(right.Number));
            }
        });
    }

    [Fact]
    public void Sums_ignore_what_is_more_than_twelve_units_smaller()
    {
        // Unit 13 lies thirteen steps above the 1 in unit 0, one more than the sum takes into
        // account. The ratio is held between 0 and 1 in the same way.
        BigNumber big = new(10, 13);
        Assert.Equal(big, big + new BigNumber(1));
        Assert.Equal(big, big - new BigNumber(1));
        Assert.Equal(0f, new BigNumber(1).GetRatio01(big));
        Assert.Equal(1f, big.GetRatio01(new BigNumber(1)));
        Assert.Equal(0.5f, new BigNumber(500).GetRatio01(new BigNumber(1000)));
    }

    [Fact]
    public void Stays_between_zero_and_its_ceiling()
    {
        BigNumber ceiling = new(double.PositiveInfinity);
        Assert.Equal(int.MaxValue, ceiling.UnitIndex);
        // The exponent is three times the highest unit, 3 * 2147483647. The mantissa just below
        // 1000 is rounded up in the text.
        Assert.Equal("1000e6442450941", ceiling.ToString());
        Assert.Equal(ceiling, ceiling * 5);
        Assert.Equal(ceiling, ceiling + ceiling);
        Assert.Equal(ceiling, BigNumber.FromPow(10, 1e300, int.MaxValue));
        // Negative values and NaN become zero, both as a number and as a factor.
        foreach (var value in new[] { -3, double.NaN, double.NegativeInfinity, -0.0 })
        {
            Assert.Equal(BigNumber.Zero, new BigNumber(value));
            Assert.Equal(BigNumber.Zero, new BigNumber(7) * value);
        }
        Assert.Equal(BigNumber.Zero, new BigNumber(5) - new BigNumber(7));
        Assert.Equal(BigNumber.Zero, BigNumber.FromPow(10, 1e-300, int.MaxValue));
        // FromPow takes start, factor and exponent: 1 * 0.5^2 = 0.25, and 2^100 is about 1.27 *
        // 10^30, where unit AA begins.
        Assert.Equal(0.25, BigNumber.FromPow(1, 0.5, 2).ToDoubleClamped(), 12);
        Assert.Equal("1.27AA", BigNumber.FromPow(1, 2, 100).ToString());
    }

    /// <summary>
    /// Combat texts round to two decimals and damage to one, while resources are cut off, so that
    /// nobody reads more than there is: 999999 gives 1000K but 999K. Rounding up to 1000 does not
    /// move on to the next unit. Below 1000 the fraction is dropped, yet 999.9999999 counts as
    /// 1000.
    /// </summary>
    [Theory]
    [InlineData(7.6, "7", "7", "7", "7", "7")]
    [InlineData(999.9999999, "1000", "1000", "1000", "1000", "1000")]
    [InlineData(1000, "1K", "1K", "1K", "1000", "1000")]
    [InlineData(1234, "1.23K", "1.2K", "1K", "1234", "1234")]
    [InlineData(999999, "1000K", "1000K", "999K", "100万", "99万")]
    [InlineData(1234567, "1.23M", "1.2M", "1M", "123.46万", "123万")]
    [InlineData(123456789, "123.46M", "123.5M", "123M", "1.23亿", "1亿")]
    [InlineData(1.5e9, "1.5B", "1.5B", "1B", "15亿", "15亿")]
    [InlineData(1e16, "10Qa", "10Qa", "10Qa", "1京", "1京")]
    [InlineData(3.3e20, "330Qi", "330Qi", "330Qi", "3.3垓", "3垓")]
    [InlineData(1e30, "1AA", "1AA", "1AA", "100穰", "100穰")]
    public void Reads_short_in_each_language(double value, string combat, string damage, string resource, string chinese, string chineseResource)
    {
        BigNumber number = new(value);
        Assert.Equal(combat, number.ToString());
        Assert.Equal(damage, number.ToDisplayString(BigNumberDisplayType.Damage));
        Assert.Equal(resource, number.ToDisplayString(BigNumberDisplayType.Resource));
        Assert.Equal(chinese, number.ToChineseDisplayString(2, BigNumberDisplayType.Combat));
        // Switches the units for all later texts, so the checks in thousands have to come before
        // it.
        BigNumber.GetUnitType = () => BigNumberUnitType.TenThousand;
        Assert.Equal(chinese, number.ToString());
        Assert.Equal(chineseResource, number.ToDisplayString(BigNumberDisplayType.Resource));
    }

    /// <summary>
    /// Zeros at the end are left out, so 2.00 reads "2". A half is rounded up: 2.5 gives 3, not the
    /// even 2.
    /// </summary>
    [Theory]
    [InlineData(1.999, 2, false, "2")]
    [InlineData(1.999, 2, true, "1.99")]
    [InlineData(2.5, 0, false, "3")]
    [InlineData(0.125, 9, false, "0.125")]
    public void Ordinary_numbers_can_be_written_alike(double value, int decimals, bool floor, string text) =>
        Assert.Equal(text, BigNumber.FormatDisplayValue(value, decimals, floor));

    [Fact]
    public void Writes_into_a_buffer_without_making_anything()
    {
        var buffer = new char[BigNumber.LongestText];
        // One number each without a unit, with a named unit, at the highest unit, which is written
        // as an exponent, and with a unit of two letters.
        BigNumber[] numbers = [new(7.6), new(1234567), new(999.999, int.MaxValue), new(5.5, 40)];
        foreach (var type in new[] { BigNumberUnitType.Thousand, BigNumberUnitType.TenThousand })
        {
            BigNumber.GetUnitType = type == BigNumberUnitType.Thousand ? static () => BigNumberUnitType.Thousand : static () => BigNumberUnitType.TenThousand;
            // WriteDisplay returns the length of its text. The buffer is used again and again, so
            // what stands behind that length is left from earlier numbers.
            Assert.Equal(numbers.Select(number => number.ToString()), numbers.Select(number => new string(buffer, 0, number.WriteDisplay(buffer))));
            Assert.Equal(0, Allocations.Of(() =>
            {
                foreach (var number in numbers)
                {
                    number.WriteDisplay(buffer, BigNumberDisplayType.Damage);
                }
            }));
        }
    }

    [Fact]
    public void Other_texts_and_whole_numbers()
    {
        Assert.Equal("1,234,567", new BigNumber(1234567).ToGroupedString());
        Assert.Equal("1,234.5", new BigNumber(1234.5).ToGroupedString(2));
        Assert.Equal("0", BigNumber.Zero.ToGroupedString(2));
        Assert.Equal("1.5Qa", new BigNumber(1.5e15).ToGroupedString(2));
        Assert.Equal("1234568", new BigNumber(1234567.5).ToPlainIntegerString());
        // Pairs of letters start at unit 10: AZ is 10 + 25, BA 36, and ZZ 10 + 675 = 685. From 686
        // on the exponent is written, 3 * 686 = 2058; a negative unit has no text.
        Assert.Equal(["", "Oc", "AA", "AZ", "BA", "ZZ", "e2058"], new[] { -1, 9, 10, 35, 36, 685, 686 }.Select(BigNumber.GetUnit));
        // Rounds up, so 12.3 becomes 13, and stops at the largest int.
        Assert.Equal(13, new BigNumber(12.3).ToIntClamped());
        Assert.Equal(int.MaxValue, new BigNumber(3e9).ToIntClamped());
        Assert.Equal(new BigNumber(12), new BigNumber(12.5).FloorNormal());
        Assert.Equal(new BigNumber(13), new BigNumber(12.5).RoundNormal());
        // From 1000 on the unit is no longer 0, and FloorNormal leaves the fraction as it is.
        Assert.Equal(new BigNumber(1234.5), new BigNumber(1234.5).FloorNormal());
    }
}
