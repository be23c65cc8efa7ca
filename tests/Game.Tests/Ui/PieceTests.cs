using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>Shared components, created from their templates.</summary>
public sealed class PieceTests : IDisposable
{
    private readonly GameWorld _game = new();

    public PieceTests() => _game.StartOpen();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_cost_shows_whether_it_is_affordable_and_where_to_get_more()
    {
        AppManager.UserData.m_T_ITEM = [new T_ITEM { m_ItemID = 10010, m_Num = 6 }];
        var box = Make<CostBox>();
        Assert.True(box.Setup(10010, 6));
        Assert.Equal((false, false, 1), (box.m_Help.Active, box.m_Cost.m_Icon.m_IsEnableHelp, box.m_Bar.Node.Get<Picture>().Fill));

        Assert.False(box.Setup(10010, 24));
        Assert.Equal((true, false, 0.25f), (box.m_Help.Active, box.m_Cost.m_Icon.m_IsEnableHelp, box.m_Bar.Node.Get<Picture>().Fill));
        Assert.Equal(10010, box.m_Cost.m_Icon.m_ItemID);

        // Copies of a unit have already paid two of its ten quills.
        box.Setup(10010, 8, copies: 2);
        Assert.Equal((0.8f, 0.2f), (box.m_Bar.Node.Get<Picture>().Fill, box.m_Bar_Copies.Fill));
    }

    [Fact]
    public void A_stepper_stops_at_its_first_and_last_value()
    {
        var stepper = Make<Stepper>();
        var chosen = new List<int>();
        stepper.Changed += chosen.Add;
        stepper.Setup(["8", "16", "32"], 7);
        Assert.Equal((2, "32", true, false), Shown());

        _game.Tap(stepper.m_More.Node);
        _game.Tap(stepper.m_Less.Node);
        _game.Tap(stepper.m_Less.Node);
        Assert.Equal((0, "8", false, true), Shown());
        Assert.Equal([1, 0], chosen);

        (int Value, string Text, bool Less, bool More) Shown() => (
            stepper.Value, stepper.m_Value.Text, stepper.m_Less.Node.Get<Picture>().TakesTaps, stepper.m_More.Node.Get<Picture>().TakesTaps);
    }

    [Theory]
    [InlineData(0, 2.5)]
    [InlineData(0.3, 1)]
    [InlineData(2.1, 2.5)]
    public void A_great_moment_shows_its_picture_once_and_sooner_when_skipped(double skipAfter, double latest)
    {
        var moment = Make<GreatMoment>();
        var landed = 0;
        moment.Landed += () => landed++;
        var (before, after) = (Picture("before"), Picture("after"));
        moment.Wait(before);
        _game.Run(2);
        Assert.Equal((0, false), (landed, moment.m_Colour.Node.Active));

        moment.Reveal(after);
        if (skipAfter > 0)
        {
            _game.Run(skipAfter);
            moment.Skip();
        }

        _game.Run(latest - skipAfter);
        Assert.Equal((1, true, after), (landed, moment.m_Colour.Node.Active, moment.m_Colour.Sprite));
    }

    private static Sprite Picture(string name) => Sprite.Whole(new Texture(1, 1, new byte[4]), name);

    /// <summary>In pixels, like windows.</summary>
    private T Make<T>()
        where T : Component
    {
        var node = BuiltInAssets.Current.Templates.Get(typeof(T).Name).Create();
        Util.SetParentAndLayer(node, AppManager.GetPopupNode);
        node.LocalScale = new System.Numerics.Vector3(0.01f, 0.01f, 1);
        return node.Get<T>();
    }
}
