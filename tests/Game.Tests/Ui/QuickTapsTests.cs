using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

/// <summary>Impatient players, who tap again before they see what the first tap opens.</summary>
public sealed class QuickTapsTests : OfflineGameTests
{
    [Theory]
    [InlineData("options", "Menu_OptionWindow.ClickBtn_Option(98)", "Menu_OptionWindow.ClickBtn_Option(99)")]
    [InlineData("home", "Scene_MenuCube.ClickProfile", "Scene_MenuCube.ClickProfile")]
    [InlineData("ranking", "Menu_RankingContent.ClickProfile", "Menu_RankingContent.ClickProfile")]
    public void Two_taps_open_one_window(string where, string first, string second)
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
        Array.ForEach(places, Tap);
        Run(1);
        Assert.Equal(before + 1, Count());
    }

    [Fact]
    public void Quick_taps_on_the_headers_counters_open_only_one_stall()
    {
        OpenHome();
        foreach (var counter in new[] { "Energy", "Coin", "Energy" })
        {
            Tap(_game.World.Taps.FindClickable().Single(one => one.Key.Calls.Contains($"Scene_MenuCube.Click_Shortcut_{counter}")).Value);
        }

        Until(() => _game.World.FindFirst<Menu_ShopListWindow>()?.IsOpenEnd() == true);
        PressBack();
        Run(1);
        Assert.Equal(0, Count());
    }

    private void Tap(Vector2 place)
    {
        Press(place);
        var pointer = Devices.Pointer;
        (pointer.IsDown, pointer.WasReleased) = (false, true);
        _game.Frames(1);
        pointer.WasReleased = false;
    }

    private int Count() => _game.World.FindAll<Menu_PopupWindowBase>().Count();
}
