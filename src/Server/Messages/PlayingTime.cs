using System.Globalization;
using MessageStruct;
using Tables;

namespace Server;

/// <summary>
/// Who may play now, where the settings ask for real names: a guest for a while, whoever gave his name, and those under age so long a day
/// and at certain hours.
/// </summary>
internal static class PlayingTime
{
    private const int FirstYearOfTeenager = 16;
    private const int FirstYearOfGrownUp = 18;

    private const int TooMuchAtOnce = 2;
    private const int TooMuchInAMonth = 3;

    /// <summary>How a login ends, see <see cref="LoginRet"/>.</summary>
    public static int Verdict(Visit visit)
    {
        var (settings, player) = (visit.Content.Settings, visit.Player);
        if (settings.Closed)
        {
            return LoginRet.NotNow;
        }
        if (!settings.RealNames)
        {
            return LoginRet.Success;
        }
        switch (player.Age)
        {
            case Age.Unknown when !player.IsGuest:
                return LoginRet.RealNameNeeded;
            case Age.Unknown:
                return player.Deeds.Ever(QuestCondition.MinutePlayed) < settings.GuestMinutes ? LoginRet.Success : LoginRet.GuestTimeOver;
            case Age.GrownUp:
                return LoginRet.Success;
            default:
                return visit.Calendar.Hour < settings.ChildHours[0] || visit.Calendar.Hour >= settings.ChildHours[1] ? LoginRet.ClosedHours
                    : player.Deeds.Today(QuestCondition.MinutePlayed, visit.Calendar) < settings.ChildMinutes ? LoginRet.Success
                    : LoginRet.PlayTimeOver;
        }
    }

    /// <summary>How clients know the age; they leave grown-ups alone with notices.</summary>
    public static int StateForClient(Visit visit) => !visit.Content.Settings.RealNames ? 1 : visit.Player.Age switch
    {
        Age.Unknown => 0,
        Age.GrownUp => 1,
        var underAge => (int)underAge,
    };

    /// <summary>An identity number has the day of birth in its middle. Whoever has none there counts as grown up.</summary>
    public static Age AgeOf(string code, int today)
    {
        if (!DateOnly.TryParseExact(code.AsSpan(6, 8), "yyyyMMdd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var born))
        {
            return Age.GrownUp;
        }
        var day = DateOnly.FromDayNumber(today);
        return born.AddYears(FirstYearOfTeenager) > day ? Age.Child : born.AddYears(FirstYearOfGrownUp) > day ? Age.Teenager : Age.GrownUp;
    }

    /// <summary>Those under age cannot pay any sum.</summary>
    public static void CheckPayment(Visit visit, CsvShop row)
    {
        var settings = visit.Content.Settings;
        if (!settings.RealNames || visit.Player.Age is not (Age.Child or Age.Teenager))
        {
            return;
        }
        var limits = settings.ChildPayments[visit.Player.Age - Age.Child];
        var paid = visit.Player.Payments.Since(visit.Calendar.ThisMonth).Sum(shop => visit.Tables.Find<CsvShop>(shop)?.CNYPrice ?? 0);
        if (row.CNYPrice > limits[0] || paid + row.CNYPrice > limits[1])
        {
            throw new Refusal("too_young", row.CNYPrice > limits[0] ? TooMuchAtOnce : TooMuchInAMonth);
        }
    }
}
