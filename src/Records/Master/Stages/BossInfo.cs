using MessagePack;

namespace Quillmoor.Records;

/// <summary>A boss on a battlefield.</summary>
[MessagePackObject(true)]
public sealed class BossInfo : UnitInfo
{
    public bool EscapeFlg;
    public float EscapeSpeed = 1.0f;
    public float EscapeLimit = 1.0f;
    public int MoveType;
    public int BossAI;
    public int BossTapAI;
}
