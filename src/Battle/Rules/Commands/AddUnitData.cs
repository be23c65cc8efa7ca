using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>A unit that comes onto the field, or a card with all its units, and how.</summary>
public sealed record AddUnitData(UNIT_INFO _unitInfo, Vec2 _pos)
{
    /// <summary>Ticks to wait.</summary>
    public int m_Count;

    /// <summary>Comes out of a warp, and shows it.</summary>
    public bool _warp_flag;

    /// <summary>Says something as it comes.</summary>
    public bool _se_flag;

    /// <summary>The share of its hit points that it has left.</summary>
    public float _hp_per = 1;

    public int _hop_count;
    public bool _tap_exec_flag = true;
    public EXT_CREATE_INFO _ext_create_info;
}
