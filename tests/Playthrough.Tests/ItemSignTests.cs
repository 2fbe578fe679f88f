/*
 * Opens the screens that show items and checks that no other graphic covers the small signs on
 * their cells. The test walks through stage select, the choice box, the shop and two inventory
 * pages, in English and in Persian, which is written from right to left. On each one
 * AssertSignsAreFree collects the active signs and asks FindCover what is drawn over them.
 */
using Engine;
using Game;
using Tables;

namespace Playthrough.Tests;

/// <summary>The signs on the cells of items: pieces of something, in use, locked.</summary>
public sealed class ItemSignTests : IDisposable
{
    private const int ChoiceBox = 1031;

    private readonly TestPlayer _player = new();

    public void Dispose() => _player.Dispose();

    [Theory]
    [InlineData(LanguageType.EN_US)]
    [InlineData(LanguageType.FA_IR)]
    public void Badges_ticks_and_discounts_leave_them_free(LanguageType language)
    {
        _player.WaitFor("UiHallMain");
        // Done before any screen opens, so that the cells have things to show signs for.
        _player.Game.GiveEverything();
        LocalizedUtil.Instance.SwitchLanguage(language);
        _player.WaitUntil(static () => LocalizedUtil.Instance.IsReady, "the language");

        UiManager.Instance.Show<UiBase>(UiConfig.UiStageSelect);
        AssertSignsAreFree("UiStageSelect");
        UiManager.Instance.Show<UiItemOptional>(UiConfig.UiItemOptional, static choice => choice.SetData(ChoiceBox));
        AssertSignsAreFree("UiItemOptional");
        UiManager.Instance.HideAllExcept(UiConfig.UiWindowBottomBar);
        UiManager.Instance.Show<UiShops>(UiConfig.UiShop, static shop => shop.Goto(0, 0));
        AssertSignsAreFree("UiShops");
        UiManager.Instance.Show<UiBase>(UiConfig.UiInventory);
        foreach (var page in new[] { "towers", "statues" })
        {
            _player.Tap($"UiInventory/root/tabs/{page}");
            AssertSignsAreFree($"UiInventory/root/pages/{page}");
        }
    }

    private void AssertSignsAreFree(string screen)
    {
        _player.WaitFor(screen);
        _player.WaitForServer();
        // Lets the screen settle before positions are measured.
        _player.Pass(1.5);
        // Goes from each cell to its children, from those to their "marks" and on to the active
        // signs there. A child without marks adds nothing.
        var signs = _player.Find(screen)!.GetAllBelow<ComItem>(withInactive: false)
            .SelectMany(static cell => cell.Object.Children, static (cell, face) => (cell, marks: face.Find("marks")))
            .SelectMany(static face => face.marks?.Children ?? [], static (face, sign) => (face.cell, sign))
            .Where(static sign => sign.sign.IsActive).ToList();
        // Without this a screen with no signs at all would pass unchecked.
        Assert.NotEmpty(signs);
        foreach (var (cell, sign) in signs)
        {
            var cover = FindCover(cell.Object, sign);
            Assert.True(cover == null, $"{cover?.Path} lies over {sign.Path}.");
        }
    }

    /// <summary>What is drawn later and lies over the middle of the sign. Frames around the cell are hollow.</summary>
    private static SceneObject? FindCover(SceneObject cell, SceneObject sign)
    {
        var card = cell.Parent!;
        var middle = sign.Box!.AreaIn(card).Centre;
        // Relies on the list being in drawing order: it skips what comes before the sign, then the
        // sign's own graphics, and searches the rest of the card. Invisible graphics do not count,
        // nor do those as wide as the cell or wider: in a cell 100 wide a badge of 40 counts, a
        // frame of 100 does not.
        return card.GetAllBelow<Graphic>(withInactive: false)
            .SkipWhile(graphic => !graphic.Object.IsIn(sign)).SkipWhile(graphic => graphic.Object.IsIn(sign))
            .FirstOrDefault(graphic => graphic.Colour.A > 0 && graphic.Box!.Size.X < cell.Box!.Size.X && graphic.Box.AreaIn(card).Contains(middle))?.Object;
    }
}
