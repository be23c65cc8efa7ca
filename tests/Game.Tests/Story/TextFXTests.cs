using System.Collections;

namespace Quillmoor.Game.Tests;

public sealed class TextFXTests
{
    private readonly StageNotes _stage = new();
    private readonly TextFX _text;

    public TextFXTests() => _text = new TextFX { Stage = _stage };

    [Fact]
    public void A_tap_skips_to_the_next_stop_and_past_everything_before_it()
    {
        Begin("A<playse=a><bgfadeduration=1><bgfade=hill><wait=2><p><playse=b>B<wait=2><p>C");
        _text.Skip();
        Assert.Equal("load a, load b, picture hill 0.1", _stage.ToString());

        _text.Advance(0);
        Assert.EndsWith("sound b", _stage.ToString());
        Assert.Equal('B', _text.LastWritten.ch);

        _text.Advance(0.1f);
        _text.Skip();
        _text.Advance(0.1f);
        _text.Skip();
        Assert.False(_text.IsPlaying());
    }

    [Fact]
    public void No_command_runs_before_the_text_starts()
    {
        _text.CommandText = "<playse=x><textalpha alpha=0 duration=0>A";
        _text.CreateSprites();
        _text.Advance(1);
        Assert.Equal("load x", _stage.ToString());
        _text.Play();
        _text.Advance(0);
        Assert.Equal("load x, sound x, text 0 0", _stage.ToString());
    }

    [Fact]
    public void Commands_follow_the_text_speed_which_the_next_text_keeps()
    {
        Begin("<speed=2>a<wait=1,playse=x>");
        _text.Advance(0.5f);
        Assert.Equal("load x", _stage.ToString());
        _text.Advance(0.1f);
        Assert.EndsWith("sound x", _stage.ToString());
        Begin("b");
        Assert.Equal(2, _text.m_speed);
    }

    [Fact]
    public void Early_taps_act_as_soon_as_allowed_and_the_last_ends_the_page()
    {
        Begin("<p disableskip=1>abc");
        AppManager.DeltaTime = 0.25f;
        _text.Advance(0);
        var page = _text.WaitForFinish();
        Assert.True(page.MoveNext());
        _stage.clicked = true;
        Pass(page, 3);
        Assert.True(_stage.clicked && _text.IsPlaying());

        Pass(page, 2);
        Assert.False(_stage.clicked || _text.IsPlaying());

        _stage.clicked = true;
        Assert.False(page.MoveNext());
    }

    [Fact]
    public void A_page_can_end_automatically()
    {
        Begin("ab<autofinish>");
        AppManager.DeltaTime = 0.25f;
        var page = _text.WaitForFinish();
        _stage.clicked = true;
        Pass(page, 2);
        Assert.True(page.MoveNext());
        _text.Advance(0.25f);
        Assert.False(page.MoveNext());
    }

    private void Begin(string text)
    {
        _text.CommandText = text;
        _text.CreateSprites();
        _text.Play();
    }

    private void Pass(IEnumerator page, int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            _text.Advance(AppManager.DeltaTime);
            Assert.True(page.MoveNext());
        }
    }
}
