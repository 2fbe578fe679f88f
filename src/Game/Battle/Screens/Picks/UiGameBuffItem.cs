using System.Numerics;

namespace Game;

/// <summary>A card that offers a boost or a new tower. Its owner says what a press means; without one it only flashes.</summary>
public sealed class UiGameBuffItem : Component
{
    private const float kFlashInDuration = 0.2f;
    private const float kFlashOutDuration = 0.3f;
    private const float kFlashPeakAlpha = 1;

    private const int HeroIconSize = 130;
    private const int IconSize = 100;

    [Authored] private Image m_icon;
    [Authored] private SceneObject m_normalStyle;
    [Authored] private SceneObject m_addTowerStyle;

    // One for each face.
    [Authored] private Label m_explain1;
    [Authored] private Label m_explain2;

    /// <summary>What kind of tower it is.</summary>
    [Authored] private Label m_towerTag;

    [Authored] private Label m_title;
    [Authored] private Label m_count;
    [Authored] private Image m_whiteFlash;
    [Authored] private SceneObject m_towerRoot;
    [Authored] private float m_delayTime = 0.05f;

    private TowerPicture m_tower;
    private ButtonEvent m_clickButton;
    private UiFlashMask m_flashMask;
    private Tween? m_report;

    /// <summary>Comes when an accepted press has flashed.</summary>
    public Action? m_clickEndCallback { get; set; }

    /// <summary>Says whether a press is accepted.</summary>
    public Func<bool>? m_clickStartCallback { get; set; }

    /// <param name="asTower">Shows the tower that the buff is for, also if it has a sign of its own.</param>
    public void SetBuff(BuffBase buff, bool asTower)
    {
        var icon = asTower && buff.GetTowerType() != TowerType.Empty ? null : buff.GetIcon();
        m_explain1.Text = m_explain2.Text = buff.ToString();
        m_title.Text = buff.GetTitle();
        m_count.Text = $"<color=#F1BE64>{buff.GetSelectCount()}</color>";
        m_normalStyle.SetActive(buff.CsvID != BuffCSVID.AddTower);
        m_addTowerStyle.SetActive(buff.CsvID == BuffCSVID.AddTower);
        SetTower(icon == null ? buff.GetTowerType() : TowerType.Empty);
        SetIcon(icon, buff.TargetType == BuffTargetType.Role ? HeroIconSize : IconSize);
    }

    /// <summary>Forgets a press that has not been reported yet.</summary>
    public void ResetDisplay()
    {
        m_flashMask.Stop();
        m_report?.Kill();
        m_clickButton.FixScale();
    }

    protected override void Created()
    {
        m_tower = new TowerPicture(m_towerRoot);
        m_flashMask = UiFlashMask.Bind(m_whiteFlash)!.SetDuration(kFlashInDuration, kFlashOutDuration, kFlashPeakAlpha);
        m_clickButton = ButtonEvent.Get(Object);
        m_clickButton.OnClick(Press);
        m_clickButton.SetClickSound("battle_buff_click");
    }

    private void Press()
    {
        if (m_flashMask.IsPlaying || m_clickStartCallback?.Invoke() == false)
        {
            return;
        }
        m_flashMask.Play(() => m_report = World.Tweens.Call(m_delayTime, () => m_clickEndCallback?.Invoke()));
    }

    private void SetTower(TowerType type)
    {
        m_tower.Show(type);
        if (type != TowerType.Empty)
        {
            m_towerTag.Text = CsvConfigManager.GetConfig((int)type, 1)?.TagExplain_L ?? "";
        }
    }

    private void SetIcon(Sprite? icon, int size)
    {
        m_icon.Sprite = icon;
        m_icon.Object.SetActive(icon != null);
        m_icon.Box!.Size = new Vector2(size);
    }
}
