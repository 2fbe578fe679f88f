using System.Numerics;

namespace Game;

/// <summary>What the hens of the yard have earned the player so far. It hops with each egg.</summary>
public sealed class YardEarnings : Component
{
    private const float PointsOfBonus = 100;

    [Authored] private Label m_count;

    private int m_points;

    protected override void Enabled()
    {
        m_points = 0;
        m_count.Text = "0";
    }

    protected override void Update()
    {
        var data = GameData.Instance;
        if (data.RewardStageBaseScore != m_points)
        {
            m_points = data.RewardStageBaseScore;
            var bonus = CsvConfigManager.GetConfig<CsvGameStageReward>(data.CurGameStage)?.KillGoldBonus ?? 0;
            m_count.Text = $"{(int)(m_points / PointsOfBonus * bonus)}";
            World.Tweens.Kill(Object);
            Object.Scale = Vector2.One;
            Object.PunchScale(new Vector2(0.2f), 0.4f);
        }
    }
}
