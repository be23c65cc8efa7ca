using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The field on which developers try out units.</summary>
public sealed class SandboxTests : OfflineGameTests
{
    private const int Archer = 10;

    /// <summary>A card that brings three units.</summary>
    private const int Scouts = 23;

    /// <summary>Leaves another unit behind when it dies.</summary>
    private const int Nest = 48;

    private static Scene_Battle Scene => Scene_Battle.Instance;

    private static Scene_UnitSettingSub Sandbox => Scene.Node.FindBelow<Scene_UnitSettingSub>();

    private static List<Battle_StageUnit> Units(eFieldSide side) => Scene.Context.TeamOf(side).GetTeamLeader().m_BattleUnitList;

    [Fact]
    public void Units_appear_as_described_and_the_field_can_be_cleared_even_without_a_king()
    {
        OpenSandbox();
        Sandbox.Records.Add();
        var record = Sandbox.Records.Unit;
        (record.m_ID, record.m_Level, record.m_Side, record.m_StateMode, record.m_Invincible) =
            (Archer, 5, eFieldSide.BACK, Battle_StageUnit.eDebugWalk.Stand, true);
        record.Start = new Vec2(1, 2);

        Scene.Hold(Sandbox);
        Sandbox.ForcePlay();
        Sandbox.m_AddFlag = true;
        Until(() => Units(eFieldSide.BACK).Count > 1);
        Run(1);
        var unit = Units(eFieldSide.BACK).Find(unit => unit.m_UniqNo == record.m_UniqNo);
        Assert.Equal((Archer, 5, true), (unit.m_UnitInfo.ID, unit.m_UnitInfo.Level, unit.m_DebugInvincible));
        Assert.True(Vec2.Distance(unit.m_Pos, record.Start) < 0.3f);
        Assert.NotEmpty(Scene.m_UnitViews.Find(unit).Node.AllBelow<DebugUnit>());

        Units(eFieldSide.FRONT).Single().Kill();
        Run(2);
        Assert.Equal((false, Scene_Battle.eState.UNIT_DEBUG), (Scene.Context.EndOfTheMatch, Scene.m_State));

        Sandbox.m_AllClearFlag = true;
        Run(1);
        Assert.True(Units(eFieldSide.FRONT).Single().IsKing && Units(eFieldSide.BACK).Single().IsKing);
    }

    /// <summary>One field has a different king.</summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(4, 11)]
    public void A_cleared_field_gets_its_own_kings_back(int stage, int king)
    {
        OpenSandbox(stage);
        Sandbox.m_AllClearFlag = true;
        Run(1);
        var kings = Units(eFieldSide.FRONT).Concat(Units(eFieldSide.BACK)).ToArray();
        Assert.Equal([king, king], kings.Select(unit => unit.m_UnitInfo.ID));
        Assert.All(
            kings, unit => Assert.Contains(Scene.m_UnitViews.Find(unit).m_SprChara.Sprite, AppManager.Resource.LoadUnitAnims(king, "anim_walk")));
    }

    [Fact]
    public void Markers_and_the_kings_post_can_be_moved_while_stepping_tick_by_tick()
    {
        OpenSandbox();
        Sandbox.Records.Add();
        (Sandbox.Records.Unit.m_ID, Sandbox.Records.Unit.m_StateMode) = (Scouts, Battle_StageUnit.eDebugWalk.Stand);
        Sandbox.m_AddFlag = true;
        Until(() => Units(eFieldSide.FRONT).Count > 1);
        Scene.Hold(Sandbox);
        Run(0.5);
        var target = Scene.m_UnitCamera.ToScreen(new Vector3(2, 1, 0));
        Drag(Scene.m_UnitCamera.ToScreen(Sandbox.m_TargetIcon.Position), target);
        Assert.True(Vec2.Distance(Sandbox.Records.Unit.Target, new Vec2(2, 1)) < 0.05f, $"{Sandbox.Records.Unit.Target}");

        var tick = Scene.Context.Ticks;
        Sandbox.m_KingDebug[(int)eFieldSide.FRONT].m_KingOnly = false;
        Sandbox.m_KingFlag = true;
        Sandbox.Step();
        Run(0.5);
        Assert.Equal((tick + 1, 6), (Scene.Context.Ticks, Units(eFieldSide.FRONT).Count));
        Assert.Equal(3, Units(eFieldSide.FRONT).Count(unit => Vec2.Distance(unit.m_DebugTargetPos, new Vec2(2, 1)) < 0.05f));
    }

    [Fact]
    public void Summoned_units_use_the_latest_values_of_their_row()
    {
        OpenSandbox();
        Sandbox.Records.Add();
        Sandbox.Records.Unit.m_ID = Nest;
        var row = M_UNIT_PARAM_DICT.Instance.Find(M_UNIT_PARAM_DICT.Instance.Find(Nest).m_DeadSkillSubUnitID);
        var usual = row.m_HPMaster;
        var points = new List<int>();
        foreach (var changed in new[] { usual, usual * 3 })
        {
            row.m_HPMaster = changed;
            Sandbox.m_AddFlag = true;
            Until(() => !Sandbox.m_AddFlag);
            points.Add(Scene.Context.FrontTeam.GetTeamLeader().GetEntrySubUnit(row.m_UnitID).HpMax);
        }

        row.m_HPMaster = usual;
        Assert.True(points[1] > points[0] * 2, string.Join(" then ", points));
    }

    [Fact]
    public void Developers_can_make_practice_open_the_sandbox()
    {
        OpenHome();
        AppManager.Instance.isUnitDebugMode = true;
        Home.FuncBattleStart(eBattleType.PRACTICE, "");
        Until(() => Scene_Battle.IsInstance && Scene.m_State == Scene_Battle.eState.UNIT_DEBUG);
        Sandbox.Leave();
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
    }

    [Fact]
    public void Saved_units_are_restored_and_a_damaged_list_is_empty()
    {
        var records = new SandboxRecords();
        records.Add();
        (records.Unit.m_ID, records.Unit.m_Level, records.Unit.Start) = (Archer, 7, new Vec2(1, -2));
        records.Add();
        records.Unit.m_Side = eFieldSide.BACK;
        records.Save();
        AppPlayerPrefs.LoadData();

        var loaded = new SandboxRecords();
        Assert.Equal(
            [(Archer, 7, eFieldSide.FRONT, new Vec2(1, -2)), (Archer, 7, eFieldSide.BACK, new Vec2(1, -2))],
            loaded.Units.Select(unit => (unit.m_ID, unit.m_Level, unit.m_Side, unit.Start)));

        loaded.Chosen = 1;
        loaded.Delete();
        Assert.Equal((1, 0), (loaded.Units.Count, loaded.Chosen));

        AppPlayerPrefs.Data.d_SET_DATA_KEY = AppPlayerPrefs.Data.d_SET_DATA_KEY[..^9];
        Assert.Empty(new SandboxRecords().Units);
    }

    private void OpenSandbox(int stage = 1)
    {
        AppManager.GameData.Battle = new ChosenBattle(SandboxPlan.Make(stage));
        _game.Open(nameof(AppManager.eScene.Battle));
        Until(() => Scene.m_State == Scene_Battle.eState.UNIT_DEBUG);
    }
}
