namespace Quillmoor.Server;

/// <summary>What nobody may do without end.</summary>
public enum eLimited
{
    /// <summary>Asking one player for friendship, again and again.</summary>
    APPLICATION
}
