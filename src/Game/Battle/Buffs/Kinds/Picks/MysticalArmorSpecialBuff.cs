namespace Game;

/// <summary>
/// Strong boosts of a hero's own take the places of some that are offered: the first value is not used, the second is the chance of each
/// place in percent.
/// </summary>
public sealed class MysticalArmorSpecialBuff(string explain, BuffTargetType targetType, float[] floats)
    : ListeningBuff(explain, targetType, floats)
{
    // Having it twice would change nothing.
    private const int SendsHome = 20080;

    private static readonly (int Id, float[] Values, string TextKey)[] s_specialBuffs =
    [
        (SendsHome, [100, 5], "1a850b59-d04d-4679-8e28-30dfdd1ef982"),
        (20079, [1, 1], "30f209cd-6680-4a95-8f89-bee5fbcfda48"),
        (20023, [100], "c44a4a7d-76f0-4e78-bd8a-dab5647d979f"),
        (20028, [100], "b1ccfc51-8a8a-4833-b2a5-5194e1a1f443"),
        (20039, [1, 20, 1, -2], "6884251c-e0c0-4b53-a216-decc9d7631a5"),
        (20051, [20, 20, 3], "1c9adfbc-1fc4-45f0-befe-e6692a722038"),
        (20081, [4], "de792ae6-5c57-48e9-84fe-ad0d359fe9f2"),
        (20018, [7], "b02382ab-7873-496b-901e-da314fae9976"),
        (20082, [1, 2], "c4f56829-71ed-4f25-8aa4-672b233f1b4f"),
        (20039, [1, 30, 1, (int)ActiveItemID.MadnessPotion], "c86a7a2b-9a0e-4494-ad0a-3ab63df97f4b"),
        (20033, [15, 2], "27996758-4f22-4c2d-9c52-4c8fdf87b9c4"),
        (20039, [1, 20, 1, (int)ActiveItemID.Pickaxe], "cda86133-ee93-4789-90f1-6a8359fbc3b2"),
        (20016, [10], "5eed74b2-e944-4b4a-ae52-f598cf558e85"),
    ];

    private readonly float _chance = NormalizePercent(ValueAt(floats, 1));
    private BuffBase[] _specialBuffs = [];

    public override void OnApply()
    {
        base.OnApply();
        _specialBuffs = [.. s_specialBuffs.Select(static special => Make(special.Id, special.Values, special.TextKey)).OfType<BuffBase>()];
        foreach (var buff in _specialBuffs)
        {
            GameManager.Instance.ForceAddBuffToPool(buff);
        }
    }

    protected override void Listen(EventManager.EventHandlerList events) =>
        EventManager.addEvent<List<BuffBase>>(EventName.Game_OnGetRandomBuffs_Modifier, RandomBuffModifier, events);

    private static BuffBase? Make(int id, float[] values, string textKey)
    {
        // Changing the array of a buff would change what its copies are made from.
        var buff = BuffManager.CsvIdToBuff(id, [.. values]);
        buff?.SetExplain(LocalizedUtil.Instance.StringHelper(textKey));
        buff?.SetSourceGroup(ModifierSourceGroup.SpecialByBuffType, ModifierBucketKeyType.BoostOnSpecialHero);
        buff?.SetSourceBuffID(HeroOfferSource);
        return buff;
    }

    // Each of them once in an offer.
    private void RandomBuffModifier(List<BuffBase> buffs)
    {
        List<BuffBase> selectable = [.. _specialBuffs.Where(IsSpecialBuffSelectable).Except(buffs)];
        for (var i = 0; i < buffs.Count; i++)
        {
            if (RandomProc(_chance) && selectable.Count > 0)
            {
                buffs[i] = Chance.Rules.OneOf(selectable);
                selectable.Remove(buffs[i]);
            }
        }
    }

    private static bool IsSpecialBuffSelectable(BuffBase buff) => (int)buff.CsvID != SendsHome || buff.GetSelectCount() == 0;
}
