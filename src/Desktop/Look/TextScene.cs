/*
 * Stacks text from top to bottom on the canvas, with a running y that each block moves on by its
 * own height. First come the titles in five sizes, then a line of sprites and emoji, then
 * sentences on paper; a label in the world comes last. AddLabel and AddPicture both place their
 * box through Stage.AddBox, so coordinates count from the upper left corner.
 */
using System.Numerics;
using Engine;

namespace Desktop.Look;

/// <summary>The four languages in all sizes and colours: words on the picture, sentences on paper, a number in the world.</summary>
internal static class TextScene
{
    private static readonly float[] Sizes = [18, 22, 28, 36, 46];

    private static readonly (string Title, string Sentence, bool RightToLeft)[] Languages =
    [
        ("冰冻炮塔 Lv. 12", "攻击力 <color=#1f7a3d>+25%</color>，售价 <color=#b83227>1,250</color>。「Laser」每 5 秒触发一次。", false),
        ("冰凍砲塔 Lv. 12", "攻擊力 <color=#1f7a3d>+25%</color>，售價 <color=#b83227>1,250</color>。「Laser」每 5 秒觸發一次。", false),
        ("Ice Tower Lv. 12", "Damage <color=#1f7a3d>+25%</color> for <color=#b83227>1,250</color>. <i>Laser</i> fires every 5 seconds.", false),
        ("برج یخی Lv. 12", "آسیب <color=#1f7a3d>+25%</color> با قیمت <color=#b83227>1,250</color>. برج Laser هر 5 ثانیه شلیک می‌کند.", true),
    ];

    public static void Fill(Stage stage)
    {
        stage.AddGround("bg.wall");
        var y = 30f;
        foreach (var size in Sizes)
        {
            for (var i = 0; i < Languages.Length; i++)
            {
                // Two columns and two rows per size: i = 3 stands at x = 365 in the second row. At
                // size 18 a row is 27 high.
                var label = AddLabel(stage, Languages[i].Title, new Rect(20 + i % 2 * 345, y + i / 2 * size * 1.5f, 335, size * 1.5f), size);
                label.RightToLeft = Languages[i].RightToLeft;
            }
            // Two rows of 1.5 sizes make 3 sizes, plus a gap of 16: after size 18, y goes from 30
            // to 100. After all five it is 560.
            y += size * 3 + 16;
        }
        AddLabel(stage, "<sprite=11><sprite=5><sprite=0><sprite=10>  <color=#ff8e88>1,250</color>  12/30 😀🌼❤️", new Rect(20, y, 680, 60), 40);
        y += 80;
        // Added before the sentences that lie on it. Four steps of 102 from y + 15 end at y + 421,
        // inside its height of 440.
        AddPicture(stage, "ui.paper", new Rect(20, y, 680, 440));
        for (var i = 0; i < Languages.Length; i++)
        {
            var label = AddLabel(stage, Languages[i].Sentence, new Rect(50, y + 15 + i * 102, 620, 100), i % 2 == 0 ? 25 : 28);
            label.RightToLeft = Languages[i].RightToLeft;
            label.Align = TextAlign.Start;
            label.Bold = label.Outline = false;
            label.Colour = Colour.Parse("#4a2f22");
        }
        var number = stage.AddSprite("Mon_11_6", new Vector2(0, -11)).Object.Add<WorldLabel>();
        number.Order = 1;
        number.Get<Label>()!.Text = "-125";
    }

    private static Label AddLabel(Stage stage, string text, Rect place, float size)
    {
        var label = Stage.AddBox(stage.Canvas, place).Add<Label>();
        label.Text = text;
        label.Size = size;
        return label;
    }

    private static void AddPicture(Stage stage, string sprite, Rect place) =>
        Stage.AddBox(stage.Canvas, place).Add<Image>().Sprite = AssetPacks.Current.Find<Sprite>(sprite);
}
