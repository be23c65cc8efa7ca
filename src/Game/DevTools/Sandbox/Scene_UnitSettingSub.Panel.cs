/*
 * Builds the sandbox's panel and turns its input into settings and requests. ShowPanel gives the
 * main page and the unit pages to the DevPanel, which asks for the page's rows again after every
 * change, so that sections and button texts follow the current fields. Some rows write directly to
 * records, king data or global switches, whereas adding, clearing and confusing only raise flags
 * here. FollowBattle refreshes the panel when the battle changes without the developer's input.
 */
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The panel: what is shown, which units are on the field, and how the battle runs.</content>
public sealed partial class Scene_UnitSettingSub
{
    private const int LogLines = 500;
    /// <summary>
    /// The shortest time between two refreshes for the log alone; a changed pause state doesn't
    /// wait for it.
    /// </summary>
    private const float LogSeconds = 0.5f;

    public DevPanel m_Panel;

    private readonly UnitPages _pages = new();
    /// <summary>
    /// Lines of these types are left out only when the log is shown, so ticking a type again brings
    /// back those that are still in the log.
    /// </summary>
    private readonly HashSet<LogType> _hiddenLogs = [];

    /// <summary>When the panel shows new lines of the log next.</summary>
    private double _nextLog;

    /// <summary>
    /// The pause state at the last build of the buttons or the last refresh by FollowBattle.
    /// Because FollowBattle sets it too, a collapsed control section doesn't cause a refresh every
    /// time.
    /// </summary>
    private bool _isShownPaused;

    /// <summary>
    /// Which sections are open. A headline flips its flag, and the refresh after the press adds or
    /// drops the rows below it.
    /// </summary>
    private bool _debugView;
    private bool _kingInfoView;
    private bool _controlView;
    private bool _logView;

    /// <summary>The side whose king the panel changes.</summary>
    private eFieldSide _kingSide;

    /// <summary>
    /// Indexed by the number of an eFieldSide, so the order must match the enum.
    /// </summary>
    private static string[] Sides => [Say("フロント", "Front"), Say("バック", "Back")];

    /// <summary>
    /// Indexed by the number of a Battle_StageUnit.eDebugWalk, in the same way.
    /// </summary>
    private static string[] Walks => [Say("通常", "Normal"), Say("停止", "Stand"), Say("ターゲット移動", "To the target"), Say("直進", "Past the target")];

    /// <summary>Whether the units' part of the panel is open.</summary>
    public bool m_UnitInfoView { get; set; }

    /// <summary>
    /// Without a Lockstep the comparison is null == true, so this is false.
    /// </summary>
    private static bool IsPaused => Lockstep?.IsPaused() == true;

    private KING_DEBUG_DATA King => m_KingDebug[(int)_kingSide];

    /// <summary>Collapses or expands the panel. The field moves, so that all of it stays visible.</summary>
    public void TogglePanel()
    {
        m_Panel.Node.Active = !m_Panel.Node.Active;
        FitField();
    }

    public void Leave() => Scene.End();

    private static string Say(string japanese, string english) => RecordContext.Localized(japanese, english);

    private void ShowPanel()
    {
        // The main page must stay first: FollowBattle recognises it as page 0.
        m_Panel.Show([new DevPage(Say("サンドボックス", "Sandbox"), PageUnitDebugMain), .. _pages.All]);
        FitField();
    }

    /// <summary>Fits the whole field into the space above the open panel.</summary>
    private void FitField()
    {
        // With the panel open the view spans -4.0 ± 10.3, from -14.3 to 6.3; otherwise -0.46 ±
        // 7.2, from -7.66 to 6.74. The upper edge hardly moves, and the space gained is at the
        // bottom, for the panel.
        var (halfHeight, middle) = m_Panel.Node.Active ? (10.3f, -4.0f) : (7.2f, -0.46f);
        // Both cameras get the same height and middle, so that units stay in place on the stage.
        foreach (var camera in new[] { Scene.m_StageCamera, Scene.m_UnitCamera })
        {
            camera.HalfHeight = halfHeight;
            camera.Node.LocalPosition = camera.Node.LocalPosition with { Y = middle };
        }
    }

