using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>Arranges the active children of its node one after another, each at its own size and scale.</summary>
[StepOrder(1000)]
public abstract class Layout : Component, IMeasured
{
    public float Spacing { get; set; }

    /// <summary>Space at the left and right, and at the top and bottom.</summary>
    public Vector2 Padding { get; set; }

    public abstract Vector2 PreferredSize { get; }

    /// <summary>
    /// Updates a node's layout and those of its children immediately, inner ones first, for code that can't wait for the end of the frame.
    /// </summary>
    public static void Settle(Node node)
    {
        var layout = node.Find<Layout>();
        if (layout is { Enabled: true })
        {
            foreach (var child in node.Children)
            {
                if (child.Active)
                {
                    Settle(child);
                }
            }
        }

        if (node.Find<FitToContent>() is { Enabled: true } fit)
        {
            fit.TakeSize();
        }

        if (layout is { Enabled: true })
        {
            layout.Place();
        }
    }

    protected internal override void OnLateStep()
    {
        if (!IsSettledByParent(Node))
        {
            Settle(Node);
        }
    }

    internal static bool IsSettledByParent(Node node) => node.Parent is { } parent && parent.Find<Layout>() is { IsRunning: true };

    protected abstract void Place();

    /// <summary>Makes the node smaller where its content is longer than there is room; returns its scale.</summary>
    protected float Shrink(float length, float room)
    {
        var scale = length > room ? room / length : 1;
        Node.LocalScale = new Vector3(scale, scale, 1);
        return scale;
    }

    protected static Vector2 SizeOf(Node child) => child.Size * new Vector2(child.LocalScale.X, child.LocalScale.Y);

    /// <summary>Places a child's lower left corner, in the node's local coordinates.</summary>
    protected static void Put(Node child, Vector2 corner, Vector2 size)
    {
        var place = new Vector3(corner + (size * child.Pivot), child.LocalPosition.Z);
        if (child.LocalPosition != place)
        {
            child.LocalPosition = place;
        }
    }
}
