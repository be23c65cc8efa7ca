using Quillmoor.Game;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Play.Tests;

/// <summary>Every text of every screen stays inside its box and can be read.</summary>
public sealed class TextFitTests
{
    [Theory]
    [InlineData(eLanguage.JP)]
    [InlineData(eLanguage.EN)]
    public void Texts_fit_their_boxes(eLanguage language)
    {
        var seen = new List<string>();
        var misfits = new List<string>();
        ScreenTour.Run(language, [], (screen, world) =>
        {
            seen.Add(screen);
            misfits.AddRange(TextFit.Check(world).Select(misfit => $"{screen}: {misfit}"));
        });
        Assert.NotEmpty(seen);
        Assert.Empty(misfits);
    }
}
