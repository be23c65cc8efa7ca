namespace Quillmoor.Records;

/// <summary>A unit's animation and sounds on the battlefield: frame times, hit frame, anchors and touch area.</summary>
public sealed class M_UNIT_ANIM
{
    public int m_UnitID;

    /// <summary>Position and scale of the picture in the announcement of a chance battle, at rest and raised.</summary>
    public SimpleVector m_ChanceDef_Pos;

    public SimpleVector m_ChanceUp_Pos;
    public SimpleVector m_ChanceDef_Scl = new(1, 1);
    public SimpleVector m_ChanceUp_Scl = new(1, 1);

    /// <summary>Positions of head, body and feet in a frame, in percent of its height from the top.</summary>
    public float m_Anchor_Head = 5;

    public float m_Anchor_Body = 50;
    public float m_Anchor_Walk = 75;
    public float m_Anchor_Attack = 75;
    public float m_AnimSpeed_Move = 1.0f;
    public SimpleRect m_TouchRect = new(0, 0, 80, 120);
    public SimpleVector m_ShadowScale = new(1, 1);
    public float m_ShadowAlpha = 192;

    /// <summary>Duration of each walking frame.</summary>
    public int[] m_Walk = [13, 13, 13, 13, 13, 13, 13, 13];

    /// <summary>Height of each walking frame; ignored unless there is one for each.</summary>
    public int[] m_WalkOffset = [0];

    /// <summary>Duration of each attacking frame.</summary>
    public int[] m_Attack = [13, 13, 13, 13, 13, 13, 13, 13];

    public M_TAP_ANIM[] m_Tap = [];

    /// <summary>The tap frame that shows the effect.</summary>
    public int m_TapEffFrame;

    /// <summary>Sounds of the frames; m_SE02 replaces them in every second loop.</summary>
    public string[] m_SE01 = ["", "", "", "", "", "", "", ""];

    public string[] m_SE02 = ["", "", "", "", "", "", "", ""];

    /// <summary>The attacking frame on which the attack hits.</summary>
    public int m_AttackTimming = 6;

    /// <summary>How much the walking speed affects the animation speed; 0 = not at all.</summary>
    public float m_MoveBlend;

    public float m_FloatingHeight;
    public float m_FloatingRange = 0.1f;
    public string m_AppearanceSE = "";
    public string m_AttackVoiceSE = "";
    public string[] m_SkillSE = ["", "", ""];
    public string[] m_TapSkillSE = ["", "", ""];
    public string[] m_DeadSkillSE = ["", "", ""];
    public string[] m_SkillLoopSE = ["", "", ""];
    public string[] m_TapSkillLoopSE = ["", "", ""];
    public string[] m_DeadSkillLoopSE = ["", "", ""];

    /// <summary>Positions of the units that one card places; ignored unless there is one for each.</summary>
    public SimpleVector[] m_PutPos = [];

    /// <summary>Every sound that the unit can make.</summary>
    public IEnumerable<string> AllSounds() =>
        new[] { m_SE01, m_SE02, [m_AppearanceSE, m_AttackVoiceSE], m_SkillSE, m_TapSkillSE, m_DeadSkillSE }
            .Concat([m_SkillLoopSE, m_TapSkillLoopSE, m_DeadSkillLoopSE])
            .SelectMany(sounds => sounds)
            .Where(sound => !string.IsNullOrEmpty(sound));
}
