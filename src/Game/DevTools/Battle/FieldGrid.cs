using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The field's grid, drawn as a single line: first all columns, then all rows.</summary>
public sealed class FieldGrid : Component
{
    protected override void OnCreate()
    {
        var points = Node.Get<Lines>().Points;
        var corner = new Vector2(3, 5.25f);
        var step = AppManager.OneGridSize;
        var isUp = true;
        for (var x = -corner.X; x <= corner.X; x += step, isUp = !isUp)
        {
            points.Add(new Vector3(x, isUp ? -corner.Y : corner.Y, 0));
            points.Add(new Vector3(x, isUp ? corner.Y : -corner.Y, 0));
        }

        for (var y = -corner.Y; y <= corner.Y; y += step, isUp = !isUp)
        {
            points.Add(new Vector3(isUp ? -corner.X : corner.X, y, 0));
            points.Add(new Vector3(isUp ? corner.X : -corner.X, y, 0));
        }
    }
}
