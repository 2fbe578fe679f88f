/*
 * Serves two leaves of the badge tree, normal and continuous attendance, and tells them apart by
 * the type of the node it is given.
 */
namespace Game;

/// <summary>Counts the days whose gift waits. An extra names one day by its place in the list.</summary>
internal sealed class AttendanceRedPointChecker : IRedPointChecker
{
    private const int Waiting = 1;

    public int GetRedPointCount(RedPointNode node, object[]? param)
    {
        if (node.m_type is not (RedPointType.Attendance_Attend_Item or RedPointType.Attendance_ContinueAttend_Item))
        {
            ZyLog.LogWarning(LogModule.Sys, $"[AttendanceRedPointChecker]:无法处理{node.m_type}类型红点的检查请求");
            return 0;
        }
        var user = UserManager.Current;
        // Without a user or a list there are no days, so the count is 0.
        var days = (node.m_type == RedPointType.Attendance_Attend_Item ? user?.NormalAttendance : user?.ContinuousAttendance) ?? [];
        // The place counts from 0, and one outside the list gives 0. Without an int in front, the
        // whole list is counted.
        if (param is [int index, ..])
        {
            return index >= 0 && index < days.Count && days[index].is_receive == Waiting ? 1 : 0;
        }
        return days.Count(static day => day.is_receive == Waiting);
    }
}
