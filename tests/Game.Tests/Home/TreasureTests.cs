using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class TreasureTests : OfflineGameTests
{
    [Fact]
    public void After_quitting_with_an_open_capsule_its_contents_are_shown_once()
    {
        Scene_MenuCube.SetBootMenu(Scene_MenuCube.eMenu.BATTLE);
        OpenHome();
        var coins = AppManager.UserData.GetCoin();
        _game.Tap("Slot_0");
        Run(0.5);
        _game.Tap("Btn_Star");
        Until(() => AppManager.UserData.GetCoin() > coins);
        Assert.Null(_game.World.FindFirst<Battle_ResultRewardWindow>());

        AppPlayerPrefs.LoadData();
        OpenHome();
        Until(() => _game.World.FindFirst<Battle_ResultRewardWindow>() is not null);
        _game.World.FindFirst<Battle_ResultRewardWindow>().EndClose();
        Run(1);
        OpenHome();
        Run(2);
        Assert.Null(_game.World.FindFirst<Battle_ResultRewardWindow>());
    }

    /// <summary>The season's result is requested before the contents are shown.</summary>
    [Fact]
    public void A_lost_request_leaves_the_contents_that_wait_for_the_home()
    {
        UnseenRewards.KeepCapsules([new M_REWARD_APPLY { m_ApplyType = eApplyType.ITEM, m_ApplyID = ITEM_ID.COIN, m_ApplyNum = 5 }]);
        UnseenRewards.Expect(new SERVER_TASK_RANK_RESULT_LIST());
        OpenHome();
        Until(() => _game.World.FindFirst<Battle_ResultRewardWindow>() is not null);
    }
}
