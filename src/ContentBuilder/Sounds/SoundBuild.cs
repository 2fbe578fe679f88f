using System.Runtime.InteropServices;
using Game;

namespace ContentBuilder;

/// <summary>Plays what changed in the sound book into samples, all equally loud, and puts them into the packs of their labels.</summary>
sealed class SoundBuild(SoundBook book, WorkCache cache, Problems problems)
{
    // Music stays behind what happens.
    const float SoundLevel = -18;
    const float SongLevel = -25;

    public void Build(Func<AssetBundleName, PackWriter> packOf)
    {
        foreach (var (recipe, samples) in problems.Collect(book.Sounds, recipe => (recipe, PlayOrRead(recipe))))
        {
            packOf(recipe.Label).AddSound(recipe.Name, recipe.Channels, samples);
        }
    }

    /// <summary>Fails with <see cref="ContentException"/>.</summary>
    public static short[] Play(SoundRecipe recipe)
    {
        var recording = recipe.Make();
        var measured = Loudness.Measure(recording, whole: recipe.Song is not null);
        return float.IsFinite(measured)
            ? Loudness.Level(recording, measured, (recipe.Song is null ? SoundLevel : SongLevel) + recipe.Level)
            : throw new ContentException(recipe.Where, $"Nothing is heard of '{recipe.Name}'. Check its volumes and starts.");
    }

    short[] PlayOrRead(SoundRecipe recipe) => cache.Get($"{recipe.Channels} {recipe.Level}\n{recipe.Text}", Read,
        () => Play(recipe), (samples, file) => file.Write(MemoryMarshal.AsBytes(samples.AsSpan())));

    static short[] Read(Stream file)
    {
        var samples = new short[file.Length / sizeof(short)];
        file.ReadExactly(MemoryMarshal.AsBytes(samples.AsSpan()));
        return samples;
    }
}
