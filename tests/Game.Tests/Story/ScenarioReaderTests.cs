using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

/// <summary>Letters are 10 wide here, spaces 2; the font has no "?".</summary>
public sealed class ScenarioReaderTests
{
    [Theory]

    // Each letter and each line waits for the previous one; a line with only tags doesn't count.
    [InlineData("ab\nc", "a0 b0.1 c0.3")]
    [InlineData("a?b", "a0 b0.1")]
    [InlineData("a\n<wait=1>\nb", "a0 b1.2")]
    [InlineData("a\n\nb", "a0 b0.3")]
    [InlineData("a<CWait=1, wait = 2>bc", "a0 b2.1 c3.1")]
    [InlineData("<center wait=1>a", "a0")]

    // Invalid tags are skipped, and the text continues.
    [InlineData("a<b", "a0 b0.1")]
    [InlineData("a<\nb>", "a0 b0.2 >0.3")]
    [InlineData("<>a<wait=soon,wait,nonsense,fsize=2.5,/s>b<wait=NaN>c", "a0 b0.1 c0.2")]

    // A restored state includes its delay.
    [InlineData("x<s><cwait=1>yy</s>z", "x0 y0.1 y1.1 z0.1")]
    public void Letters_have_their_delays(string text, string expected) =>
        Assert.Equal(expected, string.Join(' ', Read(text).Slots.Select(slot => slot.ch + Text(slot.delay))));

    [Theory]
    [InlineData("ab\nc", false, "a-11,-30 b0,-30 c-5.5,-68")]
    [InlineData("ab", true, "a-11,-15 b0,-15")]
    [InlineData("a\nb", true, "a-5.5,19 b-5.5,-19")]
    [InlineData("<left>a b", false, "a-300,-30  -289,-30 b-274,-30")]
    [InlineData("<right>a", false, "a289,-30")]
    [InlineData("<left>a<fsize=50>b", false, "a-300,-50 b-289,-50")]
    [InlineData("<left,cspace=5,lspace=0>ab\nc", false, "a-300,-30 b-285,-30 c-300,-60")]
    public void Letters_are_placed_in_lines(string text, bool isCentred, string expected) =>
        Assert.Equal(expected, string.Join(' ', Read(text, isCentred: isCentred).Slots.Select(s => $"{s.ch}{Text(s.ofs.X)},{Text(s.ofs.Y)}")));

    [Theory]
    [InlineData("a<fcolor=ff0000,scolor=00ff00,fstyle=boldanditalic,anim=jumpfade,animduration=2>b", "FF0000 00FF00 Bold, Italic JumpFade 2")]
    [InlineData("a<fcolor=red,scolor=12345g,fstyle=huge,anim=none,animduration=x>b", "FFFFFF 000000 Normal Fade 0.5")]
    public void Tags_style_the_letters(string text, string expected)
    {
        var last = Read(text).Slots[^1];
        Assert.Equal(expected, $"{Hex(last.color)} {Hex(last.scolor)} {last.fontStyle} {last.atype} {Text(last.duration)}");
    }

    [Theory]
    [InlineData("", "0.5")]
    [InlineData("A<wait=2><p>B<wait=2><p>C", "2.1 4.2 4.8")]
    [InlineData("a<wait=1,p>b", "1.6 1.7")]
    [InlineData("<wait=2><p disableskip=3>a", "2 5.5")]
    [InlineData("a<bgfadeduration=4,bgfade=castle>", "4.6")]
    public void Skipping_stops_where_the_page_says(string text, string expected) =>
        Assert.Equal(expected, string.Join(' ', Read(text).SkipPoints.Select(Text)));

    [Fact]
    public void Commands_have_their_time_and_arguments()
    {
        var stage = new StageNotes();
        Assert.Equal(
            [
                new BGFadeCommand(0, "qm_01", 2),
                new PlaySECommand(0, "@se_page", 0.5f, loop: true),
                new PlaySECommand(0, "@se_page"),
                new StopBGMCommand(0, 1),
                new BGScaleCommand(1, 2, 3),
                new PlayBGMCommand(1, "tune", 100, 1, isAudioBGM: false),
                new PlayBGMCommand(1, "tune", 100, 0, isAudioBGM: true),
                new StopSECommand(1, "a", 0.5f),
                new StopSECommand(1, "b", 0),
                new SetTextAlpha(1, 1, 0.1f),
                new DisableSkip(1, disable: true),
                new AutoFinishCommand(1),
                new DisableSkip(2, disable: false),
            ],
            Read(
                """
                <BGFade=QM_01><playse id=@SE_page vol=50 loop=true id2=x=y><playse=@SE_page><stopbgm>
                <wait=1><bgscale duration=3 scale=two><playbgm=tune><serialbgm id=tune><stopse=a><stopse id=b><textalpha>
                <p disableskip=1><autofinish><registbgm=fight><playse><playbgm><bgfade>
                """,
                stage).Commands);
        Assert.Equal("load @se_page, load @se_page, load tune, load tune, regist fight", stage.ToString());
    }

    [Fact]
    public void An_inserted_picture_hides_the_text_while_it_is_shown()
    {
        Assert.Equal(
            [
                new BGFadeCommand(0, "map", 0.5f, execOnSkip: false),
                new SetTextAlpha(0, 0, 0.5f),
                new BGFadeCommand(2.5f, "", 0.1f),
                new SetTextAlpha(2.5f, 1, 0.1f),
            ],
            Read("<insertimage id=map duration=2 fadeintime=0.5 hidetext=true>").Commands);
    }

    private static ScenarioText Read(string text, IScenarioStage stage = null, bool isCentred = false) =>
        ScenarioReader.Read(text, (character, _, _) => character == '?' ? null : (0, character == ' ' ? 2 : 10), stage, isCentred);

    private static string Text(float number) => MathF.Round(number, 3).ToString(CultureInfo.InvariantCulture);

    private static string Hex(Rgba colour) => $"{(int)(colour.R * 255):X2}{(int)(colour.G * 255):X2}{(int)(colour.B * 255):X2}";
}
