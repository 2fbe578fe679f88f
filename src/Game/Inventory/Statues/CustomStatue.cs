using MessageStruct;

namespace Game;

/// <summary>A statue as a cell shows it.</summary>
public struct CustomStatue
{
    public Statue item;

    /// <summary>Called with the server's id of the statue when its cell is tapped.</summary>
    public Action<int>? callback;

    /// <summary>The player picks statues to combine.</summary>
    public bool craftMode;

    public bool craftSelected;

    /// <summary>It does not go together with those picked already.</summary>
    public bool craftLocked;
}
