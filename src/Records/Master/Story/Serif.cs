namespace Quillmoor.Records;

public enum SERIF_EXEC_TYPE
{
    NONE = 0,
    START = 1,
    LABEL_END = 2,
    TARGET_HP = 3,
    TARGET_DEAD = 4,
    GIMMICK_START = 5,
    BOSS_ESCAPE = 6,
    BOSS_DEAD = 7,
    BOSS_COUNT = 8,
    DEATH_TIME = 9,
    TIME_COUNT = 10,
    TARGET_FIELD_UNIT = 11,
    PUT_UNIT = 12,
    TIME = 13
}

/// <summary>A line of dialogue or an action in a story battle, run when its trigger fires.</summary>
public sealed class Serif
{
    public SERIF_EXEC_TYPE TYPE;
    public string TYPE_NAME = "";
    public string LABEL = "";

    /// <summary>Label of the line whose end triggers this one.</summary>
    public string TARGET_LABEL = "";

    /// <summary>Set by the battle: the line has run.</summary>
    public bool m_ExecFlg;

    /// <summary>Set by the battle: index of the next text.</summary>
    public int m_StringCounter;

    public eFieldSide SIDE;
    public string SIDE_NAME = nameof(eFieldSide.FRONT);
    public eFieldSide TARGET_SIDE;
    public string TARGET_SIDE_NAME = nameof(eFieldSide.FRONT);

    /// <summary>"DEATH" kills every target unit after <see cref="COUNT"/>.</summary>
    public string EXEC = "";

    /// <summary>Fraction of the target's hit points that triggers the line.</summary>
    public float PER;

    public int TIME;
    public int COUNT;

    /// <summary>The speaker.</summary>
    public int UniqNo = -1;

    public int UnitID = -1;
    public int BossNo = -1;

    /// <summary>The unit that the trigger watches, or the unit that appears.</summary>
    public int TargetUniqNo = -1;

    public int TargetUnitID = -1;
    public int TargetBossNo = -1;
    public float X;
    public float Y;

    /// <summary>Labels of messages or the words themselves, shown one after the other.</summary>
    public string[] STRING = [""];

    public void Setup()
    {
        TYPE = MemberName<SERIF_EXEC_TYPE>.Find(TYPE_NAME, SERIF_EXEC_TYPE.NONE);
        SIDE = MemberName<eFieldSide>.Find(SIDE_NAME, eFieldSide.FRONT);
        TARGET_SIDE = MemberName<eFieldSide>.Find(TARGET_SIDE_NAME, eFieldSide.FRONT);
    }
}
