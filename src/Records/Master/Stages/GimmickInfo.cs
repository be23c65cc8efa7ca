namespace Quillmoor.Records;

public enum eGimmickType
{
    FLOOR_DAMAGE = 0,
    IRON_BALL = 1,
    WIND = 2,
    KING_DONT_MOVE = 3,
    KING_AREA_SCALE = 4,
    NUM = 5
}

public sealed class GimmickPos
{
    public float X;
    public float Y;
}

/// <summary>A trap or a force of nature on a battlefield.</summary>
public sealed class GimmickInfo
{
    public eGimmickType GimmickType;
    public string GimmickTypeName = nameof(eGimmickType.FLOOR_DAMAGE);
    public int GimmickSubNo;

    /// <summary>Kind of iron ball.</summary>
    public int BallTypeNo;

    public GimmickPos[] POS = [];
    public float Range;

    /// <summary>Time between warning and effect.</summary>
    public float Notice;

    public float Damage;
    public float NockBack;
    public float ReactionTime;
    public float ReactionValue;
    public float DamageTiming;
    public float DamageValue;

    /// <summary>Each time has a random part that is added to it.</summary>
    public float StartTimming;

    public float StartTimmingRand;
    public float StandByTimming;
    public float StandByTimmingRand;
    public float ExecTimming;
    public float ExecTimmingRand;

    /// <summary>Strength of the wind.</summary>
    public float Power = 0.005f;
}
