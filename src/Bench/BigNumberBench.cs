/*
 * Times BigNumber arithmetic by running a fixed mix of operations over an array of random values,
 * made once with a seed that repeats them.
 */
using Tables;

namespace Bench;

/// <summary>100,000 sums, differences, products and comparisons of combat values.</summary>
internal sealed class BigNumberBench
{
    /// <summary>
    /// A step makes one product, one sum, one difference and one comparison, so 25,000 steps give
    /// the 100,000. The product with 0.99 comes on top when the comparison holds.
    /// </summary>
    private const int Steps = 25_000;

    private readonly BigNumber[] _values = new BigNumber[1000];

    public BigNumberBench()
    {
        var random = new Random(1);
        for (var i = 0; i < _values.Length; i++)
        {
            _values[i] = new BigNumber(random.NextDouble() * 1000, random.Next(6));
        }
    }

    /// <summary>Keeps the work from being left out.</summary>
    public BigNumber Sum { get; private set; }

    public IEnumerable<Measurement> Measure()
    {
        yield return new Measurement("100,000 big-number operations", Rounds.Measure(Run).Milliseconds, 1.5, "ms");
    }

    private void Run(float time)
    {
        for (var i = 0; i < Steps; i++)
        {
            Sum += _values[i % _values.Length] * 1.2;
            Sum -= _values[i * 7 % _values.Length];
            if (Sum > _values[i * 3 % _values.Length])
            {
                Sum *= 0.99;
            }
        }
    }
}
