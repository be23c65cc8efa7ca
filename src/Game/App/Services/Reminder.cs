using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Schedules reminders for the player, if the platform supports them.</summary>
public static class Reminder
{
    public static INotificationService Service { get; set; } = new NoNotificationService();

    /// <param name="label">The key of the message; that of its title has the suffix "_Title".</param>
    public static void Schedule(TimeSpan after, string label, int badge = 0) =>
        Service.Schedule(after, M_MESSAGE_MULTI_DICT.GetText(label + "_Title"), M_MESSAGE_MULTI_DICT.GetText(label), badge);
}
