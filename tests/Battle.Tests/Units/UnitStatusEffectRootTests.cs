/*
 * Checks that UnitStatusEffectRoot shows one bubble below itself while the unit of the tower above
 * it has a shield, from the first frame in which that unit is known.
 */
using Game;
using Game.Tests;

namespace Battle.Tests;

[Collection(StaticServices.Name)]
public sealed class UnitStatusEffectRootTests
{
    [Fact]
    public void A_fighter_has_a_bubble_as_long_as_he_has_a_shield()
    {
        StaticServices.Reset();
        AssetBundleManager.Instance.GetLocalBundle(AssetBundleName.Battle)
            .SetAsset(new Template("R_Shield", new SceneObject("bubble", null, active: false)));
        var unit = TestUnit.Tower();
        unit.AddShield(null, BigNumber.FromDouble(10), 0, false);
        SceneObject tower = new("tower");
        SceneObject root = new("effects", tower);
        root.Add<UnitStatusEffectRoot>();
        Assert.Empty(root.Children);

        // The tower gets its numbers after its object has come.
        tower.Add<TowerBase>().m_unit = unit;
        // The root finds the unit only in a frame, and must then notice the shield it already had.
        World.Current.Frame(null);
        var bubble = Assert.Single(root.Children);
        Assert.Equal(("R_Shield", true), (bubble.Name, bubble.IsActive));

        unit.AddShield(null, BigNumber.FromDouble(10), 1, false);
        // Takes the lasting shield; the second, with one second to go, keeps the bubble up.
        unit.RemoveShield(unit.Shields[0]);
        Assert.True(bubble.IsActive);
        unit.Update(1);
        Assert.False(bubble.IsActive);

        tower.SetActive(false);
        // A shield gained while the tower is switched off must not light the bubble.
        unit.AddShield(null, BigNumber.FromDouble(10), 0, false);
        Assert.False(bubble.ActiveSelf);
    }
}
