namespace Game;

public enum FullSceenEffectType
{
    Normal = 0,
}

/// <summary>Light over the whole board.</summary>
public sealed class FullSceenEffectManager : Manager<FullSceenEffectManager>
{
    public void Play(FullSceenEffectType type)
    {
    }
}
