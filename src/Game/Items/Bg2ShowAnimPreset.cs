namespace Game;

/// <summary>The ways in which the panel of a reward can appear.</summary>
public enum Bg2ShowAnimPreset
{
    /// <summary>All others, one after another.</summary>
    Showcase = 0,

    PopSpin = 1,
    BounceShake = 2,
    FlipFlash = 3,
    ElasticPulse = 4,
    SlideDrop = 5,
    SpiralZoom = 6,
    SquashStretch = 7,
    BlinkPop = 8,
    WaveWobble = 9,
}