    private IEnumerable<DevRow> PageUnitDebugMain() =>
    [
        DevRow.Headline(Say("デバッグ情報", "Display"), _debugView, () => _debugView = !_debugView), .. If(_debugView, DisplayRows),
        DevRow.Headline(Say("キング設定", "Kings"), _kingInfoView, () => _kingInfoView = !_kingInfoView), .. If(_kingInfoView, KingRows),
        DevRow.Headline(Say("ユニット設定", "Units"), m_UnitInfoView, () => m_UnitInfoView = !m_UnitInfoView), .. If(m_UnitInfoView, UnitRows),
        DevRow.Headline(Say("コントロール", "Control"), _controlView, () => _controlView = !_controlView), .. If(_controlView, ControlRows),
        DevRow.Headline(Say("ログ", "Log"), _logView, () => _logView = !_logView), .. If(_logView, LogRows),
    ];

    /// <summary>
    /// Takes a function rather than rows, so that a collapsed section builds nothing and the
    /// assignments in ControlRows and UnitRows don't run.
    /// </summary>
    private static IEnumerable<DevRow> If(bool isOpen, Func<IEnumerable<DevRow>> rows) => isOpen ? rows() : [];

    private IEnumerable<DevRow> ControlRows()
    {
        // Remembers the state for which the PLAY or PAUSE text below is built, so that
        // FollowBattle notices when it is outdated.
        _isShownPaused = IsPaused;
        // ADD sets its flag to false if no record is selected or the record has no unit, which
        // also withdraws a request that is still pending.
        yield return DevRow.Press(
            ("ALL ADD", () => Ask(() => m_AllAddFlag = true)),
            ("ADD", () => Ask(() => m_AddFlag = Records.Unit is { m_ID: not UNIT_DEBUG_DATA.NoUnit })),
            ("ALL UNIT CLEAR", () => Ask(() => m_AllClearFlag = true)));
        yield return DevRow.Press(
            (IsPaused ? "PLAY" : "PAUSE", () => Scene.ToggleHold(this)),
            ("STEP", Step),
            (Say("混乱", "CONFUSE"), () => Ask(() => ConfusionWanted = true)));
    }

    /// <summary>
    /// ForcePlay runs before the flag is raised, for each request alike.
    /// </summary>
    private void Ask(Action request)
    {
        ForcePlay();
        request();
    }

