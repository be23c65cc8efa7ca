namespace Quillmoor.Game;

/// <summary>The login bonus sheet for a new player's first days.</summary>
public sealed class Menu_StartDashBonusWindow : Menu_LoginBonusCommon
{
    protected override string BannerName => "login_startdash_{0:D4}_XX";
}
