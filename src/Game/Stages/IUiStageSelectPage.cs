namespace Game;

/// <summary>One family of stages in <see cref="UiStageSelect"/>. It shows them and takes the player's choice; what follows is the screen's.</summary>
public interface IUiStageSelectPage
{
    void Init();

    void Show();

    void Hide();

    void SetData();

    /// <summary>What the player owns has changed.</summary>
    void UpdatePageData();

    /// <param name="callback">Gets stage and difficulty.</param>
    void SetEnterGameCall(Action<int, int, StageEnterState> callback);

    /// <param name="callback">Gets the stage to sweep.</param>
    void SetPassGameCall(Action<int> callback);
}
