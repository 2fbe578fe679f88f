namespace Engine;

/// <summary>What the game makes of a text in a pack.</summary>
public enum PackedText : byte
{
    /// <summary>A <see cref="TextAsset"/>, left as it is.</summary>
    Plain,

    /// <summary>A <see cref="Engine.Template"/> with its widgets already filled in.</summary>
    Template,

    /// <summary>A single <see cref="Engine.Clip"/>.</summary>
    Clip,

    /// <summary>A <see cref="Engine.Material"/>, see <see cref="MaterialText"/>.</summary>
    Material,
}
