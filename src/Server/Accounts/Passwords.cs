/*
 * Derives a key from the password and a random salt with PBKDF2 and stores "rounds salt key" as
 * text, which Matches splits to repeat the derivation.
 */
using System.Security.Cryptography;

namespace Server;

/// <summary>Passwords are kept as salted hashes that take long to compute.</summary>
internal static class Passwords
{
    private const int Rounds = 210_000;
    private const int Bytes = 32;

    public static string Hash(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(16);
        return $"{Rounds} {Convert.ToBase64String(salt)} {Convert.ToBase64String(Compute(password, salt, Rounds))}";
    }

    public static bool Matches(string password, string hash)
    {
        var parts = hash.Split(' ');
        // The rounds come from the stored text, so existing hashes still match after Rounds
        // changes; Bytes is not stored, and changing it makes them fail.
        var computed = Compute(password, Convert.FromBase64String(parts[1]), int.Parse(parts[0]));
        return CryptographicOperations.FixedTimeEquals(computed, Convert.FromBase64String(parts[2]));
    }

    private static byte[] Compute(string password, byte[] salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA512, Bytes);
}
