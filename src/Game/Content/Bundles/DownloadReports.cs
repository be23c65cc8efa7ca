namespace Quillmoor.Game;

/// <summary>Callbacks for the progress and the result of a download.</summary>
/// <param name="Progress">0 to 1.</param>
public sealed record DownloadReports(Action<string> Success, Action<string> Failed, Action<string> Text, Action<float> Progress);
