using Quillmoor.Battle;

namespace Quillmoor.Game;

/// <content>The panel of a chance battle, shown before the opening and after the result.</content>
public sealed partial class Scene_Battle
{
    /// <summary>Null in ordinary battles.</summary>
    private Event_Chance_Bounus? _chanceEvent;

    /// <summary>
    /// Set during the panel's opening in a replay that doesn't show it. Its ticks still have to pass, as the players' inputs are counted
    /// from before it.
    /// </summary>
    private bool IsPassingOverChance =>
        !Plan.AnnouncesChance && _chanceEvent?.Node.Active == true && m_SimpleSyncManager.State == SyncState.RUNNING;

    private void MakeChancePanel()
    {
        if (!Plan.IsChanceBattle)
        {
            return;
        }

        _chanceEvent = Event_Chance_Bounus.Create(m_Node_Chat, Plan.Chance);
        if (Plan.TagMatch is { Bosses: [var boss, ..] })
        {
            _chanceEvent.SetBoss(boss);
        }
        else
        {
            _chanceEvent.SetHuman(Plan.Seats[m_DefTeam.GetOpponentTeam().GetTeamLeader().m_PlayerNo]);
        }

        LogChance(AppConfig.ANALYTICS_EVENT_CHANCEBATTLE_CREATE);
    }

    /// <summary>True while the panel fills the screen, before the rest of the opening.</summary>
    private bool IsChanceOpening()
    {
        if (_chanceEvent is null || _introAnim.GetBool("start"))
        {
            return false;
        }

        if (!_chanceEvent.Node.Active)
        {
            _chanceEvent.PlayStart(isMuted: !Plan.AnnouncesChance);
        }

        MoveByTick(_chanceEvent.m_MainAnimator);
        if (!_chanceEvent.m_MainAnimator.GetBool("end"))
        {
            return true;
        }

        _chanceEvent.Stop();
        return false;
    }

    /// <summary>Whether the server has said what the player gets.</summary>
    private bool IsChanceAnswered => _chanceEvent is null || m_MyPlayer is null || m_TaskBattleResult is null or { IsStateOK: true };

    private void PlayChanceResult()
    {
        if (m_MyPlayer is null)
        {
            // Spectators get no reward.
            _chanceEvent?.Node.Destroy();
            _chanceEvent = null;
        }

        if (_chanceEvent is not null)
        {
            LogChance(AppConfig.ANALYTICS_EVENT_CHANCEBATTLE_END);
            var isPaid = m_TaskBattleResult is null or { m_IsPutOff: true } or { m_chanceRewardData.Count: > 0 };
            _chanceEvent.PlayResult(m_BattleResult, isPaid, DeckOf(m_MyPlayer ?? m_DefTeam.GetTeamLeader()), SetResultNext);
        }
    }

    private void LogChance(string name) => Analytics.LogEvent(
        name,
        ("id", m_BattleResult == GameData.eBattleResult.WIN ? 1 : 0),
        ("level", Plan.Chance.m_ChanceID),
        ("num", (int)Plan.Chance.m_ChanceType));

    /// <summary>True when the player has seen the reward, and the other windows may follow.</summary>
    private bool IsChanceSeen()
    {
        if (_chanceEvent is null)
        {
            return true;
        }

        if (!_chanceEvent.IsTapped)
        {
            _chanceEvent.TapResult();
            return false;
        }

        return _chanceEvent.IsWait();
    }
}
