using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class StoryPagesTests
{
    private const string OnPaper = "<left,fstyle=bold,lspace=13>";
    private const float PaperWidth = 690;
    private const int MostLines = 5;

    private static readonly TableFiles Tables = TableFiles.Read(ProjectFolder.Content);

    private static readonly List<M_STORY_SCENARIO> Pages =
        [.. Tables.Rows<M_STORY_SCENARIO>(nameof(M_STORY_SCENARIO)), .. Tables.Rows<M_SCENARIO_NX5>(nameof(M_SCENARIO_NX5))];

    /// <summary>Lines don't wrap automatically, so authors have to know where the page ends.</summary>
    [Fact]
    public void Every_page_fits_its_paper_in_both_languages()
    {
        Assert.True(Pages.Count > 80);
        Assert.Empty(
            from page in Pages
            from text in new[] { page.m_Text_JP, page.m_Text_EN }
            let slots = ScenarioReader.Read(OnPaper + text, TextFX.Measure).Slots
            where slots.Count == 0 || slots.Max(End) - slots.Min(slot => slot.ofs.X) > PaperWidth
                || slots.Select(slot => slot.ofs.Y).Distinct().Count() > MostLines
            select text);
    }

    [Fact]
    public void Both_languages_have_the_same_people_on_a_page_each_with_a_figure_and_one_speaker_with_a_name()
    {
        var figures = Directory.GetFiles(Path.Combine(ProjectFolder.Content, "figures/units")).Select(file => File.ReadLines(file).First())
            .SelectMany(line => line.Split(' ')[1..]).Select(int.Parse).ToHashSet();
        var units = Tables.Rows<M_UNIT_PARAM>(nameof(M_UNIT_PARAM)).Select(unit => unit.m_UnitID).ToHashSet();
        var names = Tables.Rows<M_MESSAGE_MULTI>("M_MESSAGE_UI").Select(message => message.m_Label).ToHashSet();
        Assert.Empty(
            from page in Pages
            let cast = ScenarioReader.Read(page.m_Text_JP, TextFX.Measure).Cast
            where !cast.SequenceEqual(ScenarioReader.Read(page.m_Text_EN, TextFX.Measure).Cast)
                || cast.Count(role => role.Speaks) > 1
                || !cast.TrueForAll(role => figures.Contains(role.Unit))
                || cast.Exists(role => role.Speaks && !(role.Name is null ? units.Contains(role.Unit) : names.Contains("mesSpeaker_" + role.Name)))
            select page.m_Text_EN);
    }

    private static float End(TextSlot slot) => slot.ofs.X + (Face.Bold.Width(slot.ch) * slot.fontSize);
}
