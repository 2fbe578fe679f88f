using System.Globalization;

namespace Window;

/// <summary>Where a window stands and how large it is, in the system's units. Written as four numbers.</summary>
public readonly record struct WindowPlace(int X, int Y, int Width, int Height)
{
    /// <summary>Null for anything but a place.</summary>
    public static WindowPlace? Read(string? text)
    {
        var numbers = (text ?? "").Split(' ');
        return numbers.Length == 4
            && int.TryParse(numbers[0], CultureInfo.InvariantCulture, out var x)
            && int.TryParse(numbers[1], CultureInfo.InvariantCulture, out var y)
            && int.TryParse(numbers[2], CultureInfo.InvariantCulture, out var width) && width > 0
            && int.TryParse(numbers[3], CultureInfo.InvariantCulture, out var height) && height > 0
            ? new WindowPlace(x, y, width, height)
            : null;
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{X} {Y} {Width} {Height}");
}
