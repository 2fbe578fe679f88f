namespace Engine;

/// <summary>A component that fades a whole group.</summary>
public interface IFadable
{
    World World { get; }

    float Alpha { get; set; }
}
