namespace Quillmoor.Game;

/// <summary>The build's version; the server compares the revision with the newest it knows.</summary>
public static class VersionManager
{
    public const int SVN_REVISION = 20018;
}
