using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Removes an effect when none of its particles is left.</summary>
public class Effect_Script : Component
{
    private const float LongestStep = 1f / 30;

    /// <summary>Slows the particles down in long frames, so that quick effects aren't missed.</summary>
    public bool SpeedControl { get; set; }

    protected override void OnStep()
    {
        if (!Particles.AnyBusy(Node))
        {
            Node.Destroy();
            return;
        }

        if (SpeedControl)
        {
            foreach (var particles in Node.AllBelow<Particles>())
            {
                particles.SimulationSpeed = Time.Delta > LongestStep ? LongestStep / Time.Delta : 1;
            }
        }
    }
}
