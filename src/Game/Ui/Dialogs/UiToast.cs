using System.Numerics;
using MessageStruct;

namespace Game;

/// <summary>Lets short messages rise over everything else, several at once. It stays open.</summary>
public sealed class UiToast : UiBase
{
    private const float Rise = 200;
    private const float RestSeconds = 0.3f;

    [Authored] private SceneObject m_item;
    [Authored] private SceneObject m_itemRoot;

    private readonly List<ToastItem> m_list = [];

    public enum ToastType
    {
        NONE = 0,
        SUCCESS = 1,
        FAILED = 2,
    }

    /// <param name="textKey">A text that code shows.</param>
    public static void ShowText(string textKey, float delay = 0.5f, ToastType type = ToastType.NONE) =>
        ShowContent(LocalizedUtil.Instance.StringHelper(textKey), delay, type);

    /// <summary>Why something was refused: usually the words of the server, if it has any.</summary>
    /// <param name="textKey">What the player reads otherwise.</param>
    public static void ShowReason(string? reason, string textKey, float delay = 0.5f, ToastType type = ToastType.NONE) =>
        ShowContent(string.IsNullOrEmpty(reason) ? LocalizedUtil.Instance.StringHelper(textKey) : reason, delay, type);

    /// <summary>What a refusal of this message means. A trouble of the server's own means something else, and it says what.</summary>
    public static void ShowRefusal(int ret, string? info, string textKey, float delay = 0.5f, ToastType type = ToastType.NONE) =>
        ShowReason(ret == Ret.ServerTrouble ? info : null, textKey, delay, type);

    /// <summary>For requests whose refusals need no words. A trouble of the server's own does: else the player taps in vain.</summary>
    public static void ShowTrouble(int ret, string? info)
    {
        if (ret == Ret.ServerTrouble)
        {
            ShowReason(info, CommonTextKeys.GeneralError);
        }
    }

    /// <summary>Opens the screen where it is needed. Nothing happens where there are no screens.</summary>
    public static void ShowContent(string content, float delay = 0.5f, ToastType type = ToastType.NONE) =>
        UiManager.Peek?.Show<UiToast>(UiConfig.UiToast, toast => toast.SetContent(content, delay, toastType: type));

    /// <param name="delay">Seconds of the rise. Then the message rests until it can have been read.</param>
    /// <param name="callback">Runs when the message is gone.</param>
    public void SetContent(string content, float delay = 0.5f, Action? callback = null, ToastType toastType = ToastType.NONE)
    {
        ToastItem item = m_list.Find(item => !item.isPlay) ?? AddItem();
        item.Show(content);
        World.Tweens.Sequence()
            .Append(item.Row.TweenY(Rise, delay))
            .Wait(item.ReadingSeconds(delay + RestSeconds) - delay)
            .OnComplete(() =>
            {
                item.Hide();
                callback?.Invoke();
            });
    }

    private ToastItem AddItem()
    {
        ToastItem item = new(SceneCopy.Make(m_item, m_itemRoot));
        m_list.Add(item);
        return item;
    }

    private sealed class ToastItem(SceneObject row)
    {
        public bool isPlay;

        private readonly Label? m_context = row.GetBelow<Label>();
        private readonly SceneObject? m_successIcon = row.Find("successIcon");
        private readonly SceneObject? m_failedIcon = row.Find("failedIcon");

        public SceneObject Row => row;

        public float ReadingSeconds(float least) => m_context == null ? least : ReadingTime.Of(m_context, least);

        public void Show(string content)
        {
            if (m_context != null)
            {
                m_context.Text = content;
            }
            m_successIcon?.SetActive(false);
            m_failedIcon?.SetActive(false);
            row.SetActive(true);
            isPlay = true;
        }

        public void Hide()
        {
            row.Position = Vector2.Zero;
            row.SetActive(false);
            isPlay = false;
        }
    }
}
