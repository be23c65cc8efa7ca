using System.Globalization;

namespace Quillmoor.Play.Tests;

public sealed class MemoryTests
{
    private const int MostMegabytes = 900;

    /// <summary>Memory committed by .NET, relative to live objects.</summary>
    private const double MostSpare = 1.5;

    [PlayFact]
    public void A_battle_leaks_no_memory()
    {
        using var machine = new Machine();
        machine.Play(game =>
        {
            game.GoHome("Rita");
            game.Tap("Btn_Arena");
            game.WaitForScene("Battle");
            game.Tap("Btn_Auto");
            game.WaitUntil(() => game.Texts.Split(" | ").Contains("OK"), "the result", TimeSpan.FromMinutes(6));
            game.WaitUntil(() => IsLean(game), "unused memory to be released");
        });
    }

    /// <summary>In megabytes: the whole process, what .NET has committed, and how much of that is alive.</summary>
    private static bool IsLean(RunningGame game)
    {
        var sizes = Array.ConvertAll(game.Memory.Split(' '), size => int.Parse(size, CultureInfo.InvariantCulture));
        return sizes is [< MostMegabytes, var setAside, var alive] && setAside < MostSpare * alive;
    }
}
