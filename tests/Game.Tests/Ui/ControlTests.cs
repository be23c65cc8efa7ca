using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game.Tests;

public class ControlTests
{
    private readonly Stage _stage = new();

    [Fact]
    public void Rows_fade_in_one_after_the_other_and_only_once()
    {
        var rows = Enumerable.Range(0, 3).Select(i => new Node($"{i}").Add<PresetAnimCanvasGroup>()).ToArray();
        for (var i = 0; i < rows.Length; i++)
        {
            rows[i].PlayFadeIn_One(i);
        }

        _stage.Run(0.1);
        Assert.Equal([0.5f, 0.25f, 0], rows.Select(r => MathF.Round(r.Get<Group>().Opacity, 2)));
        _stage.Run(0.3);
        Assert.All(rows, r => Assert.Equal(1, r.Get<Group>().Opacity));

        rows[0].PlayFadeIn_One(0);
        Assert.Equal(1, rows[0].Get<Group>().Opacity);
        rows[0].PlayFadeIn(0);
        Assert.Equal(0, rows[0].Get<Group>().Opacity);
    }

    [Fact]
    public void An_enabled_button_gets_its_text_colour_back()
    {
        var label = _stage.Add<Label>();
        (label.Text, label.Tint) = ("OK", Rgba.Parse("#6B3D2C"));
        Util.SetBtnEnable(_stage.Node, false);
        Assert.True(label.Quads(1)[0].Colour.R < label.Tint.R);
        Util.SetBtnEnable(_stage.Node, true);
        Assert.Equal(Rgba.Parse("#6B3D2C"), label.Quads(1)[0].Colour);
    }

    [Fact]
    public void A_button_grows_from_its_own_size_and_is_picked_up_when_held()
    {
        _stage.Node.LocalScale = new Vector3(2, 2, 1);
        var button = _stage.Add<PresetAnimButton>();
        button.OnMouseDown();
        _stage.Run(0.1);
        Assert.False(button.IsPickUp);
        Assert.Equal(2.2f, _stage.Node.LocalScale.X, 0.01f);

        button.OnMouseDown();
        _stage.Run(0.1);
        Assert.True(button.IsPickUp);
        button.ReleaseMouse();
        Assert.False(button.IsPickUp);
        Assert.Equal(new Vector3(2, 2, 1), _stage.Node.LocalScale);
    }

    [Theory]
    [InlineData("a.b(c)", "abc")]
    [InlineData("Clover:\tX", "CloverX")]
    [InlineData("ヘザー & co-op_1", "ヘザー  co-op_1", "ヘザー  co-op")]
    [InlineData("123456789\U0001F98A1", "123456789\U0001F98A1", "123456789\U0001F98A")]
    [InlineData("\U0001F98A\U0001F98A\U0001F98A\U0001F98A\U0001F98A\U0001F98A", "\U0001F98A\U0001F98A\U0001F98A\U0001F98A\U0001F98A\U0001F98A")]
    public void Names_lose_invalid_characters_at_once_and_surplus_ones_at_the_end(string typed, string shown, string kept = null)
    {
        new Node("Text", _stage.Node).Add<Label>();
        var field = _stage.Add<TextField>();
        _stage.Add<PresetInputField>();
        field.Begin();
        field.Text = typed;
        Assert.Equal(shown, field.Text);

        field.End();
        Assert.Equal(kept ?? shown, field.Text);
    }

    [Fact]
    public void A_drag_from_a_button_moves_the_list_behind_it()
    {
        var list = new Node("list");
        var dragged = new List<string>();
        list.Add<Taps>().On(PointerEventKind.BeginDrag, _ => dragged.Add("list"));
        var button = _stage.Add<PresetScrollViewButton>();
        _stage.Run(0);
        var what = new PointerEvent { Dragged = _stage.Node, Hits = [_stage.Node, new Node("picture"), list] };
        button.DragBegine(what);
        Assert.Same(list, what.Dragged);

        what = new PointerEvent { Dragged = _stage.Node, Hits = [_stage.Node] };
        button.DragBegine(what);
        Assert.Same(_stage.Node, what.Dragged);
    }

    [Fact]
    public void Pages_fade_one_after_the_other_and_take_taps_only_afterwards()
    {
        var (from, to) = (new Node("from").Add<Group>(), new Node("to").Add<Group>());
        to.Node.Active = false;
        var change = _stage.Add<CanvasGroupChange>();
        change.ChangeStart(from, to);
        _stage.Run(0.05);
        Assert.True(from.Opacity > 0 && to.Opacity == 0);
        _stage.Run(0.1);
        Assert.True(from.Opacity == 0 && to.Opacity > 0);
        Assert.False(from.TakesTaps || to.TakesTaps);

        _stage.Run(0.2);
        Assert.False(change.IsExec() || from.Node.Active);
        Assert.True(to.TakesTaps);
    }

    [Fact]
    public void A_list_can_be_locked_and_released_unchanged()
    {
        var viewport = new Node("Viewport", _stage.Node) { Size = new Vector2(100, 100) };
        _ = new Node("Content", viewport) { Size = new Vector2(100, 300) };
        var bar = new Node("bar", _stage.Node) { Size = new Vector2(10, 100) };
        var view = _stage.Add<ScrollView>();
        view.Bar = bar.Add<Scrollbar>();
        var hold = bar.Add<Menu_Scrollbar>();
        _stage.Run(0.1);

        hold.SetBlockPosition(1);
        hold.SetBlockPosition(0.5f);
        view.VerticalPosition = 0;
        _stage.Run(0.2);
        Assert.Equal(0.5f, view.VerticalPosition, 0.01f);
        Assert.Equal(0, view.Elasticity);

        hold.ClrBlockPosition();
        view.VerticalPosition = 0;
        _stage.Run(0.2);
        Assert.Equal(0, view.VerticalPosition, 0.01f);
        Assert.Equal(0.1f, view.Elasticity);
    }
}
