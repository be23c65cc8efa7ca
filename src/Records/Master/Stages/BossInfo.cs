using MessagePack;

namespace Quillmoor.Records;

/// <summary>A boss on a battlefield.</summary>
[MessagePackObject(true)]
public sealed class BossInfo
{
    public int ID;
    public int LV = 1;
    public int CLASS_LV = 1;
    public int SKILL_LV = 1;
    public float X;
    public float Y;
    public bool EscapeFlg;
    public float EscapeSpeed = 1.0f;
    public float EscapeLimit = 1.0f;
    public int MoveType;
    public int BossAI;
    public int BossTapAI;
}
