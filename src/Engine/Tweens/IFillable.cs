namespace Engine;

/// <summary>A picture of which only a part is drawn: bars and cooldown rings.</summary>
public interface IFillable
{
    World World { get; }

    /// <summary>From 0 to 1.</summary>
    float Fill { get; set; }
}
