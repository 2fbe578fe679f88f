using Tables;

namespace Server;

/// <summary>What comes back to a player by itself: stamina and sweep tickets one by one, tickets for gold and experience stages each day.</summary>
internal sealed class Recovery(Sql sql, int userId, Purse purse, TableStore tables, Calendar calendar)
{
    private readonly Dictionary<int, long> _next = sql.Rows(
        "SELECT tid, next_at FROM recovery WHERE user_id = ?1",
        row => KeyValuePair.Create(row.GetInt32(0), row.GetInt64(1)),
        userId).ToDictionary();

    /// <summary>When the next comes, as clients count it; 0 while all are there. So is the next one.</summary>
    public long StaminaAt => calendar.ForClients(_next.GetValueOrDefault(ItemIds.Stamina));

    public long SweepPointAt => calendar.ForClients(_next.GetValueOrDefault(ItemIds.SweepPoint));

    /// <summary>Unix seconds at which the next of anything comes.</summary>
    public long NextAt => _next.Values.DefaultIfEmpty(long.MaxValue).Min();

    /// <summary>Gives what is due, and begins to wait for what is missing.</summary>
    public void Update()
    {
        Refill(ItemIds.Stamina, tables.Setting(GameFuncId.MostStamina), tables.Setting(GameFuncId.StaminaSeconds));
        Refill(ItemIds.SweepPoint, tables.Setting(GameFuncId.MostSweepPoints), tables.Setting(GameFuncId.SweepPointSeconds));
        FillUp(ItemIds.GoldTicket, Stages.Gold);
        FillUp(ItemIds.ExpTicket, Stages.Experience);
    }

    private void Refill(int tid, int most, int seconds)
    {
        var missing = most - purse.Count(tid);
        if (missing <= 0)
        {
            Forget(tid);
            return;
        }
        var now = calendar.UnixSeconds;
        // A clock that was set back must not keep anybody waiting for longer than one takes.
        if (!_next.TryGetValue(tid, out var next) || next > now + seconds)
        {
            Await(tid, now + seconds);
        }
        else if (next <= now)
        {
            var back = Math.Min(missing, 1 + ((now - next) / seconds));
            purse.Add(tid, back);
            if (back == missing)
            {
                Forget(tid);
            }
            else
            {
                Await(tid, next + (back * seconds));
            }
        }
    }

    private void FillUp(int tid, int stage)
    {
        if (tables.Find<CsvGameStage>(stage) is not { Limit: > 0 } row)
        {
            return;
        }
        var next = _next.GetValueOrDefault(tid);
        if (next <= calendar.UnixSeconds)
        {
            purse.Add(tid, Math.Max(0, row.Limit - purse.Count(tid)));
        }
        if (next != calendar.NextDayAt)
        {
            Await(tid, calendar.NextDayAt);
        }
    }

    private void Await(int tid, long next)
    {
        _next[tid] = next;
        sql.Run("INSERT OR REPLACE INTO recovery (user_id, tid, next_at) VALUES (?1, ?2, ?3)", userId, tid, next);
    }

    private void Forget(int tid)
    {
        if (_next.Remove(tid))
        {
            sql.Run("DELETE FROM recovery WHERE user_id = ?1 AND tid = ?2", userId, tid);
        }
    }
}
