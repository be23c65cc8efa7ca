using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The title while the game's data is downloaded.</summary>
public sealed class DownloadTests : OfflineGameTests
{
    [Theory]
    [InlineData(AppServerUtil.NoAnswer)]
    [InlineData(1)]
    public void The_game_starts_without_the_units_of_the_loading_screen(int status)
    {
        OpenHome();
        AppManager.Instance.ReStart();
        Until(() => Scene_LoginTitle.IsInstance && Scene_LoginTitle.Instance.m_Btn_Nodes[0].ActiveInTree);
        var (server, lost) = (AppManager.Server.Rules, 0);
        AppManager.Server.Rules = call =>
        {
            if (!call.Values.Contains("M_UNIT_BOOT"))
            {
                return server(call);
            }

            lost++;
            return new ServerAnswer(new RESPONSE_STATUS { statusCode = status, DateTime = "" }, "");
        };
        Scene_LoginTitle.Instance.TapStart();
        Until(AppManager.Instance.IsPopupMessage);
        Run(1);
        _game.Tap("Btn_OK_Page");
        Until(() => Scene_LoginTitle.Instance.m_MessageTips.Node.ActiveInTree);
        Until(() => Scene_MenuCube.IsInstance && Home.IsStepExec);
        Assert.NotEqual(0, lost);
    }
}
