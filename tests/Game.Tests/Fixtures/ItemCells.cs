/*
 * Supplies the markup of an item cell, a popup that contains it, and the sprites they can show.
 * Cell is only a fragment: its references start at "#cell", so the object must keep that name in
 * whatever template takes it in. Info is a complete template that embeds Cell and points to it in
 * the same way. AddPictures is independent of both and fills the common bundle with sprites under
 * generated names.
 */
using System.Numerics;

namespace Game.Tests;

/// <summary>The cell that shows items, with everything it can have, and the pictures that it asks for.</summary>
internal static class ItemCells
{
    /// <summary>To be put into a template. Its parts have short names; "n" carries the count.</summary>
    public const string Cell = """
        <Object name="cell" size="100 100">
          <ComItem itemRoot="#cell/item" itemIcon="#cell/item/icon" itemRarityType="#cell/item/frame" heroFragmentRarity="#cell/item/pieces"
            itemText="#cell/item/text" itemNum="#cell/item/n" itemLock="#cell/item/lock" itemUseFlag="#cell/item/used"
            itemTopText="#cell/item/top" itemCenterText="#cell/item/centre" itemBottomText="#cell/item/bottom"
            towerRoot="#cell/tower" towerIcon="#cell/tower/icon" towerRarity="#cell/tower/frame" towerFragmentRarity="#cell/tower/pieces"
            towerText="#cell/tower/text" towerNum="#cell/tower/n" towerLock="#cell/tower/lock" towerUseFlag="#cell/tower/used"
            towerTopText="#cell/tower/top" towerCenterText="#cell/tower/centre" towerBottomText="#cell/tower/bottom" towerProgress="#cell/progress"/>
          <Button/>
          <Object name="item">
            <Object name="frame"><Image/></Object><Object name="icon"><Image/></Object><Object name="pieces"><Image/></Object>
            <Object name="text"><Label/></Object><Object name="n"><Label/></Object><Object name="lock"/><Object name="used"/>
            <Object name="top"><Label/></Object><Object name="centre"><Label/></Object><Object name="bottom"><Label/></Object>
          </Object>
          <Object name="tower">
            <Object name="frame"><Image/></Object><Object name="icon"/><Object name="pieces"><Image/></Object>
            <Object name="text"><Label/></Object><Object name="n"><Label/></Object><Object name="lock"/><Object name="used"/>
            <Object name="top"><Label/></Object><Object name="centre"><Label/></Object><Object name="bottom"><Label/></Object>
          </Object>
          <Object name="progress"><Object name="value"><Image/></Object><Object name="text"><Label/></Object></Object>
          <Object name="badge"><UiRedPoint/></Object>
        </Object>
        """;

    /// <summary>A popup for what a tap on a cell opens.</summary>
    public const string Info = $"""
        <Object>
          <UiItemInfo mask="#mask" closeBtn="#close" type="#type" name="#name" description="#description" itemcount="#count" comitem="#cell"/>
          <Object name="mask" rect="0 0 10 10"/><Object name="close" rect="0 0 10 10"/><Object name="type"><Label/></Object>
          <Object name="name"><Label/></Object><Object name="description"><Label/></Object><Object name="count"><Label/></Object>{Cell}
        </Object>
        """;

    /// <summary>Puts pictures under the names of all frames, marks and the given items.</summary>
    public static void AddPictures(params ReadOnlySpan<int> items)
    {
        var bundle = AssetBundleManager.Instance.GetLocalBundle(AssetBundleName.Common);
        // Both ends count, so nine rarities get a frame and a fragment mark each, from rarity_0 to
        // rarity_8. A higher rarity has no picture here.
        for (var rarity = 0; rarity <= 8; rarity++)
        {
            Add($"rarity_{rarity}");
            Add($"tower_fragment_rarity_{rarity}");
        }
        // AddPictures(1021) adds item_1021 to the frames and marks; without arguments this loop
        // does nothing and only those are added.
        foreach (var item in items)
        {
            Add($"item_{item}");
        }

        // The sprites differ in nothing but their names, so a test can tell them apart only by
        // name. The four bytes are the single pixel of a 1 by 1 texture, while the sprite itself
        // claims a size of 40 by 40.
        void Add(string name) =>
            bundle.SetAsset(new Sprite { Name = name, Texture = new Texture("t", 1, 1, new byte[4]), Uv = default, Size = new Vector2(40) });
    }
}
