namespace Game;

/// <summary>What the cards of the special stages share: their words, and the gate that opens at a player level.</summary>
public abstract class ComStageCard : Component, ILocalizedScript
{
    private const string LevelNeededKey = "98136787-7d90-4829-a4e8-a479e7c75c3f";

    private static readonly Dictionary<int, string> m_contentKeys = new()
    {
        [GameData.GoldStageID] = "5bd2d7a1-6a0e-4c57-9c6e-3f6f4b1c8e20",
        [GameData.ExpStageID] = "88112241-fc63-46e3-9174-19035f4a8c1e",
        [GameData.ChallengeStageID] = "17502013-8430-436b-9b3e-1938e0705594",
    };

    [Authored] protected Label m_title;
    [Authored] protected Label m_energyCount;
    [Authored] private Label m_content;

    /// <summary>Holds a sign for each thing that an entry may take.</summary>
    [Authored] private SceneObject m_stageIcon;

    [Authored] private SceneObject m_btnEnterGame;

    /// <summary>The button's faces: locked, open.</summary>
    [Authored] private List<SceneObject> m_btnEnterGameState = [];

    [Authored] private Label m_lockedText;

    /// <summary>Gets stage and difficulty.</summary>
    public Action<int, int, StageEnterState> EnterGame { get; set; }

    public Action<int> PassGame { get; set; }

    protected int m_curStageId { get; private set; }

    protected bool IsOpen => UserManager.Current is { } user && user.GetLevel() >= LevelLimit;

    private int LevelLimit => UiStageSelect.StageEnterLevelLimit[m_curStageId];

    private string LevelNeededText => LocalizedUtil.Instance.StringHelper(LevelNeededKey, LevelLimit.ToString());

    public virtual void Init(int stageId)
    {
        m_curStageId = stageId;
        var signs = m_stageIcon.Children;
        for (var i = 0; i < signs.Count; i++)
        {
            signs[i].SetActive(i == UiStageSelect.CardIconIndex[stageId]);
        }
        var enter = ButtonEvent.Get(m_btnEnterGame);
        enter.SetClickSound("btnEnterGame");
        enter.OnClick(() =>
        {
            if (IsOpen)
            {
                OnClickEnterGame();
            }
            else
            {
                UiToast.ShowContent(LevelNeededText);
            }
        });
    }

    /// <summary>Fills the card from what the player has reached.</summary>
    public virtual void SetData()
    {
        UpdateLocalizedContent();
        UpdateData();
    }

    /// <summary>What the player owns has changed.</summary>
    public virtual void UpdateData()
    {
        for (var state = 0; state < m_btnEnterGameState.Count; state++)
        {
            m_btnEnterGameState[state].SetActive(state == (IsOpen ? 1 : 0));
        }
    }

    public void OnLanguageChanged(LanguageType type)
    {
        // The template of the cards hears it too.
        if (m_curStageId != 0)
        {
            UpdateLocalizedContent();
        }
    }

    protected virtual void UpdateLocalizedContent()
    {
        m_content.Text = LocalizedUtil.Instance.StringHelper(m_contentKeys[m_curStageId]);
        m_lockedText.Text = LevelNeededText;
    }

    protected abstract void OnClickEnterGame();
}
