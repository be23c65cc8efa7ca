using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>An effect that flies off and slows to a stop while it plays.</summary>
public sealed class DragEffect_Script : Effect_Script
{
    public Vector3 Direction { get; set; }

    /// <summary>In units per second, at the start.</summary>
    public float Velocity { get; set; }

    protected override void OnStep()
    {
        if (Node.FindBelow<Particles>() is { } particles)
        {
            var left = 1 - (particles.PlayedTime / particles.Duration);
            Node.Position += Direction * (Velocity * left * left * Time.Delta);
        }

        base.OnStep();
    }
}
