using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A recorded battle, shown as an open book: both sides, the result or the number of views, and a button to replay it.</summary>
[UsesAnimation("Menu_BattleRecordContent", Sets = "close")]
public sealed class Menu_BattleRecordContent : Component
{
    public BattleRecordSide[] m_PlayerData = [];

    /// <summary>Indexed by <see cref="GameData.eBattleResult"/>.</summary>
    public Node[] m_Image_Result = [];

    public Node m_Node_View;
    public Label m_Views;
    public Label m_Text_Time;
    public Node m_Btn_Image;

    private BATTLE_RECORD _record;
    private int _rank;

    /// <summary>Other rules would show another battle.</summary>
    private bool IsOfThisVersion => _record.m_LOG_RESULT.m_ReplayVer == VersionManager.Battle;

    private bool IsWorldBattle => _record.m_WORLD_BATTLE_LOG.m_LogID != 0;

    /// <param name="rank">The rank whose battles are listed; ignored for the player's own.</param>
    public void Setup(BATTLE_RECORD record, int rank)
    {
        (_record, _rank) = (record, rank);
        var battle = RecordedBattle.Of(record, GameData.UserID);
        m_PlayerData[0].Setup(battle.First);
        m_PlayerData[1].Setup(battle.Second);
        foreach (var (result, ribbon) in m_Image_Result.Index())
        {
            ribbon.Active = !IsWorldBattle && result == (int)battle.Result;
        }

        m_Node_View.Active = IsWorldBattle;
        m_Views.Text = string.Create(
            CultureInfo.InvariantCulture, $"{record.m_WORLD_BATTLE_LOG.m_ViewCount} {M_MESSAGE_MULTI_DICT.GetText("mesReply_View")}");

        // A battle from when the clock was ahead has no age yet.
        var fought = record.m_LOG_RESULT.m_Datetime;
        m_Text_Time.Text = DateText.IsNowWithin(fought, "") ? AppDateTime.GetBeforeStringL_FromString(fought) : "";
        Util.SetBtnEnable(m_Btn_Image, IsOfThisVersion);
        m_Btn_Image.GetBelow<Picture>().TakesTaps = true;
    }

    public void Click_Seek()
    {
        if (!IsOfThisVersion)
        {
            var reason = _record.m_LOG_RESULT.m_ReplayVer == 0 ? "mesReply_NoRecording" : "mesReply_OtherVersion";
            AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText(reason));
            return;
        }

        if (IsWorldBattle)
        {
            _record.m_WORLD_BATTLE_LOG.m_ViewCount++;
            new SERVER_TASK_BATTLE_REPLAY().Request(_record.m_WORLD_BATTLE_LOG.m_LogID);
        }

        Node.Get<Animator>().SetTrigger("close");
        Scene_MenuCube.Instance.ReplayStart(_record, IsWorldBattle ? EReplayType.eWorldBattle : EReplayType.eBattleReplay, _rank);
    }
}
