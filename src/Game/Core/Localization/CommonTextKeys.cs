/*
 * Holds compile-time string constants in GUID form, which serve as keys for shared texts and are
 * not the wording itself.
 */
namespace Game;

/// <summary>Texts that several classes show. What only one class says stands at its top.</summary>
public static class CommonTextKeys
{
    /// <summary>
    /// The compiler copies a const into each assembly that uses it, so after changing a value those
    /// assemblies must be rebuilt or they keep asking for the old key.
    /// </summary>
    public const string Confirm = "74b41586-12b5-49fd-96b5-fa8458c852a9";
    public const string Cancel = "16767e82-ba4a-42c9-b0c9-88e0c2ebdce8";
    public const string GeneralError = "22b42771-90b5-4acb-9b68-9629545d24f5";
    public const string TryAgain = "c0a5f4de-6a43-4a0c-9b61-2f7d1e8a93b4";
    public const string QuitGame = "551dc1bd-1a51-4cb5-ad92-c7785c7506cd";
    public const string StageRefused = "2a821281-6139-4b1a-93c1-921767d9ecd1";
    public const string PlayTimeOver = "c75436a3-7bbc-4980-a4fa-95f525eef1de";
    public const string CannotBeUsed = "6b0d0849-0a35-4bec-8806-f300a153f38a";
    public const string Equip = "32570645-1b62-4639-bc5d-42a9d4341b7b";
    public const string NotOwned = "12bf03d5-97dc-4d08-b8af-cab038541842";
    public const string UpgradeFailed = "b6f0625e-4802-4153-9682-77740f64af5d";
    public const string NoCustomerService = "5cb564eb-860c-47f4-9a31-826117e841d7";
    public const string HighestLevel = "3a896b66-734b-4d7b-9767-7896f20ecb3c";
    public const string Bought = "eb671faa-1ae6-4d43-9dd6-d9a0a5d34b98";
    /// <summary>
    /// Failure, cancellation and a pending payment have separate keys, so a caller has to tell
    /// these outcomes apart before it picks one.
    /// </summary>
    public const string PaymentFailed = "315fc0de-b829-4763-bcea-6d754561d072";
    public const string ClaimFailed = "dd1c17a4-7bf9-430a-8c8c-065847a0393f";
    public const string GuestTimeOver = "2b44b765-d870-4bfe-8dc3-e3061a71aa40";
    public const string ItemLevel = "29d0fa9d-ce31-4b4e-b2f3-e23bb873e766";
    public const string StageNumber = "361277b0-f150-460e-a99e-538132defb06";
    public const string NotEnough = "d3bfcb1a-9094-469e-bf4a-57aa007830c1";
    public const string CardWon = "7b0f7c8b-8964-4abe-97b2-bd0c13ceebc3";
    public const string ConnectionLost = "798ab482-9c77-4f1a-bee7-272d9b7f175c";
    public const string TimesLeft = "817812f0-f84b-402c-a12d-d85e375cf7af";
    /// <summary>
    /// This key differs from those of ItemLevel and HighestLevel, so they can't be swapped for one
    /// another without changing which text is looked up.
    /// </summary>
    public const string Level = "0539a28c-b59c-49e0-ba08-ada6c4bbbba6";
    /// <summary>
    /// An ordinary key like its neighbours, neither null nor empty, so a test for a missing string
    /// doesn't catch it.
    /// </summary>
    public const string None = "d8f70aec-238b-40ac-82e1-320abf567f2c";
    public const string GoThere = "ad2ae680-ffbe-4454-94e1-926a0aad9749";
    public const string SoldOut = "405e0a88-62eb-4d80-b18d-f2cc4092d241";
    public const string PaymentCancelled = "67f26d8c-9e1e-4faf-8b29-14c93b0ea175";
    public const string PaymentPending = "5b0d3b52-0f0e-4f0f-9a53-7a4f6de1c9b2";
}
