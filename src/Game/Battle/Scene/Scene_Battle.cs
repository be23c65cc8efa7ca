using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The battle on the screen. It builds a <see cref="BattleContext"/>, drives it, and owns what the views share: the field's geometry,
/// its cameras and the places for what comes and goes. What happens in the battle reaches the views by themselves, see
/// <see cref="BattleShows"/>.
/// </summary>
public sealed partial class Scene_Battle : SingletonSceneBase<Scene_Battle>
{
    /// <summary>Set before the scene loads: the battle to play.</summary>
    public static BattlePlan s_Plan { get; set; }

    /// <summary>The battle; none until the scene has been set up.</summary>
    public BattleContext Context { get; private set; }

    public BattlePlan Plan { get; private set; }

    public Battle_Player m_MyPlayer { get; private set; }

    public override bool InitScene()
    {
        Plan = s_Plan;
        BuildStage();
        BuildBattle();
        StartLockstep();
        m_FadeSkipFlag = false;
        return true;
    }

    private void BuildBattle()
    {
        var settings = new BattleSettings
        {
            BattleType = Plan.BattleType,
            Seed = Plan.Seed,
            PlayersPerTeam = Plan.PlayersPerTeam,
            Obstacles = m_StageLayout.Obstacles,
            RoutePoints = m_StageLayout.RoutePoints,
        };
        Context = new BattleContext(settings, new BattleShows(Node)) { LocalPlayerNo = Plan.LocalPlayerNo };
        m_ReverseFlg = Plan.LocalPlayerNo >= Plan.PlayersPerTeam;
        foreach (var seat in Plan.Seats)
        {
            Context.AddPlayer(seat.Type).m_EntryUnitList.AddRange(seat.Units);
        }

        m_MyPlayer = Context.GetFindPlayer(Plan.LocalPlayerNo);
        foreach (var player in Context.Players)
        {
            player.PutMainUnits();
        }

        Context.FrontTeam.PlayerBattleInit(Plan.AILevel);
        Context.BackTeam.PlayerBattleInit(Plan.AILevel);
    }
}
