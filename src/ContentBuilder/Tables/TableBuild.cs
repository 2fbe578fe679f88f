/*
 * Reads the tables and texts of the content folder, hands on their problems with file and line,
 * and puts each table as text into the pack that the caller gives for its label.
 */
using Engine;
using Game;
using Tables;

namespace ContentBuilder;

/// <summary>Checks the tables and texts and puts them into their packs.</summary>
public sealed class TableBuild(string contentFolder, Problems problems)
{
    public void Build(Func<AssetBundleName, PackWriter> packOf)
    {
        var content = TableContent.InFolder(contentFolder);
        // Nothing returns early after a problem; the loops below still pack the tables.
        foreach (var problem in content.Problems)
        {
            problems.Add(new Place(problem.File, problem.Line), problem.Message);
        }
        foreach (var table in content.MainTables)
        {
            packOf(AssetBundleName.CsvConfig).AddText(table.Name, table.Text);
        }
        foreach (var table in content.TextTables)
        {
            packOf(AssetBundleName.Localized_Table).AddText(table.Name, table.Text);
        }
    }
}
