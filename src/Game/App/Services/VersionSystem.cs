using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The version shown to players.</summary>
public static class VersionSystem
{
    public static string GetVersion() => typeof(VersionSystem).Assembly.GetName().Version!.ToString(3);

    public static string GetBuildVersion() => VersionManager.Text(VersionManager.Sum);
}
