/*
 * Passes clipboard and link requests straight to SDL; a null clipboard text reads as an empty
 * string.
 */
using Engine;
using SDL;

namespace Window;

/// <summary>The player's clipboard and browser.</summary>
public sealed class Shell : IShell
{
    public string CopiedText => SDL3.SDL_GetClipboardText() ?? "";

    public void CopyText(string text) => SDL3.SDL_SetClipboardText(text);

    public void OpenPage(Uri address) => SDL3.SDL_OpenURL(address.AbsoluteUri);
}
