using Game;

namespace ContentBuilder;

/// <summary>A sound or song of the content folder.</summary>
/// <param name="Level">Decibels above or below the common loudness.</param>
/// <param name="Varies">It sounds a little higher or lower each time, so that it does not tire.</param>
/// <param name="Text">Everything that decides how it sounds.</param>
/// <param name="Song">Null for sounds. Songs are levelled by their average, sounds by their loudest moment.</param>
internal sealed record SoundRecipe(
    Place Where, AssetBundleName Label, string Name, float Level, bool Varies, string Text, Song? Song, Func<Recording> Make)
{
    public int Channels => Song is null ? 1 : 2;
}
