/*
 * Checks that UiCurrency.NumSimplify chooses the unit before it rounds: 999,999 becomes 1000K, not
 * 1M, and 1000 loses its empty decimal.
 */
namespace Game.Tests;

public sealed class CurrencyTests
{
    [Theory]
    [InlineData(0, "0")]
    [InlineData(999, "999")]
    [InlineData(1000, "1K")]
    [InlineData(1234, "1.2K")]
    [InlineData(56_789, "56.8K")]
    [InlineData(999_999, "1000K")]
    [InlineData(1_200_000, "1.2M")]
    [InlineData(int.MaxValue, "2.1B")]
    public void Large_amounts_are_written_short(int amount, string expected) => Assert.Equal(expected, UiCurrency.NumSimplify(amount, 1));
}
