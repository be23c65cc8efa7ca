using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class TextTests : IDisposable
{
    private readonly GameWorld _game = new GameWorld().StartOpen();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Waiting_dots_of_all_labels_are_in_step_until_the_text_changes()
    {
        var labels = Enumerable.Range(0, 2).Select(i => new Node($"{i}").Add<Label>().Node.Add<MessageLabel>()).ToArray();
        string Shown() => string.Join('|', labels.Select(l => l.Get<Label>().Text));
        WaitFontTimer.Reset();
        labels[0].SetTextWaitFont("a");
        _game.Run(0.5);
        labels[1].SetTextWaitFont("b");
        Assert.Equal("a   |b   ", Shown());
        _game.Run(0.6);
        Assert.Equal("a.  |b.  ", Shown());

        labels[0].SetLabel("btnCom_Ok");
        labels[1].SetTextWaitFont("");
        _game.Run(3.2);
        Assert.Equal("OK|b.  ", Shown());
    }

    [Fact]
    public void The_time_left_is_updated_every_second_until_it_is_over()
    {
        var now = new DateTime(2026, 5, 1, 12, 0, 0);
        RecordContext.Now = () => now;
        var label = new Node("label").Add<Label>();
        var remain = new DateTime_Remain { m_RemainText = label };
        Assert.False(remain.SetTargetDatetime("2026-05-01 12:01:30"));
        var minutes = label.Text;

        now = now.AddSeconds(60);
        remain.Update();
        Assert.Equal(minutes, label.Text);
        _game.Run(1);
        remain.Update();
        Assert.Contains("30", label.Text);

        now = now.AddSeconds(60);
        _game.Run(1);
        remain.Update();
        Assert.True(remain.m_TimeEnd);
        Assert.True(remain.SetTargetDatetime(""));
        _game.TakeErrors();
    }
}
