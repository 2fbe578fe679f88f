using System.Text;

namespace Tables;

/// <summary>The text form of a table: records of fields, with quotes and backslash escapes.</summary>
public static class CsvText
{
    /// <summary>Splits a text into records. <paramref name="lines"/> receives the line on which each record starts, a broken one included.</summary>
    public static List<string[]> ParseCSV(string text, List<int>? lines = null)
    {
        var records = new List<string[]>();
        var fields = new List<string>();
        var field = new StringBuilder();
        var inQuotes = false;
        var justClosed = false;
        var line = 1;
        var recordLine = 1;

        void EndField()
        {
            fields.Add(Unescape(field.ToString()));
            field.Clear();
            justClosed = false;
        }
        void EndRecord()
        {
            EndField();
            records.Add([.. fields]);
            fields.Clear();
            lines?.Add(recordLine);
        }
        // A byte order mark would become part of the first column's name.
        for (var i = text.StartsWith('\uFEFF') ? 1 : 0; i < text.Length; i++)
        {
            var c = text[i];
            var lineBreak = c == '\n' || (c == '\r' && (i + 1 == text.Length || text[i + 1] != '\n'));
            line += lineBreak ? 1 : 0;
            if (inQuotes)
            {
                if (c != '"')
                {
                    field.Append(c);
                }
                else if (i + 1 < text.Length && text[i + 1] == '"')
                {
                    field.Append('"');
                    i++;
                }
                else
                {
                    inQuotes = false;
                    justClosed = true;
                }
            }
            else if (c == '"' && (field.Length == 0 || justClosed))
            {
                inQuotes = true;
                justClosed = false;
            }
            else if (c == ',')
            {
                EndField();
            }
            else if (lineBreak)
            {
                EndRecord();
                recordLine = line;
            }
            else if (c != '\r')
            {
                field.Append(c);
                justClosed = false;
            }
        }
        if (inQuotes)
        {
            lines?.Add(recordLine);
            throw new FormatException("Malformed CSV: missing closing quote");
        }
        if (field.Length > 0 || justClosed || fields.Count > 0)
        {
            EndRecord();
        }
        return records;
    }

    /// <summary>Replaces the escapes of a field. The order matters: an escaped backslash before n, r or t is lost.</summary>
    public static string Unescape(string field)
    {
        if (!field.Contains('\\'))
        {
            return field;
        }
        return field.Replace("\\n", "\n").Replace("\\r", "\r").Replace("\\t", "\t").Replace("\\\\", "\\");
    }

    /// <summary>Writes records so that <see cref="ParseCSV"/> reads them back, each on one line.</summary>
    public static string Write(IEnumerable<IReadOnlyList<string>> records)
    {
        var text = new StringBuilder();
        foreach (var record in records)
        {
            for (var i = 0; i < record.Count; i++)
            {
                text.Append(i == 0 ? "" : ",").Append(Escape(record[i]));
            }
            text.Append('\n');
        }
        return text.ToString();
    }

    private static string Escape(string field)
    {
        if (field.Contains("\\n") || field.Contains("\\r") || field.Contains("\\t"))
        {
            throw new ArgumentException($"A table cannot hold a backslash before n, r or t: {field}");
        }
        var escaped = field.Replace("\\", "\\\\").Replace("\n", "\\n").Replace("\r", "\\r").Replace("\t", "\\t");
        return escaped.AsSpan().IndexOfAny(',', '"') < 0 ? escaped : $"\"{escaped.Replace("\"", "\"\"")}\"";
    }
}
