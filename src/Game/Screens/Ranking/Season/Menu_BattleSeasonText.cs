using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Counts down to the end of the arena season. The two lowest ranks have no seasons.</summary>
public sealed class Menu_BattleSeasonText : Component
{
    /// <summary>Seconds after a season's end until the next one is asked for, as the server's clock may be a little behind.</summary>
    private const float BetweenSeasons = 2;

    public Label m_SeasonText;

    private readonly DateTime_Remain _remain = new();
    private bool _isKnown;

    protected override void OnStart()
    {
        m_SeasonText.Text = "";
        Request();
    }

    protected override void OnStep()
    {
        // The open home may show the player's promotion.
        var isRanked = AppManager.UserData.m_T_ARENA_RANK.m_RankID >= T_ARENA_RANK.FirstRankedID;
        _remain.m_RemainText = isRanked ? m_SeasonText : null;
        if (!isRanked)
        {
            m_SeasonText.Text = M_MESSAGE_MULTI_DICT.GetText("timeCom_Remain_Days", "---");
        }

        if (!_isKnown)
        {
            return;
        }

        _remain.Update();
        if (_remain.m_TimeEnd)
        {
            _isKnown = false;
            After(BetweenSeasons, Request);
        }
    }

    private void Request()
    {
        if (AppManager.UserData.m_UserID > 0)
        {
            var call = new SERVER_TASK_SEASON_TEXT();
            call.RequestData();
            AppManager.Server.Ask(this, call, Begin);
        }
    }

    private void Begin(SERVER_TASK_SEASON_TEXT answer)
    {
        if (DateText.TryParse(answer.m_RewardDatetime, out _))
        {
            // A server that doesn't know the next season's end yet would be asked all the time.
            _isKnown = !_remain.SetTargetDatetime(answer.m_RewardDatetime);
        }
    }
}
