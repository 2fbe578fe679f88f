namespace Game;

/// <summary>A boost in a list: whose it is and what it does.</summary>
public sealed class BuffRow : Component
{
    [Authored] private Image m_icon;
    [Authored] private SceneObject m_towerRoot;
    [Authored] private Label m_explain;

    /// <summary>How often it was picked, where that matters.</summary>
    [Authored] private Label? m_count;

    private TowerPicture m_tower;

    public void SetBuff(BuffBase buff, int count = 0)
    {
        m_explain.Text = buff.ToString();
        m_tower.Show(buff.GetTowerType());
        m_icon.Sprite = buff.GetTowerType() == TowerType.Empty ? buff.GetIcon() : null;
        m_icon.Object.SetActive(m_icon.Sprite != null);
        if (m_count != null)
        {
            m_count.Text = $"+{count}";
        }
    }

    protected override void Created() => m_tower = new TowerPicture(m_towerRoot);
}
