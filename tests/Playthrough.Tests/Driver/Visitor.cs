using Engine;

namespace Playthrough.Tests;

/// <summary>Notes which pages the game opens outside of itself.</summary>
internal sealed class Visitor : IShell
{
    public List<string> Pages { get; } = [];

    public string CopiedText => "";

    public void CopyText(string text)
    {
    }

    public void OpenPage(Uri address) => Pages.Add(address.AbsoluteUri);
}
