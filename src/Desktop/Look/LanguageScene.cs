/*
 * Fills a sheet from top to bottom with text that is hard to set: sentences with values from the
 * game's tables, prices in several notations, and a field with mixed scripts. The sentences follow
 * the current language of LocalizedUtil, so the tables and that language must be loaded before
 * Fill runs. Prices and field contents are fixed and stay the same in each language.
 */
using Engine;
using Game;
using Tables;

namespace Desktop.Look;

/// <summary>The game's own words in one language: names and explanations with values in them, prices, and a name being typed.</summary>
internal static class LanguageScene
{
    private const string Field = """
        <Object rect="60 1330 600 70">
          <Image sprite="ui.paper"/>
          <InputField label="#text" placeholder="#hint" limit="30"/>
          <PersianTmpInputField/>
          <Object name="text" rect="20 5 560 60"><Label align="Start" size="30" outline="false" colour="#4a2f22"/></Object>
          <Object name="hint" rect="20 5 560 60"><Label text="نام قهرمان" align="Start" size="30" outline="false" colour="#4a2f2280"/></Object>
        </Object>
        """;

    /// <summary>
    /// Put in for the placeholders {0}, {1} and {2}.
    /// </summary>
    private static readonly string[] Values = ["12", "3.5", "1,250"];

    public static void Fill(Stage stage)
    {
        stage.AddGround("bg.wall");
        var paper = Stage.AddBox(stage.Canvas, new Rect(15, 15, 690, 1180));
        paper.Add<Image>().Sprite = AssetPacks.Current.Find<Sprite>("ui.paper");
        // Both tables are joined and only texts with a {0} kept; a text found twice counts once.
        var withValues = CsvConfigManager.GetConfig<CsvLocalizedTable>().Cast<LocalizedRow>()
            .Concat(CsvConfigManager.GetConfig<CsvLocalizedScript>())
            .Select(row => row.GetText(LocalizedUtil.Instance.m_CurrentLanguage))
            .Where(text => text.Contains("{0}"))
            .Distinct()
            .ToList();
        // Spreads the picks evenly: of 260 texts it takes every tenth. Fewer than 26 texts repeat,
        // and none at all would throw. The last label ends at 1156, within the paper's 1180.
        const int Rows = 26;
        for (var i = 0; i < Rows; i++)
        {
            // A sample from everywhere.
            var text = withValues[i * withValues.Count / Rows];
            AddLabel(paper, new Rect(25, 12 + i * 44, 640, 44), FastFormatter.FastFormat(text, Values), 23, onPaper: true);
        }
        AddPrices(stage.Canvas);
        AddField(stage);
    }

    private static void AddPrices(SceneObject canvas)
    {
        string[] prices = ["$4.99", "4.99 €", "12,500 تومان", "12 500 ریال"];
        for (var i = 0; i < prices.Length; i++)
        {
            // The label starts empty because SetLocalizedPrice gives it its text.
            PersianTmpTextInstaller.SetLocalizedPrice(AddLabel(canvas, new Rect(15 + i * 172, 1210, 170, 50), "", 28), prices[i]);
        }
        var sentence = AddLabel(canvas, new Rect(15, 1260, 690, 50), "", 28);
        // The price is passed again on its own, spelled just as it stands in the sentence.
        PersianTmpTextInstaller.SetLocalizedPrice(sentence, "بستهٔ ویژه با قیمت 4.99 € برای شما", "4.99 €");
    }

    private static void AddField(Stage stage)
    {
        var template = new TemplateReader(AssetPacks.Current, stage.World).Read("field", Field)!;
        var field = template.Make(stage.Canvas, active: true).Get<InputField>()!;
        // The caret goes last, since it counts characters of the text: 5 puts it right after the
        // first word.
        field.Select();
        field.Text = "سردار گلاب 12% Ali";
        field.Caret = "سردار".Length;
    }

    private static Label AddLabel(SceneObject parent, Rect place, string text, float size, bool onPaper = false)
    {
        var label = Stage.AddBox(parent, place).Add<Label>();
        label.Size = size;
        label.Text = text;
        if (onPaper)
        {
            label.Align = TextAlign.Start;
            label.Bold = label.Outline = false;
            label.Colour = Colour.Parse("#4a2f22");
        }
        return label;
    }
}
