/*
 * Brings each recipe of the book into the pack of its label. PlayOrRead asks the cache first and
 * only on a miss lets Make play the recipe, level it and, for a song, pack it; Read and Write keep
 * the result between builds. Play can also be called alone and gives levelled samples without the
 * cache.
 */
using System.Runtime.InteropServices;
using Game;

namespace ContentBuilder;

/// <summary>Plays what changed in the sound book into samples, all equally loud, and puts them into the packs of their labels.</summary>
internal sealed class SoundBuild(SoundBook book, WorkCache cache, Problems problems)
{
    // Music stays behind what happens.
    private const float SoundLevel = -18;
    private const float SongLevel = -25;

    public void Build(Func<AssetBundleName, PackWriter> packOf)
    {
        foreach (var (recipe, sound) in problems.Collect(book.Sounds, recipe => (recipe, PlayOrRead(recipe))))
        {
            if (recipe.Song is null)
            {
                packOf(recipe.Label).AddSound(recipe.Name, MemoryMarshal.Cast<byte, short>(sound.Bytes), recipe.Varies);
            }
            else
            {
                packOf(recipe.Label).AddSong(recipe.Name, sound.SampleCount, sound.Bytes);
            }
        }
    }

    /// <summary>Fails with <see cref="ContentException"/>.</summary>
    public static short[] Play(SoundRecipe recipe)
    {
        var recording = recipe.Make();
        var isSong = recipe.Song is not null;
        var measured = Loudness.Measure(recording, whole: isSong);
        if (!float.IsFinite(measured))
        {
            throw new ContentException(recipe.Where, $"Nothing is heard of '{recipe.Name}'. Check its volumes and starts.");
        }
        // A sound with level -3 measured at -30 needs -18 - 3 + 30 = 9 dB. If its peaks leave room
        // for 7, it gets 7, and SoundCheck refuses it for the missing 2; up to 1 dB may be
        // missing.
        var wanted = (isSong ? SongLevel : SoundLevel) + recipe.Level - measured;
        var possible = Math.Min(wanted, Loudness.Reserve(recording));
        return SoundCheck.Find(recording, isSong, wanted - possible) is { } fault
            ? throw new ContentException(recipe.Where, $"'{recipe.Name}' {fault}")
            : Loudness.Amplify(recording, possible);
    }

    /// <param name="Bytes">The samples themselves, or a packed song.</param>
    private readonly record struct Ready(int SampleCount, byte[] Bytes);

    /// <summary>
    /// Name, label and Varies do not touch the samples and are left out of the key. Whatever else a
    /// recipe gains that changes its sound must get into it.
    /// </summary>
    private Ready PlayOrRead(SoundRecipe recipe) =>
        cache.Get($"{recipe.Channels} {recipe.Level}\n{recipe.Text}", Read, () => Make(recipe), Write);

    private static Ready Make(SoundRecipe recipe)
    {
        var samples = Play(recipe);
        return new Ready(samples.Length, recipe.Song is null ? MemoryMarshal.AsBytes(samples.AsSpan()).ToArray() : SongCodec.Pack(samples));
    }

    private static Ready Read(Stream file)
    {
        using var reader = new BinaryReader(file);
        // Mirrors Write: four bytes of sample count, then the rest of the file as it is.
        return new Ready(reader.ReadInt32(), reader.ReadBytes((int)file.Length - sizeof(int)));
    }

    private static void Write(Ready sound, Stream file)
    {
        file.Write(BitConverter.GetBytes(sound.SampleCount));
        file.Write(sound.Bytes);
    }
}
