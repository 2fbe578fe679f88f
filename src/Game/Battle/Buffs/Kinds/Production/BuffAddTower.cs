namespace Game;

/// <summary>The offer of a tower: picking it puts a card for it into the player's hand. No fighter ever holds it.</summary>
public sealed class BuffAddTower(string explain, BuffTargetType targetType, float[] floats) : BuffBase(explain, targetType, floats)
{
    public override BuffEffectType EffectType => BuffEffectType.AttributeOnly;

    /// <summary>What the tower does; whoever has taken one before reads what a further card is good for.</summary>
    public override string ToString() =>
        CsvID == BuffCSVID.AddTower && GetSelectCount() == 0 && CsvConfigManager.GetConfig((int)m_towerType, 1) is { Explain_L: { Length: > 0 } deed } row
            ? FastFormatter.FastFormat(deed, row.ExplainParam ?? [])
            : base.ToString();

    public override void OnSelect()
    {
        base.OnSelect();
        EventManager.sendEvent(EventName.Buff_AddTower, (int)m_towerType + 1);
    }
}
