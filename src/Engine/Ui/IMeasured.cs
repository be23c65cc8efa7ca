using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>A component with a preferred size, in local units.</summary>
public interface IMeasured
{
    Vector2 PreferredSize { get; }
}
