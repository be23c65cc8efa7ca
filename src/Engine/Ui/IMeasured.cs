using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>A component that knows how much room it would like, in its node's measure.</summary>
public interface IMeasured
{
    Vector2 PreferredSize { get; }
}
