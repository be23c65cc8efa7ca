namespace Quillmoor.Game;

/// <content>What a chance battle adds: a panel before the opening and after the result.</content>
public sealed partial class Scene_Battle
{
    /// <summary>None in ordinary battles.</summary>
    private Event_Chance_Bounus m_Event_ChanceSystem;

    private void MakeChancePanel()
    {
        if (!Plan.IsChanceBattle)
        {
            return;
        }

        m_Event_ChanceSystem = Event_Chance_Bounus.Create(m_Node_Chat, Plan.Chance);
        if (Plan.TagMatch is { Bosses: [var boss, ..] })
        {
            m_Event_ChanceSystem.SetBoss(boss);
        }
        else
        {
            m_Event_ChanceSystem.SetHuman(Plan.Seats[m_DefTeam.GetOpponentTeam().GetTeamLeader().m_PlayerNo]);
        }

        LogChance(AppConfig.ANALYTICS_EVENT_CHANCEBATTLE_CREATE);
    }

    /// <summary>True while the panel fills the screen, before anything else of the opening.</summary>
    private bool IsChanceOpening()
    {
        if (m_Event_ChanceSystem is null || m_IntroAnim is not null)
        {
            return false;
        }

        if (!m_Event_ChanceSystem.Node.Active)
        {
            m_Event_ChanceSystem.PlayStart();
        }

        MoveByTick(m_Event_ChanceSystem.m_MainAnimator);
        if (!m_Event_ChanceSystem.m_MainAnimator.GetBool("end"))
        {
            return true;
        }

        m_Event_ChanceSystem.Stop();
        return false;
    }

    private void PlayChanceResult()
    {
        if (m_MyPlayer is null)
        {
            // The prize belongs to those who have fought.
            m_Event_ChanceSystem?.Node.Destroy();
            m_Event_ChanceSystem = null;
        }

        if (m_Event_ChanceSystem is not null)
        {
            LogChance(AppConfig.ANALYTICS_EVENT_CHANCEBATTLE_END);
            m_Event_ChanceSystem.PlayResult(m_BattleResult, DeckOf(m_MyPlayer ?? m_DefTeam.GetTeamLeader()), SetResultNext);
        }
    }

    private void LogChance(string name) => Analytics.LogEvent(
        name,
        ("id", m_BattleResult == GameData.eBattleResult.WIN ? 1 : 0),
        ("level", Plan.Chance.m_ChanceID),
        ("num", (int)Plan.Chance.m_ChanceType));

    /// <summary>True once the player has seen the prize, and the other windows may follow.</summary>
    private bool IsChanceSeen()
    {
        if (m_Event_ChanceSystem is null)
        {
            return true;
        }

        if (!m_Event_ChanceSystem.IsTapped)
        {
            m_Event_ChanceSystem.TapResult();
            return false;
        }

        return m_Event_ChanceSystem.IsWait();
    }
}
