/*
 * Turns the numbers of rarities, item types and weapon types into words of the current language.
 * Each public method hands its own dictionary to NameIn, which finds the text key for the number
 * and lets StringHelper look that key up in the script texts. The dictionaries hold keys, not
 * words, so they outlast a change of language, and a name must be asked for again after one. The
 * texts have to be loaded first, or StringHelper answers with the key.
 */
namespace Game;

// The names of rarities and kinds of things.
public sealed partial class LocalizedUtil
{
    private static readonly Dictionary<int, string> m_rarityKeys = new()
    {
        [1] = "cb048aed-4928-44f4-b3a9-06a904468492",
        [2] = "217d3e9d-0725-480f-a4d9-cdaf5b789ab7",
        [3] = "1adc2b7e-3fcb-4889-80df-6111e8de12d6",
        [4] = "bdb7537c-2981-4f53-8c2c-96d5fad283ec",
        [5] = "c9977846-6c7f-4a19-8368-1018a6e206d9",
        [6] = "5d9141b6-836a-453c-9ba9-71257496f20b",
        [7] = "8354178c-ea0f-4b6b-bf33-a0c851477cf1",
        [8] = "44f9a735-607d-47b3-b8ca-7af845af789f",
    };

    /// <summary>
    /// Uses numbers that m_rarityKeys has too, but with other keys, so rarity 1 reads differently
    /// depending on which method is asked.
    /// </summary>
    private static readonly Dictionary<int, string> m_heroRarityKeys = new()
    {
        [1] = "28961408-52f4-48ad-a037-eabfaee68bb9",
        [2] = "844f706f-59c3-490a-9780-bee933e26072",
        [3] = "59a16c38-0dfe-44ac-8a7f-425cf4f52dc7",
    };

    // 8, perks, have no item type of their own.
    private static readonly Dictionary<int, string> m_itemTypeKeys = new()
    {
        [(int)ItemType.Currency] = "2e8fa451-7fea-4981-bac1-10f208b3e12f",
        [(int)ItemType.PrimaryWeapon] = "6ab51a91-c8fd-4b90-84aa-742b2f66f522",
        [(int)ItemType.SecondaryWeapon] = "7361384d-8083-4a1c-b094-c762e6713e46",
        [(int)ItemType.Helmet] = "11333164-6f9a-4f81-b0e7-710acb0eca0c",
        [(int)ItemType.Special] = "f03422b3-981a-45ed-8663-ba4133e4622e",
        [(int)ItemType.Tower] = "ec7cd2cb-f90f-4b11-923c-ad65e3895aa3",
        [(int)ItemKind.Hero] = "ac182a9f-2892-4f46-9202-f95f1e13c034",
        [8] = "0a1bf62b-044a-4093-8998-3388d2bb60e9",
        [(int)ItemType.Fuel] = "5f4366f7-2e35-448d-8423-694eac54ed67",
        [(int)ItemType.Statue] = "5e0c5c3a-4bd6-4c03-b038-a196bc1edbc8",
    };

    /// <summary>
    /// None has a key as well, so a thing without a weapon type gets a proper word instead of the
    /// error mark.
    /// </summary>
    private static readonly Dictionary<int, string> m_weaponTypeKeys = new()
    {
        [(int)WeaponType.None] = CommonTextKeys.None,
        [(int)WeaponType.Sword] = "9689912d-cdef-4a38-ab16-0be67820a416",
        [(int)WeaponType.Axe] = "8bbfe91b-78c8-457f-b975-1fc7ced0a1b3",
        [(int)WeaponType.Staff] = "dfde1762-2a61-4333-a80f-f6ca235ec274",
        [(int)WeaponType.Cannon] = "7b4f545c-745b-4a90-8816-7e4d34414862",
        [(int)WeaponType.Bow] = "885977ac-1a61-4974-bbaf-59d5dd55c9f5",
        [(int)WeaponType.Spear] = "29263dbe-0d4a-49ae-a8da-704b5b5a5b3c",
        [(int)WeaponType.Boomerang] = "f04547be-be6d-44c9-8167-3befdb6617c8",
        [(int)WeaponType.Pillar] = "5d964fe5-7da2-4d44-b9bd-f788373187cf",
        [(int)WeaponType.Claw] = "f0b2f279-ea51-4a8a-8d08-d60032b34926",
    };

    public string GetRarityText(int rarity) => NameIn(m_rarityKeys, rarity);

    /// <summary>Towers and heroes have three rarities with names of their own.</summary>
    public string GetHeroRarityText(int rarity) => NameIn(m_heroRarityKeys, rarity);

    /// <summary>
    /// Takes a plain number because its dictionary mixes ItemType values with ItemKind.Hero and a
    /// bare 8.
    /// </summary>
    public string GetItemTypeText(int type) => NameIn(m_itemTypeKeys, type);

    public string GetWeaponTypeText(int weaponType) => NameIn(m_weaponTypeKeys, weaponType);

    /// <summary>
    /// The two misses look different: a number without an entry, such as rarity 9, gives the error
    /// mark and logs nothing here, while a key without a text comes back as the key, with a
    /// warning.
    /// </summary>
    private string NameIn(Dictionary<int, string> keys, int value) => keys.TryGetValue(value, out var key) ? StringHelper(key) : "*ERROR*";
}
