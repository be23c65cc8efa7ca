using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

/// <summary>Every window and screen opens without an error, with legible texts that fit into their boxes.</summary>
public sealed class ScreenTests
{
    [Theory]
    [InlineData(eLanguage.JP)]
    [InlineData(eLanguage.EN)]
    public void Every_screen_has_no_layout_faults(eLanguage language)
    {
        var faults = ScreenTour.Run(language, []);

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
