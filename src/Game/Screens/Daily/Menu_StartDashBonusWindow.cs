namespace Quillmoor.Game;

/// <summary>The sheet of the first days of a new player.</summary>
public sealed class Menu_StartDashBonusWindow : Menu_LoginBonusCommon
{
    protected override string BannerName => "login_startdash_{0:D4}_XX";
}
