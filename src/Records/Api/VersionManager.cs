namespace Quillmoor.Records;

/// <summary>
/// The version of the game that all who play together need. The title shows it, clients and servers tell each other theirs, and whoever has
/// the older one is asked to update.
/// </summary>
public static class VersionManager
{
    /// <summary>
    /// Increase it when clients and servers of different ages no longer understand each other's calls or messages, or when a client would
    /// miss a text: servers send their own texts.
    /// </summary>
    public const int Protocol = 5;

    private const int ProtocolStep = 10000;

    public static int SVN_REVISION => (Protocol * ProtocolStep) + ReplayVersion.m_ReplayVersion;
}
