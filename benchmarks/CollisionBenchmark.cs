using Quillmoor.Battle;

namespace Quillmoor.Benchmarks;

/// <summary>A dense crowd pushed apart by the collision world, compared with a plain loop over all pairs.</summary>
internal static class CollisionBenchmark
{
    private const int Steps = 3000;
    private const int Passes = 10;
    private const float Radius = 0.2f;
    private const float Pull = 0.99f;

    public static void Run(int circles)
    {
        Console.WriteLine($"{circles} circles: {MeasureWorld(circles):0.0} us a step in the collision world, "
            + $"{MeasurePlainLoop(circles):0.0} us in a plain loop");
    }

    private static double MeasureWorld(int circles)
    {
        var world = new zuP2DWorld(-10, 10);
        var bodies = Places(circles).Select(place =>
        {
            var body = world.CreateObject(new zuP2DObjectDefine());
            body.CreateFixture(new zuP2DCircleDef { m_Radius = Radius });
            body.SetMass(1, false);
            body.SetTransform(place);
            return body;
        }).ToArray();
        return Measure(() =>
        {
            foreach (var body in bodies)
            {
                body.SetTransform(body.GetPosition() * Pull);
            }

            world.Update(Passes);
        });
    }

    private static double MeasurePlainLoop(int circles)
    {
        var places = Places(circles);
        return Measure(() =>
        {
            for (var i = 0; i < places.Length; i++)
            {
                places[i] *= Pull;
            }

            for (var pass = 0; pass < Passes; pass++)
            {
                for (var i = 0; i < places.Length; i++)
                {
                    for (var k = i + 1; k < places.Length; k++)
                    {
                        var gap = places[k] - places[i];
                        var distance = gap.Length;
                        if (distance < 2 * Radius && distance > 0)
                        {
                            var push = gap * ((2 * Radius - distance) * 0.1f / distance);
                            places[i] -= push;
                            places[k] += push;
                        }
                    }
                }
            }
        });
    }

    private static Vec2[] Places(int circles) =>
        [.. Enumerable.Range(0, circles).Select(i => new Vec2((i % 15 * 0.35f) - 2.5f, (i / 15 * 0.35f) - 2.5f))];

    private static double Measure(Action step) => BestTime.Of(step, Steps);
}
