namespace Quillmoor.Records;

/// <summary>The behaviour of one kind of skill: how its object moves, its targets, its operations and its effects.</summary>
public sealed class M_SKILL_DATA
{
    public SkillType m_SkillID;

    /// <summary>Name of the <see cref="SkillType"/> member that this row describes.</summary>
    public string m_SkillName = "";

    public bool m_SEPlay = true;
    public bool m_StartSEPlay = true;
    public bool m_LoopSEStop = true;

    /// <summary>
    /// Life of the skill object: 0 one frame, 1 <see cref="m_AliveTime"/>, 2 the caster's reaction time, 3 its tap bomb's lifetime.
    /// </summary>
    public int m_AliveTimeType;

    public float m_AliveTime;

    /// <summary>Effects turn along the flight arc.</summary>
    public bool m_ParaboraAdj;

    public bool m_HeightAdj;

    /// <summary>Height of the flight arc.</summary>
    public float m_Parabora;

    /// <summary>The flight path wobbles sideways.</summary>
    public bool m_Flicker;

    public string m_AliveType = nameof(AliveType.TIME);
    public AliveType m_eAliveType;
    public bool m_ShadowEnable;
    public float m_ShadowSize = 1.0f;

    /// <summary>Damage factor against kings.</summary>
    [Unread] public float m_SkillKingAttackAdj = 1.0f;

    public string m_SkillMode = nameof(eSkillMode.NORMAL);
    public eSkillMode m_eSkillMode;
    public bool m_FadeEnd;
    public bool m_ItemSkill;
    public string m_TargetTeam = nameof(eTeamType.OPPONENT);
    public eTeamType m_eTargetTeam;
    public string m_TargetType = nameof(eTargetType.NONE);
    public eTargetType m_eTargetType;
    public string m_OmitType = nameof(eOmitType.NONE);
    public eOmitType m_eOmitType;
    public string m_SelectType = nameof(eUnitSelectType.RANGE);
    public eUnitSelectType m_eSelectType;
    public float m_Interval = 3.0f;

    /// <summary>The skill hits repeatedly.</summary>
    public bool m_ContinuationExec;

    public bool m_ContinuationDamageTimming;

    /// <summary>The repetition ends after the first round of hits.</summary>
    public bool m_ContinuationHitStop;

    [Unread] public int m_ContinuationSetPos;
    [Unread] public int m_ContinuationSetRotType;
    [Unread] public bool m_FinishExec;
    [Unread] public bool m_EntryLoop;

    /// <summary>
    /// Above 0 the screen shakes when the skill lands. Only a few truly heavy ones do that, so that the fall of a leader stands out.
    /// </summary>
    public float m_Tremor;

    /// <summary>Damage to kings, healers and guards is multiplied by the caster's reaction value.</summary>
    public bool m_SpecialValue;

    public LinkSkillInfo[] m_LinkSkill = [];
    public LinkSkillInfo[] m_NextLinkSkill = [];
    public FuncInfo[] m_StartExecFunc = [];
    public FuncInfo[] m_ContinuationExecInitFunc = [];
    public FuncInfo[] m_ContinuationExecFunc = [];
    public FuncInfo[] m_FinishExecFunc = [];
    public FuncInfo[] m_NonFinishExecFunc = [];
    public FuncInfo[] m_LastExecFunc = [];
    public EffectInfo[] m_StartEffect = [];
    public EffectInfo[] m_LandingEffect = [];
    public EffectInfo[] m_StartHitEffect = [];
    public EffectInfo[] m_HitEffect = [];
    public EffectInfo[] m_ExtEffect = [];

    public IEnumerable<FuncInfo> Functions =>
    [
        .. m_StartExecFunc, .. m_ContinuationExecInitFunc, .. m_ContinuationExecFunc,
        .. m_FinishExecFunc, .. m_NonFinishExecFunc, .. m_LastExecFunc
    ];

    /// <summary>Resolves the names in the row, so that creating a skill object needs no look-ups.</summary>
    public void Setup()
    {
        m_SkillID = MemberName<SkillType>.Find(m_SkillName, SkillType.NONE);
        m_eSkillMode = MemberName<eSkillMode>.Find(m_SkillMode, eSkillMode.NORMAL);
        m_eAliveType = MemberName<AliveType>.Find(m_AliveType, AliveType.TIME);
        m_eTargetTeam = MemberName<eTeamType>.Find(m_TargetTeam, eTeamType.OPPONENT);
        m_eTargetType = MemberName<eTargetType>.Find(m_TargetType, eTargetType.NONE);
        m_eOmitType = MemberName<eOmitType>.Find(m_OmitType, eOmitType.NONE);
        m_eSelectType = MemberName<eUnitSelectType>.Find(m_SelectType, eUnitSelectType.RANGE);

        foreach (var link in m_LinkSkill.Concat(m_NextLinkSkill))
        {
            link.m_SkillID = MemberName<SkillType>.Find(link.name, SkillType.NONE);
        }

        foreach (var function in Functions)
        {
            function.Bind();
        }

        EffectInfo[][] effects = [m_StartEffect, m_LandingEffect, m_HitEffect, m_StartHitEffect, m_ExtEffect];
        foreach (var effect in effects.SelectMany(list => list))
        {
            effect.Setup();
        }
    }
}
