/*
 * Joins the samples of several sounds into one stereo WAV file with 16 bits a sample. Everything
 * is gathered in memory first, because the header in front already states the length of the data.
 */
using System.Runtime.InteropServices;

namespace ContentBuilder;

/// <summary>Writes sounds one after another as a file that any player plays.</summary>
internal static class SoundFile
{
    private const int HeaderLength = 44;

    public static void Write(IReadOnlyList<(SoundRecipe Recipe, short[] Samples)> sounds, string path)
    {
        var samples = new List<short>();
        foreach (var (recipe, played) in sounds)
        {
            for (var i = 0; i < played.Length; i += recipe.Channels)
            {
                samples.Add(played[i]);
                // With one channel this is the same sample again, with two it is the right one.
                samples.Add(played[i + recipe.Channels - 1]);
            }
            // Half a second of silence, as two samples are used for each moment.
            samples.AddRange(new short[AudioClip.Rate]);
        }
        using var file = new BinaryWriter(File.Create(path));
        var length = samples.Count * sizeof(short);
        file.Write("RIFF"u8);
        // RIFF counts what follows this field, so the first 8 bytes of the file are left out.
        file.Write(HeaderLength - 8 + length);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)2);
        file.Write(AudioClip.Rate);
        file.Write(AudioClip.Rate * 2 * sizeof(short));
        file.Write((short)(2 * sizeof(short)));
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(length);
        file.Write(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(samples)));
    }
}
