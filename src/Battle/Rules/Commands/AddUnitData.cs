using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>A unit of a played card that waits for its turn to be created.</summary>
public sealed class AddUnitData
{
    /// <summary>Ticks to wait.</summary>
    public int m_Count;

    public UNIT_INFO _unitInfo;
    public Vec2 _pos;
    public bool _effect_flag;
    public bool _se_flag;
    public float _hp_per;
    public int _hop_count;
    public bool _tap_exec_flag;
    public EXT_CREATE_INFO _ext_create_info;
}
