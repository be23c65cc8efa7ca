using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

/// <summary>Impatient players, who tap again before they see what the first tap opens.</summary>
public sealed class QuickTapsTests : OfflineGameTests
{
    [Theory]
    [InlineData("options", "Menu_OptionWindow.ClickBtn_Option(98)", "Menu_OptionWindow.ClickBtn_Option(99)")]
    [InlineData("home", "Scene_MenuCube.ClickProfile", "Scene_MenuCube.ClickProfile")]
    [InlineData("ranking", "Menu_RankingContent.ClickProfile", "Menu_RankingContent.ClickProfile")]
    public void Two_open_one_window(string where, string first, string second)
    {
        OpenHome();
        Action open = where switch
        {
            "options" => () => Home.PopOptionWindow(),
            "ranking" => () => Home.PopRankingWindow(new JumpWords([])),
            _ => () => { },
        };
        open();
        Run(2);
        var places = new[] { first, second }
            .Select(call => _game.World.Taps.FindClickable().First(one => one.Key.Calls.Contains(call)).Value)
            .ToArray();
        var before = Count();
        foreach (var place in places)
        {
            Press(place);
            var pointer = Devices.Pointer;
            (pointer.IsDown, pointer.WasReleased) = (false, true);
            _game.Frames(1);
            pointer.WasReleased = false;
        }

        Run(1);
        Assert.Equal(before + 1, Count());
    }

    private int Count() => _game.World.FindAll<Menu_PopupWindowBase>().Count();
}
