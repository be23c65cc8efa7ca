using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>What the stage's list of bosses says about one of them.</summary>
internal struct BossRole()
{
    public int No;
    public int MoveType;
    public int AI;
    public int TapAI;
    public bool EscapeFlg;
    public float EscapeSpeed = 1;

    /// <summary>Share of its hit points below which it flees.</summary>
    public float EscapeLimit = 0.3f;

    /// <param name="number">Zero-based.</param>
    public BossRole(int number, BossInfo boss)
        : this()
    {
        (No, MoveType, AI, TapAI) = (number, boss.MoveType, boss.BossAI, boss.BossTapAI);
        (EscapeFlg, EscapeSpeed, EscapeLimit) = (boss.EscapeFlg, boss.EscapeSpeed, boss.EscapeLimit);
    }
}
