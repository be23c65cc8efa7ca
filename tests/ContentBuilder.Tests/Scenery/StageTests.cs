using System.Numerics;
using Quillmoor.Records;

namespace Quillmoor.ContentBuilder.Tests;

public class StageTests
{
    public static TheoryData<string> Stages =>
        new(Directory.GetFiles(Path.Combine(ProjectFolder.Content, "stages"), "*.txt").Select(Path.GetFileNameWithoutExtension)!);

    /// <summary>
    /// A unit that can't see its target walks from point to point; an isolated one would stand still for the whole battle.
    /// </summary>
    [Theory]
    [MemberData(nameof(Stages))]
    public void Route_points_are_all_connected(string id)
    {
        var stage = new StageRecipe(id, File.ReadAllText(Path.Combine(ProjectFolder.Content, $"stages/{id}.txt")));
        Assert.NotEmpty(stage.Points);
        Assert.DoesNotContain(stage.Points, p => stage.Obstacles.Any(o => Contains(o, p, .1f)));

        var reached = new HashSet<int> { 0 };
        var open = new Queue<int>(reached);
        while (open.TryDequeue(out var from))
        {
            foreach (var to in Enumerable.Range(0, stage.Points.Count).Where(i => IsFree(stage, stage.Points[from], stage.Points[i])))
            {
                if (reached.Add(to))
                {
                    open.Enqueue(to);
                }
            }
        }

        Assert.Equal(stage.Points.Count, reached.Count);
        foreach (var king in new[] { new Vector2(0, -4.7f), new Vector2(0, 4.7f) })
        {
            Assert.Contains(stage.Points, p => IsFree(stage, king, p));
        }
    }

    [Fact]
    public void Off_centre_objects_are_mirrored()
    {
        var stage = new StageRecipe("x", "obstacle at=1,2 size=1,.5\nobstacle at=0,0 size=2,1\npoint at=-1,.5");
        Assert.Equal([new Vector2(1, 2), new Vector2(-1, -2), Vector2.Zero], stage.Obstacles.Select(o => o.Centre));
        Assert.Equal([new Vector2(-1, .5f), new Vector2(1, -.5f)], stage.Points);
    }

    private static bool IsFree(StageRecipe stage, Vector2 from, Vector2 to) =>
        Enumerable.Range(0, 201).All(i => !stage.Obstacles.Any(o => Contains(o, Vector2.Lerp(from, to, i / 200f), -.001f)));

    private static bool Contains(Obstacle obstacle, Vector2 point, float rim)
    {
        var away = Vector2.Abs(point - obstacle.Centre) - obstacle.Size / 2;
        return away.X < rim && away.Y < rim;
    }
}
