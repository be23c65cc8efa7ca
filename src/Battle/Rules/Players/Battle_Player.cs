using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>One participant of a battle, human or computer. Each folder beside this one holds one of its duties.</summary>
public sealed partial class Battle_Player
{
    private const uint SeedSpread = 2654435761;

    /// <summary>The participant's number in the battle, used in commands.</summary>
    public readonly int m_PlayerNo;

    public eGameMode m_PlayerType;

    /// <summary>The participant of the lockstep whose input carries this player's commands.</summary>
    public SimpleSyncPlayer m_SyncPlayer;

    public int m_NetworkPlayerID;
    public readonly BattleInfoPlayer m_BattleInfoPlayer = new();

    // The scene stops players during scripted moments.
    public bool m_AIStop;
    public bool m_MoveStop;
    public bool m_AttackStop;
    public bool m_CostStop;

    private Battle_PlayerTeam _playerTeam;

    /// <summary>The computer's own dice. Only some clients run it, so it must not touch those of the battle.</summary>
    internal readonly ssRandom m_AIRandom = new();

    public Battle_Player(BattleContext context, int playerNo)
    {
        Context = context;
        m_PlayerNo = playerNo;
        m_NetworkPlayerID = playerNo + 1;
        m_SyncPlayer = new SimpleSyncPlayer((byte)m_NetworkPlayerID, "");
        m_BattleInfoPlayer.m_PlayeNo = playerNo;
        context.Info.m_Player.Add(m_BattleInfoPlayer);
        m_AIRandom.rand_init((context.Settings.Seed + (uint)playerNo + 1) * SeedSpread);
        _talkRandom.rand_init(m_AIRandom.State.X);
    }

    public BattleContext Context { get; }

    public bool IsHuman => m_PlayerType == eGameMode.HUMAN;

    public Battle_PlayerTeam GetMyTeam() => _playerTeam;

    public Battle_PlayerTeam GetOpponentTeam() => _playerTeam.GetOpponentTeam();

    /// <summary>FRONT stands at negative y, on every client.</summary>
    public eFieldSide GetFieldSide() => _playerTeam.m_FieldSide;

    public void SetTeam(Battle_PlayerTeam team) => _playerTeam = team;

    /// <summary>The player's turn in every tick, right after its commands.</summary>
    public void SyncUpdate()
    {
        AddStageUnitFromList();
        if (!Context.IsBattle && !Context.isUnitDebugMode)
        {
            return;
        }

        UpdateKingArea();

        // A skill that removes itself leaves its place to the next one, which then waits for a tick.
        for (var i = 0; i < m_BattleSkillList.Count; i++)
        {
            m_BattleSkillList[i].SyncUpdate();
        }

        UpdateActionGauge();
        AIMain();
        if (Context.m_TagMatchBattle && m_PlayerNo == 0)
        {
            GetOpponentTeam().GetTeamLeader()?.SyncUpdate();
        }
    }
}
