using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A mission, shown as a note on the board.</summary>
public sealed class Menu_MissionContent : Component
{
    /// <summary>The highest id of regular missions, which have no end.</summary>
    private const int LastRegular = 9999;

    /// <summary>The paper: cream, or gold when the reward can be collected.</summary>
    public Image_Change m_WinPlate;

    public Image_Change m_Pin;

    /// <summary>The reward, or the first two of a set.</summary>
    public Small_Prize m_Prize;

    public Small_Prize[] m_SetPrizes = [];
    public Label m_Text_Message;
    public Label m_Text_Progress;
    public Picture m_Image_Progress;
    public Node m_Node_Get;
    public Node m_Node_Go;

    /// <summary>The mission's end time, or the mark of a regular mission.</summary>
    public Node m_Node_Info;

    public Image_Change m_InfoSign;
    public Label m_Text_DeadLine;

    private Menu_MissionListWindow _menuMissionWindow;
    private QUEST_DATA _questData;

    public void Setup(Menu_MissionListWindow window, QUEST_DATA mission, List<M_GIFT_REWARD> groups)
    {
        (_menuMissionWindow, _questData) = (window, mission);
        var row = mission.m_M_QUEST;
        m_Node_Get.Active = m_Node_Go.Active = m_Node_Info.Active = false;
        if (!IsWhole(row))
        {
            Log.Info($"Mission {row.m_QuestID} has goals without rewards.");
            m_Text_Message.Text = $"error {row.m_QuestID}";
            m_Text_Progress.Text = "----";
            ShowRewards([]);
            return;
        }

        var goal = row.m_TypeNumArray[mission.Step];
        var (type, id, count) = (row.m_ApplyTypeArray[mission.Step], row.m_ApplyIDArray[mission.Step], row.m_ApplyNumArray[mission.Step]);
        ShowRewards(type == eApplyType.GROUP_SET
            ? [.. groups.Where(member => member.m_GroupID == id).Select(member => (member.m_ApplyType, member.m_ApplyID, count * member.m_ApplyNum))]
            : [(type, id, count)]);
        m_Text_Message.Text = Message(row, goal);
        m_Text_Progress.Text = string.Create(CultureInfo.InvariantCulture, $"{mission.Value}/{goal}");
        m_Image_Progress.Fill = goal > 0 ? Math.Min((float)mission.Value / goal, 1) : 1;

        m_WinPlate.ChangeIndex(mission.IsReward ? 1 : 0);
        m_Pin.ChangeIndex(mission.IsReward ? 1 : 0);
        m_Node_Get.Active = mission.IsReward;
        m_Node_Go.Active = !mission.IsReward;
        Util.SetBtnEnable(m_Node_Go, row.m_JumpStr != "");
        var hasEnd = row.m_EndDatetime != "";
        m_Node_Info.Active = hasEnd || row.m_QuestID <= LastRegular;
        m_InfoSign.ChangeIndex(hasEnd ? 0 : 1);
        m_Text_DeadLine.Text = hasEnd
            ? AppDateTime.GetRemainStringPack_FromString("timeCom_Title_DeadLine", row.m_EndDatetime, "")
            : M_MESSAGE_MULTI_DICT.GetText("timeCom_NoDeadLine");
    }

    public void ClickSetup()
    {
        if (m_Node_Get.Active)
        {
            AppManager.Audio.PlaySE(eResSE.SE_OK);
            _menuMissionWindow.QuestSetpup(_questData);
        }
    }

    public void Click_GoJump()
    {
        Scene_MenuCube.Instance.Queue_GoJump(_questData.m_M_QUEST.m_JumpStr);
        _menuMissionWindow.AnimClose(eResSE.SE_NUM);
    }

    /// <summary>The goal is a number or, in some texts, the name of a rank.</summary>
    private static string Message(M_QUEST row, int goal)
    {
        const string rank = "{ARENA_RANK}";
        var text = row.GetMessage();
        return text.Contains(rank)
            ? text.Replace(rank, M_ARENA_BATTLE_LIST.Instance.FindID(goal)?.GetName() ?? "")
            : TextFormat.Fill(text, goal);
    }

    private static bool IsWhole(M_QUEST row) =>
        row.m_ApplyTypeArray.Length == row.m_TypeNumArray.Length
        && row.m_ApplyIDArray.Length == row.m_TypeNumArray.Length
        && row.m_ApplyNumArray.Length == row.m_TypeNumArray.Length;

    /// <summary>A single reward is large, two are side by side.</summary>
    private void ShowRewards((eApplyType Type, int ID, int Count)[] rewards)
    {
        m_Prize.Node.Active = rewards.Length == 1;
        if (rewards.Length == 1)
        {
            m_Prize.Setup(rewards[0].Type, rewards[0].ID, rewards[0].Count);
        }

        foreach (var (place, prize) in m_SetPrizes.Index())
        {
            prize.Node.Active = rewards.Length > 1 && place < rewards.Length;
            if (prize.Node.Active)
            {
                prize.Setup(rewards[place].Type, rewards[place].ID, rewards[place].Count);
            }
        }
    }
}
