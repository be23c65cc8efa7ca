namespace Quillmoor.Game;

/// <summary>The weekly login bonus sheet.</summary>
public sealed class Menu_LoginBonusWindow : Menu_LoginBonusCommon
{
    protected override string BannerName => "login_normal_{0:D4}_XX";
}
