namespace Game;

/// <summary>Texts that several classes show. What only one class says stands at its top.</summary>
internal static class CommonTextKeys
{
    public const string Confirm = "74b41586-12b5-49fd-96b5-fa8458c852a9";
    public const string Cancel = "16767e82-ba4a-42c9-b0c9-88e0c2ebdce8";
    public const string GeneralError = "22b42771-90b5-4acb-9b68-9629545d24f5";
    public const string QuitGame = "551dc1bd-1a51-4cb5-ad92-c7785c7506cd";
    public const string StageRefused = "2a821281-6139-4b1a-93c1-921767d9ecd1";
    public const string PlayTimeOver = "c75436a3-7bbc-4980-a4fa-95f525eef1de";
    public const string CannotBeUsed = "6b0d0849-0a35-4bec-8806-f300a153f38a";
    public const string Equip = "32570645-1b62-4639-bc5d-42a9d4341b7b";
    public const string NotOwned = "12bf03d5-97dc-4d08-b8af-cab038541842";
    public const string UpgradeFailed = "b6f0625e-4802-4153-9682-77740f64af5d";
    public const string NoCustomerService = "5cb564eb-860c-47f4-9a31-826117e841d7";
    public const string HighestLevel = "3a896b66-734b-4d7b-9767-7896f20ecb3c";
}
