using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Counts down to the end of the arena season. The two lowest ranks have no seasons.</summary>
public sealed class Menu_BattleSeasonText : Component
{
    public Label m_SeasonText;

    private readonly DateTime_Remain _remain = new();
    private bool _isKnown;

    protected override void OnStart()
    {
        m_SeasonText.Text = "";
        if (AppManager.UserData.m_UserID > 0 && AppManager.UserData.m_T_ARENA_RANK.m_RankID >= T_ARENA_RANK.FirstRankedID)
        {
            var call = new SERVER_TASK_SEASON_TEXT();
            call.RequestData();
            AppManager.Server.Ask(this, call, Begin);
        }
    }

    protected override void OnStep()
    {
        if (_isKnown)
        {
            _remain.Update();
        }
    }

    private void Begin(SERVER_TASK_SEASON_TEXT answer)
    {
        if (DateText.TryParse(answer.m_RewardDatetime, out _))
        {
            _remain.m_RemainText = m_SeasonText;
            _remain.SetTargetDatetime(answer.m_RewardDatetime);
            _isKnown = true;
        }
    }
}
