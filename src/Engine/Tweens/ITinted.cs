namespace Engine;

/// <summary>A component with a colour that tweens can change.</summary>
public interface ITinted
{
    World World { get; }

    Colour Colour { get; set; }
}
