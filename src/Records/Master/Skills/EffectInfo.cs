namespace Quillmoor.Records;

/// <summary>One effect that a skill creates.</summary>
public sealed class EffectInfo
{
    /// <summary>Moves the whole skill along with its caster.</summary>
    public const int LeadsSkillToCaster = 1;

    /// <summary>Keeps the effect at the skill's position and in front of all units, regardless of its parent.</summary>
    public const int FollowsSkill = 10;

    private static readonly string[] Parents = ["null", "this", "parent", "background", "zoom", "maincanvasui"];

    private static readonly string[] CreatePositions =
    [
        "zero", "start", "position", "posbody", "posbodyofs", "king",
        "nowpos", "target", "target_unit_posbody", "target_unit_pos", "position_target_x"
    ];

    /// <summary>Name of the effect's template in the bundle "effect".</summary>
    public string name = "";

    public string parent = "";
    public int parent_index;
    public string createpos = "";
    public int createpos_index;

    /// <summary>Places the effect at <see cref="createpos"/>; otherwise it is in the middle of its parent.</summary>
    public bool posset;

    public bool oneshot;

    /// <summary>Scaled with the skill's range.</summary>
    public bool scale;

    /// <summary>The skill object keeps and removes the effect.</summary>
    public bool manage = true;

    /// <summary>Places an opening effect at its position even without <see cref="posset"/>.</summary>
    public bool direct_pos;

    public string side = nameof(eEffectViewSide.EVERY);

    /// <summary><see cref="LeadsSkillToCaster"/> or <see cref="FollowsSkill"/>; 0 is neither.</summary>
    public int continuationPos;

    /// <summary>1 turns with the caster, 2 with the flight direction; 3 is turned against it once.</summary>
    public int continuationRot;

    public bool continuationExec = true;
    public bool auto_delete = true;

    /// <summary>Ends with the skill. While an effect without this exists, a skill with a limited time ends again and again.</summary>
    public bool finish_stop = true;

    public bool height_offset;
    public eEffectViewSide e_side;

    public void Setup()
    {
        parent_index = IndexOf(Parents, parent, "parent");
        createpos_index = IndexOf(CreatePositions, createpos, "createpos");
        e_side = MemberName<eEffectViewSide>.Find(side, eEffectViewSide.EVERY);
    }

    private static int IndexOf(string[] names, string name, string kind)
    {
        var index = Array.IndexOf(names, name);
        if (index < 0 && name != "")
        {
            RecordContext.LogError($"Not Defined {kind} enum : {name}");
        }

        return Math.Max(index, 0);
    }
}
