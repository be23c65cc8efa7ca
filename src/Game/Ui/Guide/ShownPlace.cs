using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Where a node appears on the screen, whichever camera shows it, and its size there; both in interface coordinates.</summary>
public readonly record struct ShownPlace(Vector2 Place, Vector2 Size)
{
    /// <summary>Null for a hidden node.</summary>
    public static ShownPlace? Of(Node? node)
    {
        if (!node.IsAlive() || !node.ActiveInTree || CameraOf(node) is not { } camera)
        {
            return null;
        }

        var from = ToInterface(node.RectMin);
        var to = ToInterface(node.RectMin + node.Size);
        return new ShownPlace((from + to) / 2, Vector2.Abs(to - from));

        Vector2 ToInterface(Vector2 corner) => ReferenceScreen.ToUnits(camera.ToScreen(node.ToWorldPoint(new Vector3(corner, 0))));
    }

    /// <summary>The camera that shows the node in the window; null if there is none.</summary>
    public static Camera? CameraOf(Node node) =>
        node.World.FindAll<Camera>().Where(camera => camera.Target is null && camera.Sees(node.Layer)).MaxBy(camera => camera.Order);
}
