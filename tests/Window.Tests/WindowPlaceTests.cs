/*
 * Checks that WindowPlace reads only whole, usable notes and that GameWindow fits a saved place to
 * the screen.
 */
using SDL;

namespace Window.Tests;

public sealed class WindowPlaceTests
{
    [Theory]
    [InlineData("-20 40 360 720", "-20 40 360 720")]
    [InlineData("1 2 3", null)]
    [InlineData("1 2 0 4", null)]
    [InlineData("a b c d", null)]
    [InlineData(null, null)]
    public void A_damaged_note_is_no_place(string? note, string? read) => Assert.Equal(read, WindowPlace.Read(note)?.ToString());

    [Fact]
    public unsafe void A_window_comes_back_to_its_size_but_never_out_of_sight()
    {
        // The height is cut to the screen's and x is pulled back until all 300 pixels of width
        // show.
        using var window = new GameWindow("test", display: DisplayUse.None, place: new WindowPlace(90000, -500, 300, 90000));
        SDL_Rect screen;
        SDL3.SDL_GetDisplayUsableBounds(SDL3.SDL_GetPrimaryDisplay(), &screen);
        Assert.Equal((300, screen.h), (window.Place.Width, window.Place.Height));
        Assert.InRange(window.Place.X, screen.x, screen.x + screen.w - 300);
    }
}
