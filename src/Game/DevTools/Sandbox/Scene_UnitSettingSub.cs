using System.Globalization;
using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The sandbox in a battle without opponents: it places the developer's units on the field, clears it, and marks the start and the target
/// of the selected unit. The panel only requests these actions; they are executed in the next tick.
/// </summary>
public sealed partial class Scene_UnitSettingSub : Component, ISimpleSyncBehaviour
{
    private const int Healer = 3;
    private const int Guard = 5;
    private const float ConfusionSeconds = 10;

    public Node m_StartIcon;
    public Node m_TargetIcon;
    public Node m_Grid;

    /// <summary>Shows the position on the field under the pointer.</summary>
    public Label m_DebugInfo;

    /// <summary>By <see cref="eFieldSide"/>.</summary>
    public readonly KING_DEBUG_DATA[] m_KingDebug = [new(), new()];

    private static Scene_Battle Scene => Scene_Battle.Instance;

    private static BattleContext Context => Scene.Context;

    private static SimpleSyncManager Lockstep => Scene.m_SimpleSyncManager;

    public SandboxRecords Records { get; } = new();

    public bool m_AllAddFlag { get; set; }

    public bool m_AddFlag { get; set; }

    public bool m_AllClearFlag { get; set; }

    /// <summary>Whether the kings come as soon as the field is empty: at the start, and after it has been cleared.</summary>
    public bool m_AllResetFlag { get; private set; } = true;

    public bool m_KingFlag { get; set; }

    /// <summary>Whether to confuse the selected unit for a while.</summary>
    public bool ConfusionWanted { get; set; }

    private bool _isStartIconDragged;
    private bool _isTargetIconDragged;

    /// <summary>Whether the target was dragged since the last tick.</summary>
    private bool _hasNewTarget;

    /// <summary>The units from the last placement of each record: a card may bring several.</summary>
    private readonly Dictionary<UNIT_DEBUG_DATA, Battle_StageUnit[]> _placed = [];

    public void DebugStartIconDragDown() => _isStartIconDragged = true;

    public void DebugStartIconDragUp() => _isStartIconDragged = false;

    public void DebugTargetIconDragDown() => _isTargetIconDragged = true;

    public void DebugTargetIconDragUp() => _isTargetIconDragged = false;

    /// <summary>Ends a pause, so that requests are executed immediately.</summary>
    public void ForcePlay() => Scene.LetGo(this);

    /// <summary>Pauses the battle, or advances a paused one by one tick.</summary>
    public void Step()
    {
        if (IsPaused)
        {
            Lockstep.PauseStep();
        }
        else
        {
            Scene.Hold(this);
        }
    }

    void ISimpleSyncBehaviour.OnSyncedUpdate()
    {
        if (_hasNewTarget)
        {
            _hasNewTarget = false;
            FindChosen().ForEach(unit => unit.m_DebugTargetPos = Records.Unit!.Target);
        }

        if (ConfusionWanted)
        {
            ConfusionWanted = false;
            FindChosen().ForEach(unit => unit.SetConfusionTime(ConfusionSeconds));
        }

        if (m_AllAddFlag && Records.Units.All(IsReady))
        {
            m_AllAddFlag = false;
            Records.Units.ToList().ForEach(Place);
        }

        if (m_AllResetFlag && Context.Players.TrueForAll(player => player.m_BattleUnitList.Count == 0))
        {
            m_AllResetFlag = false;
            SetupKing(eFieldSide.FRONT);
            SetupKing(eFieldSide.BACK);
        }

        if (m_AllClearFlag)
        {
            (m_AllClearFlag, m_AllResetFlag) = (false, true);
            Context.Players.SelectMany(player => player.m_BattleUnitList).ToList().ForEach(Remove);
        }

        if (m_AddFlag && (Records.Unit is null || IsReady(Records.Unit)))
        {
            m_AddFlag = false;
            Place(Records.Unit);
        }

        if (m_KingFlag)
        {
            m_KingFlag = false;
            SetupKing(_kingSide);
        }
    }

