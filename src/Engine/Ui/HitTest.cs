using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>Finds the nodes under a point of the reference screen, in reverse drawing order, so that the topmost is hit first.</summary>
internal sealed class HitTest(World world)
{
    private readonly List<Camera> _cameras = [];
    private readonly DrawList _drawn = new();
    private readonly List<Node> _nodes = [];

    /// <summary>The nodes that were hit, front to back.</summary>
    public IReadOnlyList<Node> Nodes => _nodes;

    /// <summary>The camera that shows the first hit.</summary>
    public Camera? Camera { get; private set; }

    public void Run(Vector2 point)
    {
        _nodes.Clear();
        Camera = null;
        CameraOrder.Find(world, _cameras);
        for (var i = _cameras.Count - 1; i >= 0; i--)
        {
            var camera = _cameras[i];

            // Such a camera draws into a texture, not the window.
            if (camera.Target is not null)
            {
                continue;
            }

            _drawn.Fill(world, camera);
            for (var j = _drawn.Items.Count - 1; j >= 0; j--)
            {
                var item = _drawn.Items[j];
                if (item.TakesTaps && item.Visual.TakesTaps && item.Clip.Contains(point) && Covers(item.Visual.Node, camera, point))
                {
                    _nodes.Add(item.Visual.Node);
                    Camera ??= camera;
                }
            }
        }
    }

    /// <summary>
    /// Everything the pointer can reach, front to back, each with a point to hit: the middle of its visible area or one near the edges.
    /// </summary>
    public List<(Node Node, Vector2 Place)> FindReachable()
    {
        var shown = new List<(Node Node, Box Clip, Box Area, Matrix3x2 ToNode, Box Seen)>();
        var window = new Box(
            world.Screen.FromWindow(world.Screen.Window with { X = 0 }),
            world.Screen.FromWindow(world.Screen.Window with { Y = 0 }));
        CameraOrder.Find(world, _cameras);
        foreach (var camera in _cameras.Where(camera => camera.Target is null).Reverse())
        {
            _drawn.Fill(world, camera);
            foreach (var item in _drawn.Items.Where(item => item.TakesTaps && item.Visual.TakesTaps).Reverse())
            {
                var (node, toScreen) = (item.Visual.Node, DrawList.ToScreen(item.Visual.Node, camera.View));
                var area = Box.At(node.RectMin, node.Size);
                var seen = area.Around(toScreen).Common(item.Clip).Common(window);
                if (!seen.IsEmpty && Matrix3x2.Invert(toScreen, out var toNode))
                {
                    shown.Add((node, item.Clip, area, toNode, seen));
                }
            }
        }

        return
        [
            .. from one in shown
               from place in PlacesIn(one.Seen).Where(place => Front(place) == one.Node).Take(1)
               select (one.Node, place),
        ];

        Node Front(Vector2 place) =>
            shown.Find(other => other.Clip.Contains(place) && other.Area.Contains(Vector2.Transform(place, other.ToNode))).Node;
    }

    /// <summary>The middle comes first, then the edges: a window covers the middle of the veil behind it.</summary>
    private static IEnumerable<Vector2> PlacesIn(Box seen)
    {
        const float edge = 0.47f;
        return new[] { Vector2.Zero, Vector2.UnitY, -Vector2.UnitY, Vector2.UnitX, -Vector2.UnitX }
            .Select(side => seen.Centre + (side * edge * seen.Size));
    }

    private static bool Covers(Node node, Camera camera, Vector2 point) =>
        Matrix3x2.Invert(DrawList.ToScreen(node, camera.View), out var toNode)
        && Box.At(node.RectMin, node.Size).Contains(Vector2.Transform(point, toNode));
}
