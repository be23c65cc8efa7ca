using System.Numerics;
using System.Runtime.InteropServices;

namespace Quillmoor.Engine;

/// <param name="Opacity">The product of all groups above.</param>
/// <param name="TakesTaps">Whether all groups above let taps through.</param>
/// <param name="Clip">Its visible area in reference pixels.</param>
public readonly record struct DrawItem(Visual Visual, float Opacity, bool TakesTaps, Box Clip, float Depth, int Place);

/// <summary>
/// Everything a camera shows, back to front: the scene's nodes first, then the permanent ones. Drawing iterates it forwards, hit testing
/// backwards, so the topmost visual is also the one that is hit.
/// </summary>
public sealed class DrawList
{
    private static readonly Comparison<DrawItem> FarthestFirst =
        (a, b) => a.Depth != b.Depth ? b.Depth.CompareTo(a.Depth) : a.Place.CompareTo(b.Place);

    private readonly List<DrawItem> _items = [];
    private readonly List<(Node Node, float Opacity, bool TakesTaps)> _raised = [];
    private Camera _camera = null!;
    private Matrix3x2 _view;

    public IReadOnlyList<DrawItem> Items => _items;

    internal ReadOnlySpan<DrawItem> Span => CollectionsMarshal.AsSpan(_items);

    public void Fill(World world, Camera camera)
    {
        _camera = camera;
        _view = camera.View;
        _items.Clear();
        AddAll(world.ActiveScene.RootList);
        AddAll(world.Permanent.RootList);
        for (var i = 0; i < _raised.Count; i++)
        {
            Add(_raised[i].Node, _raised[i].Opacity, _raised[i].TakesTaps, Box.Everything, isRaised: true);
        }

        _raised.Clear();
        if (camera.SortsByDepth)
        {
            _items.Sort(FarthestFirst);
        }
    }

    /// <summary>Transforms a node's local coordinates to the reference pixels of a view.</summary>
    public static Matrix3x2 ToScreen(Node node, in Matrix3x2 view)
    {
        var m = node.ToWorld;
        return new Matrix3x2(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42) * view;
    }

    private void AddAll(List<Node> roots)
    {
        foreach (var root in roots)
        {
            Add(root, 1, true, Box.Everything);
        }
    }

    private void Add(Node node, float opacity, bool takesTaps, Box clip, bool isRaised = false)
    {
        if (!node.Active)
        {
            return;
        }

        if (!isRaised && node.Find<Raised>() is { Enabled: true })
        {
            _raised.Add((node, opacity, takesTaps));
            return;
        }

        var components = node.ComponentList;
        foreach (var component in components)
        {
            if (component is Group { Enabled: true } group)
            {
                opacity *= Math.Clamp(group.Opacity, 0, 1);
                takesTaps &= group.TakesTaps;
            }
            else if (component is Clip { Enabled: true })
            {
                clip = clip.Common(Box.At(node.RectMin, node.Size).Around(ToScreen(node, _view)));
            }
        }

        if (_camera.Sees(node.Layer))
        {
            foreach (var component in components)
            {
                if (component is Visual { Enabled: true } visual)
                {
                    _items.Add(new DrawItem(visual, opacity, takesTaps, clip, visual.Depth, _items.Count));
                }
            }
        }

        foreach (var child in node.ChildList)
        {
            Add(child, opacity, takesTaps, clip);
        }
    }
}
