using System.Globalization;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The players' chat stamps: one balloon each, above their own side.</summary>
public sealed class ChatStamps : Component, IBattleShow
{
    private static Scene_Battle Scene => Scene_Battle.Instance;

    /// <summary>Sends a stamp of the local player.</summary>
    public void PushChatStamp(int stamp)
    {
        Scene.Context.Info.m_Quest.m_PushChatStamp++;
        PushChatStamp(Scene.m_MyPlayer!, stamp);
        Scene.SendChatStamp(stamp);
    }

    /// <summary>A computer opponent may answer stamps of the player's own side.</summary>
    public void PushChatStamp(Battle_Player player, int stamp)
    {
        var isBack = player.GetMyTeam() != Scene.m_DefTeam;
        if (!isBack)
        {
            player.GetOpponentTeam().GetTeamLeader().SetAIRecvMessage(stamp);
        }

        var name = string.Create(CultureInfo.InvariantCulture, $"StampChat_Player_{player.m_PlayerNo}");
        Scene.m_Node_Chat.Find(name)?.Destroy();
        var balloon = Scene.PopupWindow(nameof(Battle_StampChat), Scene.m_Node_Chat);
        balloon.Name = name;
        balloon.Get<Battle_StampChat>().SetStamp(stamp);
        balloon.Get<Battle_StampChat>().SetPosIndex(
            isBack,
            column: Scene.FromLeft(player.GetMyTeam()).IndexOf(player));
        if (player != Scene.m_MyPlayer)
        {
            AppManager.Audio.PlaySE(eResSE.SE_WIN_OPEN);
        }
    }
}
