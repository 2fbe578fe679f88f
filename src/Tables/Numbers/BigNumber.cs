/*
 * Does arithmetic on magnitudes that a double cannot hold, as immutable pairs of a mantissa and a
 * power of 1000. Sums, differences, products and powers end in the two-argument constructor, which
 * brings them into one normal form. Comparison relies on that form, because it looks at the unit
 * first and at the mantissa only within the same unit. Addition, subtraction and ratios scale one
 * mantissa by the gap between the units before they combine the two.
 */
namespace Tables;

/// <summary>
/// A combat value that may outgrow every ordinary number: Mantissa x 1000^UnitIndex, never below zero.
/// The mantissa lies in [1, 1000), or below 1 at unit 0. Parts more than 12 units smaller get lost in sums.
/// </summary>
public readonly partial struct BigNumber : IEquatable<BigNumber>, IComparable<BigNumber>
{
    private const double UnitBase = 1000.0;
    private const double Log10UnitBase = 3.0;
    private const int MaxPreciseUnitGap = 12;
    /// <summary>
    /// Lets a value that arithmetic left just under a whole number, such as 2.9999999, floor to 3
    /// instead of 2.
    /// </summary>
    private const double NormalFloorEpsilon = 1e-06;

    /// <summary>
    /// Entry n is 1000^n. The last index equals MaxPreciseUnitGap, so the gap checks also keep
    /// lookups inside the array; change both together.
    /// </summary>
    private static readonly double[] _unitPowers =
        [1, 1e3, 1e6, 1e9, 1e12, 1e15, 1e18, 1e21, 1e24, 1e27, 1e30, 1e33, 1e36];

    public BigNumber(double value) : this(value, 0)
    {
    }

    public BigNumber(double mantissa, int unitIndex)
    {
        // The negated test also catches NaN, for which every comparison is false. Both properties
        // then keep their defaults, which is Zero.
        if (!(mantissa > 0))
        {
            return;
        }
        if (unitIndex < 0)
        {
            // Folds a negative unit into the mantissa: 5000 at unit -1 becomes 5 at unit 0.
            mantissa *= Math.Pow(UnitBase, unitIndex);
            unitIndex = 0;
        }
        while (mantissa >= UnitBase)
        {
            // Infinity divided by 1000 stays infinity and the index cannot pass int.MaxValue, so
            // both cases stop at a fixed ceiling instead of looping on.
            if (double.IsPositiveInfinity(mantissa) || unitIndex == int.MaxValue)
            {
                mantissa = 999.999;
                unitIndex = int.MaxValue;
                break;
            }
            mantissa /= UnitBase;
            unitIndex++;
        }
        // Subtraction can leave a mantissa below 1: 0.5 at unit 1 becomes 500 at unit 0. At unit 0
        // a fraction stays a fraction.
        while (mantissa < 1 && unitIndex > 0)
        {
            mantissa *= UnitBase;
            unitIndex--;
        }
        Mantissa = mantissa;
        UnitIndex = unitIndex;
    }

    public static BigNumber Zero => default;

    public double Mantissa { get; }

    public int UnitIndex { get; }

    public bool IsZero => Mantissa <= 0;

    public static BigNumber FromDouble(double value) => new(value);

    /// <summary>baseValue x factor^power without running over on the way.</summary>
    public static BigNumber FromPow(double baseValue, double factor, int power)
    {
        if (baseValue <= 0)
        {
            return Zero;
        }
        if (power <= 0)
        {
            return FromDouble(baseValue);
        }
        if (factor <= 0)
        {
            return Zero;
        }
        // Adding logarithms keeps the size within a double where the power itself would overflow.
        // For 2 x 10^4 the exponent is about 4.3, which gives unit 1 and a mantissa of about 20.
        var exponent = Math.Log10(baseValue) + (Math.Log10(factor) * power);
        // A result below 1 has a negative floor; the clamp holds it at unit 0 and leaves the
        // fraction to the mantissa.
        var unitIndex = (int)Math.Clamp(Math.Floor(exponent / Log10UnitBase), 0, int.MaxValue);
        return new BigNumber(Math.Pow(10, exponent - (Log10UnitBase * unitIndex)), unitIndex);
    }

    public double ToDoubleClamped(double maxValue = double.MaxValue)
    {
        if (IsZero)
        {
            return 0;
        }
        // Compares exponents first, since the multiplication could reach infinity for a large
        // unit.
        return Exponent >= Math.Log10(maxValue) ? maxValue : Mantissa * Math.Pow(UnitBase, UnitIndex);
    }

    /// <summary>Rounds fractions up.</summary>
    public int ToIntClamped(int maxValue = int.MaxValue) => (int)Math.Min(maxValue, Math.Ceiling(ToDoubleClamped(maxValue)));

    /// <summary>Cuts the fraction off a value below 1000; larger ones stay as they are.</summary>
    public BigNumber FloorNormal() => UnitIndex != 0 ? this : FromDouble(Math.Floor(Mantissa + NormalFloorEpsilon));

    /// <summary>Rounds a value below 1000 to a whole number; larger ones stay as they are.</summary>
    public BigNumber RoundNormal() => UnitIndex != 0 ? this : FromDouble(Math.Round(Mantissa, MidpointRounding.AwayFromZero));

    public static BigNumber Max(BigNumber left, BigNumber right) => left > right ? left : right;

    public static BigNumber Min(BigNumber left, BigNumber right) => left < right ? left : right;

    public static float GetRatio01(BigNumber currentValue, BigNumber maxValue) => currentValue.GetRatio01(maxValue);

    /// <summary>This value as a part of the other, from 0 to 1.</summary>
    public float GetRatio01(BigNumber maxValue)
    {
        if (IsZero || maxValue.IsZero)
        {
            return 0;
        }
        var gap = (long)UnitIndex - maxValue.UnitIndex;
        // In normal form a higher unit means a larger value, so the ratio is already full.
        if (gap > 0)
        {
            return 1;
        }
        if (gap < -MaxPreciseUnitGap)
        {
            return 0;
        }
        // 500 at unit 1 against 2 at unit 2 has gap -1: 500 / 2 / 1000 = 0.25.
        return (float)Math.Min(1, Mantissa / maxValue.Mantissa / _unitPowers[-gap]);
    }

    public static BigNumber operator +(BigNumber left, BigNumber right)
    {
        if (left.IsZero)
        {
            return right;
        }
        if (right.IsZero)
        {
            return left;
        }
        (var larger, var smaller) = left >= right ? (left, right) : (right, left);
        // Ordering the operands first keeps the gap from being negative, as it serves as an array
        // index. 1.5 at unit 2 plus 500 at unit 1 gives 1.5 + 0.5 = 2 at unit 2.
        var gap = larger.UnitIndex - smaller.UnitIndex;
        return gap > MaxPreciseUnitGap
            ? larger
            : new BigNumber(larger.Mantissa + (smaller.Mantissa / _unitPowers[gap]), larger.UnitIndex);
    }

    public static BigNumber operator -(BigNumber left, BigNumber right)
    {
        if (right.IsZero)
        {
            return left;
        }
        // Stops at zero instead of going negative; past this point the gap is zero or more.
        if (left <= right)
        {
            return Zero;
        }
        var gap = left.UnitIndex - right.UnitIndex;
        return gap > MaxPreciseUnitGap
            ? left
            : new BigNumber(left.Mantissa - (right.Mantissa / _unitPowers[gap]), left.UnitIndex);
    }

    /// <summary>
    /// The constructor renormalizes the product; a negative or NaN multiplier gives Zero.
    /// </summary>
    public static BigNumber operator *(BigNumber value, double multiplier) => new(value.Mantissa * multiplier, value.UnitIndex);

    public static BigNumber operator *(double multiplier, BigNumber value) => value * multiplier;

    public static bool operator >(BigNumber left, BigNumber right) => left.CompareTo(right) > 0;

    public static bool operator <(BigNumber left, BigNumber right) => left.CompareTo(right) < 0;

    public static bool operator >=(BigNumber left, BigNumber right) => left.CompareTo(right) >= 0;

    public static bool operator <=(BigNumber left, BigNumber right) => left.CompareTo(right) <= 0;

    public static bool operator ==(BigNumber left, BigNumber right) => left.Equals(right);

    public static bool operator !=(BigNumber left, BigNumber right) => !left.Equals(right);

    /// <summary>
    /// Correct only for normalized values: 1 at unit 1 must beat 999 at unit 0 without a look at
    /// the mantissas.
    /// </summary>
    public int CompareTo(BigNumber other)
        => UnitIndex == other.UnitIndex ? Mantissa.CompareTo(other.Mantissa) : UnitIndex.CompareTo(other.UnitIndex);

    public bool Equals(BigNumber other) => UnitIndex == other.UnitIndex && Mantissa == other.Mantissa;

    public override bool Equals(object? obj) => obj is BigNumber other && Equals(other);

    public override int GetHashCode() => (Mantissa.GetHashCode() * 397) ^ UnitIndex;

    /// <summary>The decimal exponent.</summary>
    private double Exponent => Math.Log10(Mantissa) + (Log10UnitBase * UnitIndex);
}
