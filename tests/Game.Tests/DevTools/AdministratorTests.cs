using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>The account of somebody who runs the game.</summary>
public sealed class AdministratorTests : OfflineGameTests
{
    [Theory]
    [InlineData(T_USER_DATA.eAccess.USER)]
    [InlineData(T_USER_DATA.eAccess.ADMIN)]
    public void An_administrator_has_the_developers_box_and_stays_out_of_the_analytics(T_USER_DATA.eAccess access)
    {
        _game.ComeAs(beginner: null, hoursLater: 0, (player, _) => player.Data.m_Access = access);
        OpenHome();
        AppManager.GameData.Load_Start();
        Until(AppManager.GameData.Load_End);
        Run(0.1);
        var isPlayer = access == T_USER_DATA.eAccess.USER;
        Assert.Equal((isPlayer, !isPlayer), (Analytics.IsCollecting, Home.Node.GetBelow<Menu_Battle>().m_DebugBox.Active));
        Analytics.IsCollecting = true;
    }
}
