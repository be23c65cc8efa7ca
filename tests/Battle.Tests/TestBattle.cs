using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>A battle of two players on one client, without a window or a lockstep.</summary>
internal sealed class TestBattle
{
    private readonly InputDelay _delay = new(players: 2);

    public TestBattle(BattleSettings settings = null, IBattleShow show = null)
    {
        Context = new BattleContext(settings ?? new BattleSettings(), show);
        Front = Context.AddPlayer(eGameMode.CPU);
        Back = Context.AddPlayer(eGameMode.CPU);
        FrontKing = PutKing(Front);
        BackKing = PutKing(Back);
        Context.BattleStart();
    }

    public BattleContext Context { get; }

    public Battle_Player Front { get; }

    public Battle_Player Back { get; }

    public Battle_StageUnit FrontKing { get; }

    public Battle_StageUnit BackKing { get; }

    /// <summary>One of the game's own cards.</summary>
    public static UNIT_INFO Card(int unitID)
    {
        var info = new UNIT_INFO();
        info.SetDataParam(new T_UNIT_DATA { m_UnitID = unitID });
        return info;
    }

    /// <summary>A card of an ordinary unit with a sword; the change adapts it to the test.</summary>
    public static UNIT_INFO Card(Action<M_UNIT_PARAM> change = null)
    {
        var row = new M_UNIT_PARAM
        {
            m_UnitID = 900001,
            m_ClassID = 1,
            m_PutCount = 1,
            m_Size = 1,
            m_Weight = 1,
            m_CollisionSize = 0.2f,
            m_HitCollisionSize = 0.25f,
            m_MoveSpeed = 2,
            m_HPMaster = 500,
            m_SkillType = SkillType.ATTACK_SWORD,
            m_AttackPower = 50,
            m_AttackSpeed = 1,
            m_AttackSearchRange = 6,
            m_AttackRange = 1,
            m_AttackDamageRange = 1,
            m_AttackThrowSpeed = 20
        };
        change?.Invoke(row);
        var info = new UNIT_INFO();
        info.SetDataParam(new T_UNIT_DATA { m_UnitID = row.m_UnitID }, row);
        return info;
    }

    public static Battle_StageUnit Put(Battle_Player player, Vec2 pos, Action<M_UNIT_PARAM> change = null) =>
        Put(player, pos, Card(change));

    public static Battle_StageUnit Put(Battle_Player player, Vec2 pos, UNIT_INFO card) =>
        player.CmdAddStageUnit(card, pos);

    public void Tick(int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            Context.Players.ForEach(_delay.Send);
            Context.Tick(_delay.Receive());
        }
    }

    /// <summary>The same, counted from the tick that executes the decisions made so far.</summary>
    public void CarryOut(int count = 1) => Tick(InputDelay.Ticks + count);

    private Battle_StageUnit PutKing(Battle_Player player)
    {
        var post = Context.GetPost(player.GetFieldSide(), eJobTitle.KING);
        return Put(player, post, row => (row.m_UnitID, row.m_KingUnit, row.m_TowerUnit, row.m_HPMaster) = (1, 1, 1, 4000));
    }
}