    protected override void OnCreate()
    {
        m_Grid.Active = m_DebugInfo.Node.Active = false;
        ShowPanel();
    }

    /// <summary>Markers can also be dragged while the battle is paused.</summary>
    protected override void OnStep()
    {
        FollowBattle();
        var finger = Scene.GetInputToStagePos();
        m_DebugInfo.Text = string.Create(CultureInfo.InvariantCulture, $"x {finger.X:F2}  y {finger.Y:F2}");
        m_StartIcon.Active = m_TargetIcon.Active = Records.Unit is not null;
        if (Records.Unit is { } unit)
        {
            unit.Start = _isStartIconDragged ? finger : unit.Start;
            unit.Target = _isTargetIconDragged ? finger : unit.Target;
            _hasNewTarget |= _isTargetIconDragged;
            m_StartIcon.LocalPosition = new Vector3(Scene.ToView(unit.Start), m_StartIcon.LocalPosition.Z);
            m_TargetIcon.LocalPosition = new Vector3(Scene.ToView(unit.Target), m_TargetIcon.LocalPosition.Z);
        }
    }

    /// <summary>Starts loading the unit's pictures and sounds; true once they are loaded.</summary>
    private static bool IsReady(UNIT_DEBUG_DATA record)
    {
        Scene.PreloadUnit(record.m_ID);
        return !AssetBundleSystem.IsBusy();
    }

    /// <summary>The units from the last placement of the selected record that still exist.</summary>
    private List<Battle_StageUnit> FindChosen() =>
        Records.Unit is { } record && _placed.TryGetValue(record, out var units) ? [.. units.Where(unit => unit.IsAlive())] : [];

    /// <summary>Skips a unit that is no longer in the tables.</summary>
    private void Place(UNIT_DEBUG_DATA? record)
    {
        if (record is null || SandboxPlan.Unit(record.m_ID, record.m_ClassLV, record.m_Level, record.m_SkillLV) is not { } info)
        {
            return;
        }

        var player = Context.TeamOf(record.m_Side).GetTeamLeader();
        player.RenewEntryUnit(info);
        var before = player.m_BattleUnitList.Count;
        if (player.CmdPartyAddStageUnit(new AddUnitData(info, record.Start)) is { } first)
        {
            record.m_UniqNo = first.m_UniqNo;
        }

        var units = _placed[record] = [.. player.m_BattleUnitList.Skip(before)];
        Array.ForEach(units, record.Instruct);
    }

    private static void Remove(Battle_StageUnit unit) => unit.m_Player.SyncDelStageUnit(unit.m_UniqNo, suicide: true);

    /// <summary>Places the king of a side, with healer and guard or alone.</summary>
    private void SetupKing(eFieldSide side)
    {
        var player = Context.TeamOf(side).GetTeamLeader();
        var settings = m_KingDebug[(int)side];
        Post(eJobTitle.KING, SandboxPlan.MakeKing(Scene.Plan.StageID), player.m_BattleUnitList.FindLast(unit => unit.IsKing));
        var healer = player.m_BattleUnitList.FindLast(unit => unit.IsHealer);
        var guard = player.m_BattleUnitList.FindLast(unit => unit.IsGuard);
        if (!settings.m_KingOnly)
        {
            Post(eJobTitle.HEALER, SandboxPlan.Unit(Healer), healer);
            Post(eJobTitle.GUARD, SandboxPlan.Unit(Guard), guard);
            return;
        }

        foreach (var unit in new[] { healer, guard }.OfType<Battle_StageUnit>())
        {
            Remove(unit);
        }

        void Post(eJobTitle title, UNIT_INFO? info, Battle_StageUnit? unit)
        {
            var post = Context.GetPost(side, title);
            if (unit is null)
            {
                unit = player.CmdAddStageUnit(info!, post);
            }
            else
            {
                unit.SetInitPosition(post);
            }

            unit.SetupDebugInfo(settings.m_StateMode, settings.m_Attack, settings.m_Invincible, post, post);
        }
    }
}
