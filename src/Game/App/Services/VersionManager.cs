using System.Globalization;

namespace Quillmoor.Game;

/// <summary>Which build this is; the server compares the revision with the newest it knows.</summary>
public static class VersionManager
{
    public const int SVN_REVISION = 20018;
}

public static class VersionSystem
{
    public static string GetVersion() => typeof(VersionSystem).Assembly.GetName().Version.ToString(3);

    public static string GetBuildVersion() => VersionManager.SVN_REVISION.ToString(CultureInfo.InvariantCulture);
}
