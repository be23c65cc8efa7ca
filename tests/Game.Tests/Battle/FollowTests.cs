using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>After a battle players can send friend requests to the others.</summary>
public sealed class FollowTests : OfflineGameTests
{
    [Fact]
    public void Friend_requests_after_a_battle_stop_at_the_friend_limit()
    {
        var asked = new List<string>();
        RecordContext.SendTask = task =>
        {
            asked.Add($"{task.GetParam()[AppConfigParam.MODE]} {task.GetParam()[AppConfigParam.ID]}");
            return true;
        };
        var window = Util.Create<Battle_ResultFollowWindow>(AppManager.GetPopupNode);
        window.Setup(48, 50, [.. Enumerable.Range(1, 3).Select(id => new T_USER_PROFILE { m_UserID = id, m_DisplayName = $"Player {id}" })]);
        Assert.Equal("<color=#FFFFFF>48</color>/50", window.m_Text.Text);
        Run(1);

        var buttons = window.Node.AllBelow<Battle_ResultFollowContent>().Where(row => row.Node.Active).Select(row => row.m_Button.Node).ToArray();
        foreach (var (button, count) in buttons.Zip([49, 50, 50]))
        {
            Drag(OnScreen(new(button.Position.X, button.Position.Y)));
            Assert.Equal($"<color=#B9DB62>{count}</color>/50", window.m_Text.Text);
        }

        _game.Tap("Btn_OK");
        Until(() => !window.IsAlive());
        Assert.Equal(["Push 1", "Push 2"], asked);
    }
}
