using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>Keeps its node at the preferred size of its text or layout.</summary>
[StepOrder(1000)]
public sealed class FitToContent : Component
{
    public bool Width { get; set; } = true;

    public bool Height { get; set; } = true;

    public Vector2 Smallest { get; set; }

    public void TakeSize()
    {
        if (Node.Find<IMeasured>() is not { } content)
        {
            return;
        }

        // A text's height depends on its width, so the width is set first.
        if (Width)
        {
            Node.Size = Node.Size with { X = Math.Max(Smallest.X, content.PreferredSize.X) };
        }

        if (Height)
        {
            Node.Size = Node.Size with { Y = Math.Max(Smallest.Y, content.PreferredSize.Y) };
        }
    }

    protected internal override void OnLateStep()
    {
        if (!Layout.IsSettledByParent(Node) && Node.Find<Layout>() is not { IsRunning: true })
        {
            TakeSize();
        }
    }
}
