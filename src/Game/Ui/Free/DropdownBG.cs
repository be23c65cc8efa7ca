using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Makes a background a little larger than the list it belongs to.</summary>
public sealed class DropdownBG : Component
{
    public float w;
    public float h = 32;

    protected override void OnStart() => Node.Size = Node.Parent!.Size + new Vector2(w, h);
}
