namespace Quillmoor.Battle.Tests;

public sealed class RouteTests
{
    /// <summary>A wall across the middle of the field, open at both ends.</summary>
    private readonly Obstacles _wall = new([new FieldBox(-1, -0.5f, 1, 0.5f)]);

    [Theory]
    [InlineData(0, -2, 0, 2, true)]
    [InlineData(-2, -2, -2, 2, false)]
    [InlineData(-1, -2, -1, 2, false)]
    [InlineData(-0.5f, 0, 0.5f, 0, false)]
    public void Only_crossing_a_side_blocks_the_way(float x1, float y1, float x2, float y2, bool blocked) =>
        Assert.Equal(blocked, _wall.Blocks(new Vec2(x1, y1), new Vec2(x2, y2)));

    [Fact]
    public void A_wide_unit_needs_more_space() => Assert.True(_wall.Blocks(new Vec2(-1.2f, -2), new Vec2(-1.2f, 2), 0.3f));

    [Fact]
    public void The_way_leads_round_the_wall()
    {
        var routes = new RouteGraph([new Vec2(1.5f, -1), new Vec2(1.5f, 1), new Vec2(-2.5f, 0)], _wall);

        Assert.Equal(new Vec2(1.5f, 1), routes.GetNextPointPostion(new Vec2(1.4f, -1), new Vec2(0, 2), 0.1f));
        Assert.Equal(new Vec2(1.5f, -1), routes.GetNextPointPostion(new Vec2(0, -2), new Vec2(0, 2), 0.1f));
    }

    [Fact]
    public void Without_visible_points_a_unit_stays() =>
        Assert.Equal(new Vec2(0, -2), new RouteGraph([], _wall).GetNextPointPostion(new Vec2(0, -2), new Vec2(0, 2), 0.1f));
}
