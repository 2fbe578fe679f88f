/*
 * Builds one cell per reward, hidden and scaled to zero, then a routine reveals them in order.
 * SetData replaces the cells and restarts the routine, whose handle is kept in m_itemActionRoutine
 * so that StopAction can end it.
 */
using System.Numerics;
using MessageStruct;

namespace Game;

/// <summary>A plain list of things received, which appear one after another in rows of five.</summary>
public sealed class UiReward : UiBase
{
    private const int Columns = 5;

    [Authored] private ComItem m_preItem;
    [Authored] private SceneObject m_itemRoot;
    [Authored] private SceneObject m_btnClose;
    [Authored] private Vector2 ItemSize = new(100, 150);
    [Authored] private Vector2 ItemInterval = new(20, 20);

    private readonly List<ComItem> m_itemList = [];
    private Routine? m_itemActionRoutine;
    private Action? m_closeCall;

    public override void Init(UiConfigStruct config)
    {
        base.Init(config);
        ButtonEvent.Get(m_btnClose).OnClick(() =>
        {
            // The callback runs before the popup hides, and it stays set for later closings until
            // SetCloseCallback replaces it.
            m_closeCall?.Invoke();
            Hide();
        });
    }

    public void SetData(Reward[] rewards)
    {
        m_itemList.ForEach(static cell => cell.Object.Destroy());
        m_itemList.Clear();
        for (var i = 0; i < rewards.Length; i++)
        {
            var cell = CreateItem(i);
            cell.Object.Scale = Vector2.Zero;
            cell.SetVisible(false);
            cell.Init(rewards[i].tid);
            cell.ShowAsPieces(rewards[i].rarity, colorText: false);
            cell.SetText(rewards[i].num.ToString());
            m_itemList.Add(cell);
        }
        // The old routine still holds the destroyed cells, and PlayAction overwrites the only
        // handle to it, so it is stopped first.
        StopAction();
        PlayAction();
    }

    public void SetCloseCallback(Action? call) => m_closeCall = call;

    public void PlayAction() => m_itemActionRoutine = StartRoutine(ItemAction());

    public void StopAction()
    {
        m_itemActionRoutine?.Stop();
        m_itemActionRoutine = null;
    }

    public IEnumerator<Wait> ItemAction()
    {
        // The loop sleeps between cells, so it walks a copy; a change to m_itemList meanwhile
        // would break a live enumeration.
        foreach (var cell in m_itemList.ToArray())
        {
            cell.SetVisible(true);
            cell.Object.TweenScale(1, 0.3f);
            yield return Wait.Seconds(0.1f);
        }
    }

    public ComItem CreateItem(int index)
    {
        var cell = SceneCopy.Make(m_preItem.Object, m_itemRoot).Get<ComItem>()!;
        // With the default sizes, index 7 is row 1, column 2: the corner is (240, 170), the centre
        // (290, 245) and the offset (290, -245), since rows grow downwards.
        var (row, column) = Math.DivRem(index, Columns);
        var corner = new Vector2(column, row) * (ItemSize + ItemInterval);
        var place = corner + ItemSize / 2;
        cell.Box!.Offset = new Vector2(place.X, -place.Y);
        cell.Box.Size = ItemSize;
        return cell;
    }
}
