using System.Collections;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Watching replays and live battles. Afterwards the player returns to where the battle was chosen.</content>
public sealed partial class Scene_MenuCube
{
    private const long LongestReplayFile = 1024 * 1024;

    /// <param name="rank">For a world battle, the rank whose list contains it.</param>
    public void ReplayStart(BATTLE_RECORD record, EReplayType type, int rank)
    {
        var isOwn = type == EReplayType.eBattleReplay;
        ReplayStart(record.m_LOG_RESULT.m_RoomName, isOwn ? "Pop:ProfileUser:1" : $"Pop:Ranking:2:{rank}", isOwn);
    }

    /// <summary>Downloads a recorded battle and shows it, or an error message if that fails.</summary>
    /// <param name="entry">A jump to run on return.</param>
    /// <param name="isOwn">Whether to show the battle from the player's own side.</param>
    public void ReplayStart(string room, string entry, bool isOwn)
    {
        AppManager.Audio.PlaySE(eResSE.SE_BATTLE_START);
        AppManager.Instance.PushClickMask(this);
        Run(LoadFile(room, entry, isOwn));
    }

    /// <summary>Watches a battle live.</summary>
    /// <param name="userID">The player from whose side the battle is shown.</param>
    /// <param name="entry">A jump to run on return.</param>
    public void GoWatch(string room, eBattleType type, int userID, string entry)
    {
        Choose(new ChosenBattle(type) { Room = { m_RoomName = room }, m_WatchingUserID = userID }, entry);
        AppManager.Instance.ChangeScene(nameof(AppManager.eScene.Matching), loadingInfo: false);
    }

    private IEnumerator LoadFile(string room, string entry, bool isOwn)
    {
        var file = Web.Get(AppConfig.GetReplayFileName(room), LongestReplayFile);
        while (!file.IsDone)
        {
            // The answer to any call hides the sign.
            AppManager.Instance.SetTaskLoading(true);
            yield return null;
        }

        AppManager.Instance.SetTaskLoading(false);
        AppManager.Instance.PopClickMask(this);
        if (!file.IsSuccess || ReplayUtils.LoadData(file.Text) is not { } plan)
        {
            AppManager.Instance.ErrorMessage(Menu_MessagePopup.eMode.OK_TAP, M_MESSAGE_MULTI_DICT.GetText("mesReply_Fail"), eRecoveryMode.NONE);
            yield break;
        }

        AppManager.GameData.Battle = new ChosenBattle(plan with { m_ReplayInType = isOwn ? 1 : 0 });
        PushBootMenu(entry);
        AppManager.Instance.ChangeScene(nameof(AppManager.eScene.Battle), loadingInfo: true);
    }
}
