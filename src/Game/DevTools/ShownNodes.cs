using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Finds what the player sees, for tests and tools that act as a player.</summary>
public static class ShownNodes
{
    private const float LeastOpacity = 0.5f;

    public static IEnumerable<Node> Roots(World world) => world.ActiveScene.Roots.Concat(world.Permanent.Roots);

    /// <summary>Active nodes by their name or the end of their path; "List/" stands for the direct children of List.</summary>
    public static IEnumerable<Node> Named(World world, string name) => name.EndsWith('/')
        ? Named(world, name[..^1]).SelectMany(node => node.Children).Where(node => node.Active)
        : Roots(world).SelectMany(root => root.SelfAndBelow())
            .Where(node => node.ActiveInTree && ("/" + node).EndsWith("/" + name, StringComparison.Ordinal));

    /// <summary>
    /// Where a tap reaches the node; null when it is outside the window, covered by something else, or doesn't take taps.
    /// </summary>
    public static Vector2? TapPlace(World world, Node node) =>
        Middle(node) is { } place && world.Screen.Shows(place) && world.Taps.Enabled && world.Taps.FindHits(place) is [var hit, ..]
        && node.SelfAndBelow().Contains(hit) && !world.Taps.IsStray(place) ? place : null;

    /// <summary>The position of its centre; null when no camera shows it.</summary>
    public static Vector2? Middle(Node node) =>
        ShownPlace.CameraOf(node)?.ToScreen(node.ToWorldPoint(new Vector3(node.RectMin + (node.Size / 2), 0)));

    public static IEnumerable<Label> Texts(Node root) =>
        root.AllBelow<Label>().Where(l => l.IsRunning && l.Text.Length > 0 && l.Tint.A > 0 && IsShown(l.Node));

    private static bool IsShown(Node node)
    {
        for (var above = node; above is not null; above = above.Parent)
        {
            if (above.Find<Group>() is { Opacity: < LeastOpacity })
            {
                return false;
            }
        }

        return true;
    }
}
