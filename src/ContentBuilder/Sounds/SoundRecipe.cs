using Game;

namespace ContentBuilder;

/// <summary>A sound or song of the content folder.</summary>
/// <param name="IsSong">Songs are levelled by their average, sounds by their loudest moment.</param>
/// <param name="Level">Decibels above or below the common loudness.</param>
/// <param name="Text">Everything that decides how it sounds.</param>
public sealed record SoundRecipe(Place Where, AssetBundleName Label, string Name, bool IsSong, float Level, string Text, Func<Recording> Make);
