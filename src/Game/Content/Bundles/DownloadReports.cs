namespace Quillmoor.Game;

/// <summary>Whom a download tells how it goes and how it ended.</summary>
/// <param name="Progress">0 to 1.</param>
public sealed record DownloadReports(Action<string> Success, Action<string> Failed, Action<string> Text, Action<float> Progress);
