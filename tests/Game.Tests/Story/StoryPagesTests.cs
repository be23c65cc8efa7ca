using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class StoryPagesTests
{
    private const string OnPaper = "<left,fstyle=bold,lspace=13>";
    private const float PaperWidth = 690;
    private const int MostLines = 5;

    /// <summary>Lines don't wrap by themselves, so whoever writes them has to know where the paper ends.</summary>
    [Fact]
    public void Every_written_page_fits_its_paper_in_both_languages()
    {
        var tables = TableFiles.Read(ProjectFolder.Content);
        var pages = tables.Rows<M_STORY_SCENARIO>(nameof(M_STORY_SCENARIO)).Concat(tables.Rows<M_SCENARIO_NX5>(nameof(M_SCENARIO_NX5))).ToList();
        Assert.True(pages.Count > 80);
        Assert.Empty(
            from page in pages
            from text in new[] { page.m_Text_JP, page.m_Text_EN }
            let slots = ScenarioReader.Read(OnPaper + text, TextFX.Measure).Slots
            where slots.Count == 0 || slots.Max(End) - slots.Min(slot => slot.ofs.X) > PaperWidth
                || slots.Select(slot => slot.ofs.Y).Distinct().Count() > MostLines
            select text);
    }

    private static float End(TextSlot slot) => slot.ofs.X + (Face.Bold.Width(slot.ch) * slot.fontSize);
}
