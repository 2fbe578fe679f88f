/*
 * Makes one card for each stage ID by copying a template, then hands every later call on to all
 * the cards. Init has to come first, because data and callbacks given before it reach no card.
 */
namespace Game;

/// <summary>A page with one card for each of its stages.</summary>
public abstract class StageCardPage(params int[] stageIDs) : Component, IUiStageSelectPage
{
    [Authored] private SceneObject m_card;
    [Authored] private SceneObject m_cardRoot;

    private readonly List<ComStageCard> m_cards = [];

    public void Init()
    {
        foreach (var stage in stageIDs)
        {
            var card = SceneCopy.Make(m_card, m_cardRoot, active: true).Get<ComStageCard>()!;
            card.Init(stage);
            // Cards are only ever added, so a second Init would put a second set beside the first.
            m_cards.Add(card);
        }
    }

    public void Show() => Object.SetActive(true);

    public void Hide() => Object.SetActive(false);

    public void SetData() => m_cards.ForEach(static card => card.SetData());

    public void UpdatePageData() => m_cards.ForEach(static card => card.UpdateData());

    public void SetEnterGameCall(Action<int, int, StageEnterState> callback) => m_cards.ForEach(card => card.EnterGame = callback);

    public void SetPassGameCall(Action<int> callback) => m_cards.ForEach(card => card.PassGame = callback);
}
