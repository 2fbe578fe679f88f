namespace Game;

/// <summary>Whether a part of the game is open. Its button works only when the news of it has been shown.</summary>
public sealed class FeatureUnlockState(string featureKey)
{
    public string FeatureKey { get; } = featureKey;

    public bool IsUnlocked { get; set; }

    public bool HasPlayedPopup { get; set; }

    public bool IsInteractable => IsUnlocked && HasPlayedPopup;
}