    /// <summary>
    /// The rows capture the record selected now. Choosing another index works because the panel
    /// builds them again after the change.
    /// </summary>
    private IEnumerable<DevRow> UnitRows()
    {
        yield return DevRow.Text(Say("ユニット総数", "Number of units"), () => DevRow.Written(Records.Units.Count));
        yield return DevRow.Press([
            (Say("追加", "New"), Records.Add), (Say("保存", "Save"), Records.Save),
            .. Records.Unit is null ? Array.Empty<(string, Action)>() : [(Say("削除", "Delete"), Records.Delete)]]);
        // Without records, only the count and the buttons for New and Save remain.
        if (Records.Unit is not { } unit)
        {
            yield break;
        }

        var units = M_UNIT_PARAM_DICT.Instance;
        // An ID missing from the table is replaced by that of the row at index 0, before the rows
        // below look it up; NoUnit is kept. The table must not be empty.
        unit.m_ID = unit.m_ID == UNIT_DEBUG_DATA.NoUnit || units.IsID(unit.m_ID) ? unit.m_ID : units.FindIndex(0)!.m_UnitID;
        _pages.Choose(unit.m_ID);

        // The end is excluded: with three records the arrows go 0, 1, 2 and back to 0.
        yield return DevRow.Range(Say("ユニットIndex", "Index"), () => Records.Chosen, value => Records.Chosen = value, 0, Records.Units.Count);
        yield return DevRow.Choice(Say("チーム", "Side"), () => (int)unit.m_Side, side => unit.m_Side = (eFieldSide)side, Sides);
        yield return UnitPages.UnitRow(Say("ユニット名", "Name"), () => unit.m_ID, id => unit.m_ID = id);
        yield return UnitPages.IDRow(() => unit.m_ID, id => unit.m_ID = id);
        if (unit.m_ID != UNIT_DEBUG_DATA.NoUnit)
        {
            // Classes count from 1, the texts from 0: class 3 shows SS, and a step beyond ZZ,
            // class 5, writes class 1.
            yield return DevRow.Choice(Say("クラス", "Class"), () => unit.m_ClassLV - 1, value => unit.m_ClassLV = value + 1, "A", "S", "SS", "Z", "ZZ");
            yield return DevRow.Entry(Say("レベル", "Level"), DevEntry.Of(() => unit.m_Level, value => unit.m_Level = value));
            yield return DevRow.Entry(Say("スキルレベル", "Skill level"), DevEntry.Of(() => unit.m_SkillLV, value => unit.m_SkillLV = value));
            // These two rows edit what the unit table returns, not the record, so Records.Save
            // doesn't store them. The lookup is repeated at each access and follows the record's
            // ID.
            var fields = new FieldRows(typeof(M_UNIT_PARAM), () => units.Get(unit.m_ID));
            yield return fields.Row(nameof(M_UNIT_PARAM.m_SkillType), Say("スキルタイプ", "Skill type"));
            yield return fields.Row(nameof(M_UNIT_PARAM.m_TapSkillType), Say("タップスキルタイプ", "Tap skill type"));
        }

        yield return DevRow.Choice(
            Say("行動", "Walk"), () => (int)unit.m_StateMode,
            walk => unit.m_StateMode = (Battle_StageUnit.eDebugWalk)walk, Walks);
        yield return DevRow.Switch(Say("無敵", "Invincible"), () => unit.m_Invincible, value => unit.m_Invincible = value);
        yield return DevRow.Switch(Say("攻撃", "Attacks"), () => unit.m_Attack, value => unit.m_Attack = value);
        yield return DevRow.Entry(
            Say("スタート位置", "Start"),
            DevEntry.Of(() => unit.m_StartPosX, value => unit.m_StartPosX = value),
            DevEntry.Of(() => unit.m_StartPosY, value => unit.m_StartPosY = value));
        yield return DevRow.Entry(
            Say("ターゲット位置", "Target"),
            DevEntry.Of(() => unit.m_TargetPosX, value => unit.m_TargetPosX = value),
            DevEntry.Of(() => unit.m_TargetPosY, value => unit.m_TargetPosY = value));
    }

    /// <summary>
    /// Invincibility and attacks are stored for the side and also passed at once to its leaders on
    /// the field. The switch for a lone king instead raises m_KingFlag along with the stored value.
    /// </summary>
    private IEnumerable<DevRow> KingRows() =>
    [
        DevRow.Choice(Say("チーム", "Side"), () => (int)_kingSide, side => _kingSide = (eFieldSide)side, Sides),
        DevRow.Switch(Say("キングのみ", "King alone"), () => King.m_KingOnly, value => (King.m_KingOnly, m_KingFlag) = (value, true)),
        DevRow.Switch(Say("無敵", "Invincible"), () => King.m_Invincible, value =>
        {
            King.m_Invincible = value;
            Leaders().ForEach(unit => unit.m_DebugInvincible = value);
        }),
        DevRow.Switch(Say("攻撃", "Attacks"), () => King.m_Attack, value =>
        {
            King.m_Attack = value;
            Leaders().ForEach(unit =>
            {
                // Set before SetMoveState, so that the new value is in place when the unit's state
                // is set.
                unit.m_DebugAttack = value;
                unit.SetMoveState();
            });
        }),
    ];

    /// <summary>
    /// Searched anew for each change, so that units that have joined the leader's list since the
    /// panel was built are included.
    /// </summary>
    private List<Battle_StageUnit> Leaders() =>
        Context.TeamOf(_kingSide).GetTeamLeader().m_BattleUnitList.FindAll(unit => unit.IsKing || unit.IsHealer || unit.IsGuard);

