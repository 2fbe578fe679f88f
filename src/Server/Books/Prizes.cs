using Tables;

namespace Server;

/// <summary>Where one player stood in the rankings when a week began.</summary>
internal sealed class Prizes(Sql sql, int userId)
{
    public readonly record struct Place(RankType List, int Number);

    /// <summary>True for whoever comes first in a week: with him the rankings have to be counted for all.</summary>
    public bool BeginWeek(int week) => sql.Run("UPDATE time SET counted_week = ?1 WHERE counted_week < ?1", week) > 0;

    public void Enter(int week, Place place) =>
        sql.Run("INSERT INTO prize (week, list, place, user_id) VALUES (?1, ?2, ?3, ?4)", week, (int)place.List, place.Number, userId);

    public List<Place> Of(int week) => sql.Rows(
        "SELECT list, place FROM prize WHERE week = ?1 AND user_id = ?2 ORDER BY list",
        row => new Place((RankType)row.GetInt32(0), row.GetInt32(1)),
        week,
        userId);
}
