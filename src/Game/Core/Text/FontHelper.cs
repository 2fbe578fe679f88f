using System.Text;

namespace Game;

/// <summary>Draws prices and counters with the pictures of a sprite font.</summary>
public static class FontHelper
{
    // The place of a character is the number of its picture.
    private const string Pictures = "0123456789%+-";

    public static string String2FNT(string originStr)
    {
        StringBuilder text = new(originStr.Length * 10);
        foreach (var character in originStr)
        {
            var picture = Pictures.IndexOf(character);
            if (picture < 0)
            {
                text.Append(character);
            }
            else
            {
                text.Append("<sprite=").Append(picture).Append('>');
            }
        }
        return text.ToString();
    }
}
