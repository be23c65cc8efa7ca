using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A group of the unit list, with its heading.</summary>
public sealed class DISP_UNIT(int type, Node? delimiter)
{
    public const int Owned = -1;
    public const int Obtainable = 1;
    public const int ComingSoon = 99;

    public int m_Type { get; } = type;

    public List<UNIT_INFO> m_List { get; } = [];

    /// <summary>The heading; null for the player's own units.</summary>
    public Node? m_Delimiter { get; } = delimiter;
}
