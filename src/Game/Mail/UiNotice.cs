/*
 * Fetches the notices when the board is shown and writes them into one label as rich text.
 * m_isDataLoaded decides whether OnShow asks again: a request sets it, and a language change or a
 * lost reply clears it.
 */
using System.Text;
using MessageStruct;

namespace Game;

/// <summary>The notice board, newest first. What it says is fetched once in a run and language.</summary>
public sealed class UiNotice : UiBase, ILocalizedScript
{
    private const string LoadingKey = "37fc99c3-1709-44f2-ab9a-d220fb9c16cf";
    private const string NoConnectionKey = "92263da8-f876-4bd3-a734-e8e6a627dcf0";
    private const string FailedKey = "6764e0af-f71c-4b75-b253-76734df61391";
    private const string UnknownKey = "7017e3c5-8458-4f01-a133-9ed32b09330c";
    private const string NothingKey = "4efcbbba-d1c9-45e5-a07c-8e6788e617b1";

    private const int Group = 1;

    [Authored] private SceneObject m_mask;
    [Authored] private SceneObject m_btnClose;
    [Authored] private Label m_text;

    private bool m_isDataLoaded;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        CloseBy(m_btnClose, m_mask);
    }

    /// <summary>
    /// Nothing is fetched here, so an open board keeps its text until it is shown again.
    /// </summary>
    public void OnLanguageChanged(LanguageType type) => m_isDataLoaded = false;

    protected override void OnShow()
    {
        base.OnShow();
        if (!m_isDataLoaded)
        {
            LoadNoticeData();
        }
    }

    private static string Text(string key, params string[] values) => LocalizedUtil.Instance.StringHelper(key, values);

    /// <summary>A lost reply counts as none: the next look asks again.</summary>
    private void LoadNoticeData()
    {
        // Set before the reply, so that closing and reopening the board while waiting sends no
        // second request.
        m_isDataLoaded = true;
        m_text.Text = Text(LoadingKey);
        SocketManager.Instance.SendMsg(static () => new C_To_S_1061(), reply =>
        {
            // Only ret 0 with a null info counts as lost. A ret of 2 without info is an answer,
            // and shows the failure text with the unknown reason.
            m_isDataLoaded = reply.ret != 0 || reply.info != null;
            // If no group matches, Find gives a default entry whose null content ends as the text
            // for no notices.
            m_text.Text = reply.ret == 1
                ? FormatNoticeToText(reply.news?.Find(static news => news.group_name == Group).content)
                : m_isDataLoaded ? Text(FailedKey, string.IsNullOrEmpty(reply.info) ? Text(UnknownKey) : reply.info) : Text(NoConnectionKey);
        });
    }

    private static string FormatNoticeToText(List<MsgNewsData>? entries)
    {
        if (entries is not { Count: > 0 })
        {
            return Text(NothingKey);
        }
        StringBuilder text = new();
        foreach (var entry in entries.OrderByDescending(static entry => entry.create_ts))
        {
            text.Append("<size=+2><b>").Append(entry.title).Append("</b></size>\n").Append(entry.details).Append("\n\n");
        }
        // Each entry ends with a blank line; the one after the last is cut off.
        return text.ToString().TrimEnd();
    }
}