    /// <summary>
    /// Grid and pointer use the node's own Active, so there is no second flag to keep in step. The
    /// AppGlobalParam switches are static and don't belong to this scene.
    /// </summary>
    private IEnumerable<DevRow> DisplayRows()
    {
        yield return DevRow.Box(Say("グリッド", "Grid"), () => m_Grid.Active, on => m_Grid.Active = on);
        yield return DevRow.Box(Say("位置カーソル", "Place of the pointer"), () => m_DebugInfo.Node.Active, on => m_DebugInfo.Node.Active = on);
        yield return DevRow.Box(Say("ダメージ数値", "Damage numbers"), () => Scene.bDebugDamageNum, on => Scene.bDebugDamageNum = on);
        yield return DevRow.Box(Say("タップスキル無限", "Endless taps"), () => AppGlobalParam.m_DebugTap, on => AppGlobalParam.m_DebugTap = on);
        yield return DevRow.Box(Say("デバッグ情報", "Rings and numbers"), () => AppGlobalParam.m_DebugInfo, on => AppGlobalParam.m_DebugInfo = on);
        // Ticking the box above makes the panel ask for its rows again, which brings these in.
        // Their switches keep their values while hidden.
        if (AppGlobalParam.m_DebugInfo)
        {
            yield return DevRow.Box("　" + Say("攻撃範囲", "Reach"), () => AppGlobalParam.m_DebugAttakRange, on => AppGlobalParam.m_DebugAttakRange = on);
            yield return DevRow.Box(
                "　" + Say("索敵範囲", "Sight"),
                () => AppGlobalParam.m_DebugAttakSearchRange,
                on => AppGlobalParam.m_DebugAttakSearchRange = on);
            yield return DevRow.Box(
                "　" + Say("コリジョンサイズ", "Body"),
                () => AppGlobalParam.m_DebugCollisionSize,
                on => AppGlobalParam.m_DebugCollisionSize = on);
            yield return DevRow.Box(
                "　" + Say("ヒットコリジョンサイズ", "Body that is hit"),
                () => AppGlobalParam.m_DebughitCollisionSize,
                on => AppGlobalParam.m_DebughitCollisionSize = on);
        }
    }

    /// <summary>
    /// Hidden types are removed before the limit applies: if 1700 of 2000 lines are hidden, the
    /// other 300 are all shown. Reverse puts the latest on top. The texts are fixed when built, so
    /// new lines need a refresh.
    /// </summary>
    private IEnumerable<DevRow> LogRows() =>
    [
        DevRow.Box(Say("ログ収集", "Write the log"), () => AppGlobalParam.m_DebugLogEnable, on => AppGlobalParam.m_DebugLogEnable = on),
        LogBox(Say("ダメージ", "Damage"), LogType.DAMAGE), LogBox("SE", LogType.SE),
        LogBox(Say("スキル", "Skills"), LogType.SKILL), LogBox(Say("エフェクト", "Effects"), LogType.EFFECT),
        .. AppManager.Instance.GetLogList().Where(line => !_hiddenLogs.Contains(line.m_Type)).Reverse().Take(LogLines)
            .Select(line => DevRow.Text($"{line.m_Frame}: {line.m_Log}")),
    ];

    /// <summary>Updates the log and the pause button, unless a text is being edited.</summary>
    private void FollowBattle()
    {
        // After a refresh at 10.0 seconds, an open log is due again at 10.5, but a changed pause
        // state counts at once.
        var hasNews = IsPaused != _isShownPaused || (_logView && Time.Now >= _nextLog);
        // On another page or during an edit nothing is marked as shown, so the news waits until
        // the first call after that.
        if (hasNews && m_Panel.Page == 0 && !m_Panel.IsEditing)
        {
            (_isShownPaused, _nextLog) = (IsPaused, Time.Now + LogSeconds);
            m_Panel.Refresh();
        }
    }

    /// <summary>
    /// The set holds what is hidden, so a ticked box means that the type is absent from it.
    /// </summary>
    private DevRow LogBox(string name, LogType type) => DevRow.Box("　" + name, () => !_hiddenLogs.Contains(type), on =>
    {
        _ = on ? _hiddenLogs.Remove(type) : _hiddenLogs.Add(type);
    });
}
