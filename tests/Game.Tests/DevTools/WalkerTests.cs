using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>Units that walk outside battles.</summary>
public sealed class WalkerTests : OfflineGameTests
{
    /// <summary>Large sheets have separate rows for walking to the right.</summary>
    [Theory]
    [InlineData(56, -90, 24, false)]
    [InlineData(56, 90, 24, true)]
    [InlineData(96, 90, 72, false)]
    [InlineData(96, 180, 0, false)]
    public void A_figure_faces_its_direction_in_sheets_of_any_size(int pictures, float angle, int first, bool isMirrored)
    {
        var sheet = Enumerable.Range(0, pictures).Select(_ => new Sprite(null, null)).ToArray();
        var (picture, flip) = SheetFrames.Find(sheet, 0, SheetFrames.OnSide(SheetFrames.RowOf(Math.Abs(angle)), angle));
        Assert.Equal((first, isMirrored), (Array.FindIndex(sheet, other => ReferenceEquals(other, picture)), flip));
    }

    /// <summary>Units that never walk may have none.</summary>
    [Fact]
    public void A_figure_without_times_for_its_frames_shows_the_first() => Assert.Equal(0, SheetFrames.FrameAt([], 0));

    [Fact]
    public void A_unit_walks_to_where_the_ground_is_touched_but_ignores_the_panel()
    {
        _game.Open("UnitTest");
        var walker = Scene_UnitTest.Instance.m_Walkers.Single();
        _game.Tap("More");
        Run(1);
        Assert.Equal(Vector2.Zero, walker.Place);

        var picture = walker.m_SprChara.m_Picture;
        Drag(OnScreen(new Vector2(1, 0.6f)));
        Run(0.5);
        Assert.True(walker.Place.X > 0 && picture.FlipX);
        Drag(OnScreen(new Vector2(-1, 0.6f)));
        Run(0.5);
        Assert.False(picture.FlipX);
        Run(20);
        Assert.True(Vector2.Distance(walker.Place, new Vector2(-1, 0)) < 0.01f, $"{walker.Place}");
    }

    [Fact]
    public void A_floating_unit_without_pictures_or_times_for_walking_shows_its_icon()
    {
        AppPlayerPrefs.Data.m_Option_UnitBandle = false;
        _game.Open("UnitTest");
        var figure = Scene_UnitTest.Instance.m_Walkers.Single().m_SprChara;
        var unit = M_UNIT_PARAM_DICT.Instance.Get(10).Clone();
        unit.m_UnitID = 9999;
        M_UNIT_ANIM_DICT.Instance.GetDictionary().Add(9999, new M_UNIT_ANIM { m_Walk = [], m_FloatingHeight = 1 });
        figure.LoadSprites(unit);
        _game.Frames(2);

        Assert.Equal(1, figure.Node.LocalPosition.Y, 0.2f);
        Assert.Equal(unit.m_Size, figure.Node.LocalScale.Y);
    }

    [Fact]
    public void The_second_button_makes_it_attack_before_it_walks()
    {
        _game.Open("UnitTest");
        var walker = (Battle_TestUnit)Scene_UnitTest.Instance.m_Walkers.Single();
        Devices.Pointer.WasSecondReleased = true;
        _game.Frames(1);
        Devices.Pointer.WasSecondReleased = false;
        walker.GoTo(Vector2.One);
        Run(0.2);
        Assert.Equal((Battle_TestUnit.eState.ATTACK_AFTER, Vector2.Zero), (walker.State, walker.Place));
        Until(() => walker.State == Battle_TestUnit.eState.MOVE_WAIT);
    }
}
