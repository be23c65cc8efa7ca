using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>An order to put a unit, or a card with all its units, onto the field.</summary>
public sealed record AddUnitData(UNIT_INFO _unitInfo, Vec2 _pos)
{
    /// <summary>Ticks to wait.</summary>
    public int m_Count;

    /// <summary>Whether it appears from a warp, with its effect.</summary>
    public bool _warp_flag;

    /// <summary>Whether it speaks when it appears.</summary>
    public bool _se_flag;

    /// <summary>Share of hit points with which it starts.</summary>
    public float _hp_per = 1;

    public int _hop_count;
    public bool _tap_exec_flag = true;
    public EXT_CREATE_INFO? _ext_create_info;
}
