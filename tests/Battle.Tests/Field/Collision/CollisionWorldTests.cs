namespace Quillmoor.Battle.Tests;

public sealed class CollisionWorldTests
{
    private readonly zuP2DWorld _world = new(-10, 10);

    [Fact]
    public void Coinciding_circles_part_along_x()
    {
        var older = AddCircle(new Vec2(1, 1), 0.5f);
        var newer = AddCircle(new Vec2(1, 1), 0.5f);

        _world.Update(10);

        Assert.Equal(1, older.GetPosition().Y);
        Assert.Equal(1, newer.GetPosition().Y);
        Assert.True(older.GetPosition().X < 1 && newer.GetPosition().X > 1);
    }

    [Theory]
    [InlineData(1, 1, 0.5f)]
    [InlineData(3, 1, 0.25f)]
    [InlineData(1, 0.00001f, 0)]
    public void Lighter_bodies_yield(float weight, float otherWeight, float share)
    {
        var one = AddCircle(new Vec2(0, 0), 0.5f, weight);
        var other = AddCircle(new Vec2(0.9f, 0), 0.5f, otherWeight);

        _world.Update(10);

        var moved = -one.GetPosition().X;
        Assert.Equal(share, moved / (moved + other.GetPosition().X - 0.9f), 0.001f);
    }

    [Fact]
    public void A_deep_overlap_takes_several_steps()
    {
        var one = AddCircle(new Vec2(0, 0), 1);
        var other = AddCircle(new Vec2(0.5f, 0), 1);

        _world.Update(10);

        Assert.Equal(0.9f, other.GetPosition().X - one.GetPosition().X, 0.0001f);
    }

    [Theory]
    [InlineData(0, 1.3f, 0, 1)]
    [InlineData(1.2f, 1.2f, 1, 1)]
    [InlineData(0.9f, 0.3f, 1, 0)]
    public void A_box_pushes_a_unit_out_and_stays(float x, float y, float towardsX, float towardsY)
    {
        var box = AddBox(-1, -1, 1, 1);
        var unit = AddCircle(new Vec2(x, y), 0.5f);

        for (var i = 0; i < 10; i++)
        {
            _world.Update(10);
            unit.SetTransform(unit.GetPosition());
        }

        var moved = (unit.GetPosition() - new Vec2(x, y)).Normalized;
        Assert.Equal(0, (moved - new Vec2(towardsX, towardsY).Normalized).Length, 0.001f);
        Assert.Equal(Vec2.Zero, box.GetPosition());
    }

    [Fact]
    public void Units_that_leave_the_world_stay_out()
    {
        var unit = AddCircle(Vec2.Zero, 0.5f);

        Assert.False(unit.SetTransform(new Vec2(11, 0)));
        Assert.False(unit.SetTransform(Vec2.Zero));
        Assert.Equal(new Vec2(11, 0), unit.GetPosition());
    }

    /// <summary>
    /// Bodies move, appear and disappear at random; a plain loop over all pairs finds those that must be pushed. Slight overlaps may vanish
    /// when a neighbour is pushed first.
    /// </summary>
    [Fact]
    public void Only_overlapping_bodies_are_pushed()
    {
        var dice = new Random(7);
        var bodies = new List<zuP2DObject>();
        for (var step = 0; step < 400; step++)
        {
            if (dice.Next(3) == 0 && bodies.Count > 0)
            {
                var leaving = bodies[dice.Next(bodies.Count)];
                leaving.DestroyFixture(leaving.GetFixtureList());
                _world.DestroyBody(leaving);
                bodies.Remove(leaving);
            }
            else
            {
                bodies.Add(AddCircle(RandomPlace(dice), 0.1f + dice.NextSingle() * 0.3f));
            }

            foreach (var body in bodies)
            {
                body.SetTransform(dice.Next(10) == 0 ? RandomPlace(dice) : body.GetPosition() + RandomPlace(dice) * 0.02f);
            }

            var places = bodies.ConvertAll(body => body.GetPosition());
            var overlapping = bodies.ConvertAll(body => bodies.Exists(other => other != body && Overlap(body, other) > 0.15f));
            var touching = bodies.ConvertAll(body => bodies.Exists(other => other != body && Overlap(body, other) > -0.0001f));
            _world.Update(1);
            for (var i = 0; i < bodies.Count; i++)
            {
                var hasMoved = bodies[i].GetPosition() != places[i];
                Assert.True(hasMoved ? touching[i] : !overlapping[i], $"body {i} in step {step}");
            }
        }

        Assert.True(bodies.Count > 60);
    }

    private static Vec2 RandomPlace(Random dice) => new(dice.NextSingle() * 6 - 3, dice.NextSingle() * 10 - 5);

    private static float Overlap(zuP2DObject a, zuP2DObject b) =>
        a.GetFixtureList().m_Shape.m_Radius + b.GetFixtureList().m_Shape.m_Radius - Vec2.Distance(a.GetPosition(), b.GetPosition());

    private zuP2DObject AddCircle(Vec2 pos, float radius, float weight = 1)
    {
        var body = _world.CreateObject(new zuP2DObjectDefine());
        body.CreateFixture(new zuP2DCircleDef { m_Radius = radius });
        body.SetMass(weight, false);
        body.SetTransform(pos);
        return body;
    }

    private zuP2DObject AddBox(float x1, float y1, float x2, float y2)
    {
        var shape = new zuP2DPolygonDef();
        shape.SetAsBox(x1, y1, x2, y2);
        var body = _world.CreateObject(new zuP2DObjectDefine());
        body.CreateFixture(shape);
        return body;
    }
}
