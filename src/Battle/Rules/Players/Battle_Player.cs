using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>A participant of a battle, human or computer. The folders next to this one hold its responsibilities.</summary>
public sealed partial class Battle_Player
{
    private const uint SeedSpread = 2654435761;

    /// <summary>The participant's number in the battle, as used in commands.</summary>
    public readonly int m_PlayerNo;

    public eGameMode m_PlayerType;

    /// <summary>The participant of the lockstep whose input carries this player's commands.</summary>
    public SimpleSyncPlayer m_SyncPlayer;

    public int m_NetworkPlayerID;
    public readonly BattleInfoPlayer m_BattleInfoPlayer = new();

    // Set by the scene during scripted moments.
    public bool m_AIStop;
    public bool m_MoveStop;
    public bool m_AttackStop;
    public bool m_CostStop;

    private Battle_PlayerTeam _playerTeam = null!;

    /// <summary>Random numbers of the computer. It only runs on some clients, so it must not use those of the battle.</summary>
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

    /// <summary>FRONT is at negative y on every client.</summary>
    public eFieldSide GetFieldSide() => _playerTeam.m_FieldSide;

    public void SetTeam(Battle_PlayerTeam team) => _playerTeam = team;

    /// <summary>Updates the player in every tick, right after its commands.</summary>
    public void SyncUpdate()
    {
        AddStageUnitFromList();
        if (!Context.IsBattle && !Context.isUnitDebugMode)
        {
            return;
        }

        UpdateKingArea();

        // When a skill removes itself, the next one moves to its index and isn't updated in this tick.
        for (var i = 0; i < m_BattleSkillList.Count; i++)
        {
            m_BattleSkillList[i].SyncUpdate();
        }

        UpdateActionGauge();
        AIMain();
        if (Context.m_TagMatchBattle && m_PlayerNo == 0)
        {
            GetOpponentTeam().m_PlayerList.FirstOrDefault()?.SyncUpdate();
        }
    }
}
