using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Reminds players of what will wait for them, as far as the platform can.</summary>
public static class Reminder
{
    public static INotificationService Service { get; set; } = new NoNotificationService();

    /// <param name="label">Of the message; its title's label ends in "_Title".</param>
    public static void Schedule(TimeSpan after, string label, int badge = 0) =>
        Service.Schedule(after, M_MESSAGE_MULTI_DICT.GetText(label + "_Title"), M_MESSAGE_MULTI_DICT.GetText(label), badge);
}
