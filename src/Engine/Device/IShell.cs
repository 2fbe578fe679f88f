namespace Engine;

/// <summary>What the window asks the player's system to do for the game.</summary>
public interface IShell
{
    /// <summary>What the player copied last, here or in another program.</summary>
    string CopiedText { get; }

    void CopyText(string text);

    /// <summary>Shows a web page in the player's browser. The address was checked.</summary>
    void OpenPage(Uri address);
}
