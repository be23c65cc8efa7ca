using Quillmoor.Engine;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

public sealed class CurseTests : OfflineGameTests
{
    [Fact]
    public void A_cursed_unit_shows_its_remaining_seconds()
    {
        AppManager.GameData.Battle = new ChosenBattle(PracticeBattle.Make("story=1-5"));
        _game.Open(nameof(AppManager.eScene.Battle));
        var scene = Scene_Battle.Instance;
        Until(() => scene.m_State == Scene_Battle.eState.MAIN && !scene.m_SimpleSyncManager.IsPaused());
        var king = scene.m_MyPlayer.GetKing();
        king.SetDeathPronouncement(9.4f);
        Run(1.5);

        var seconds = scene.Node.AllBelow<Label>().Single(label => label.Node.Name == "Seconds" && label.IsRunning);
        Assert.Equal($"{(int)king.m_DeathPronouncementTime}", seconds.Text);
        Assert.InRange(king.m_DeathPronouncementTime, 7, 9);
    }
}
