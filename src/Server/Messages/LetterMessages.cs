/*
 * Keeps a player's letters and the gifts in them. Deliver sends the letters whose day and stage
 * are reached, List shows them, and Change moves them from new through read to done and removed. A
 * letter without a gift skips the read state, because that state means a gift is still waiting.
 * Read finds title, body and gift by the letter's name, asking RankPrizes first and then the
 * ordinary letters.
 */
using System.Globalization;
using MessageStruct;

namespace Server;

/// <summary>The post: letters from the valley's folk, some with a gift. Each comes once, after so many days or stages.</summary>
internal static class LetterMessages
{
    private const int Claim = 1;
    private const int Open = 2;
    private const int Remove = 3;
    private const int RemoveAll = 4;
    private const int ClaimAll = 5;

    /// <summary>Says that the letter lists its gifts itself.</summary>
    private const int OwnList = 99;

    public static void AddTo(MessageTable table)
    {
        table.ForPlayers<C_To_S_1011, S_To_C_1011>((visit, _) => new() { ret = 1, email_list = List(visit) });
        table.ForPlayers<C_To_S_1012, S_To_C_1012>((visit, request) =>
        {
            Change(visit, request);
            return new() { ret = 1, email_list = List(visit) };
        });
    }

    public static List<MsgEmail> List(Visit visit) => visit.Player.Letters.List().ConvertAll(letter =>
    {
        // Texts and gifts are looked up anew each time, so letters follow the player's current
        // language; what is read from the entry itself is its id, name, state and time.
        var (title, body, gift) = Read(visit, letter);
        return new MsgEmail
        {
            id = letter.Id,
            title = title,
            body = body,
            state = letter.State,
            reward_id = gift.Length > 0 ? OwnList : 0,
            reward_item = [.. gift.Select(static item => new Reward { tid = item[0], num = item[1], rarity = item.ElementAtOrDefault(2) })],
            time = DateTimeOffset.FromUnixTimeSeconds(letter.Sent).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture),
        };
    });

    /// <summary>Sends what is due and tells a player who is there.</summary>
    public static void Deliver(Visit visit, int days, int stages)
    {
        var sent = false;
        foreach (var letter in visit.Content.Letters.Values)
        {
            // Both conditions must hold: a letter for day 3 and stage 5 waits for the later of the
            // two.
            if (days >= letter.Days && stages >= letter.Stages)
            {
                // The |= still calls Send when sent is already true, so one new letter does not
                // keep back the others. The client is told once, however many there are.
                sent |= visit.Player.Letters.Send(letter.Name, visit.Calendar.UnixSeconds);
            }
        }
        if (sent)
        {
            visit.Push(new S_To_C_2002());
        }
    }

    private static void Change(Visit visit, C_To_S_1012 request)
    {
        var letters = visit.Player.Letters.List();
        switch (request.cat)
        {
            case Claim:
                Take(visit, Find());
                break;
            case Open when Find() is { State: Letters.New } letter:
                // Opening a letter with a gift leaves it claimable; one without is done at once
                // and may be removed.
                visit.Player.Letters.Mark(letter.Id, Read(visit, letter).Gift.Length > 0 ? Letters.Read : Letters.Done);
                break;
            // Opening a letter again is no error and changes nothing.
            case Open:
                break;
            // A letter that is not done falls through to the refusal, so an unclaimed gift cannot
            // be thrown away.
            case Remove when Find() is { State: Letters.Done } letter:
                visit.Player.Letters.Mark(letter.Id, Letters.Removed);
                break;
            case RemoveAll:
                letters.FindAll(static letter => letter.State == Letters.Done)
                    .ForEach(letter => visit.Player.Letters.Mark(letter.Id, Letters.Removed));
                break;
            case ClaimAll:
                // Includes unopened letters and those without gifts, which simply become done.
                letters.FindAll(static letter => letter.State != Letters.Done).ForEach(letter => Take(visit, letter));
                break;
            default:
                throw new Refusal("not_possible");
        }

        Letters.Entry Find()
        {
            // The guards of Open and Remove call this too, so an unknown id is refused there as
            // well.
            var index = letters.FindIndex(letter => letter.Id == request.email_id);
            return index >= 0 ? letters[index] : throw new Refusal("not_possible");
        }
    }

    private static void Take(Visit visit, Letters.Entry letter)
    {
        // Done is the mark that a gift has been handed out, so this check is what keeps it from
        // being given twice.
        if (letter.State == Letters.Done)
        {
            throw new Refusal("not_possible");
        }
        visit.Give(Read(visit, letter).Gift);
        visit.Player.Letters.Mark(letter.Id, Letters.Done);
    }

    /// <summary>There is no gift in a letter that is no longer sent.</summary>
    private static (string Title, string Body, int[][] Gift) Read(Visit visit, Letters.Entry letter) =>
        RankPrizes.Read(visit, letter.Name)
        ?? (visit.Text($"letter.{letter.Name}"), visit.Text($"letter.{letter.Name}.body"), visit.Content.Letters.GetValueOrDefault(letter.Name)?.Gift ?? []);
}
