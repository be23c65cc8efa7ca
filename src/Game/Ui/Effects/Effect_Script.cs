using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Removes an effect once none of its particles is left.</summary>
public class Effect_Script : Component
{
    private const float LongestStep = 1f / 30;

    /// <summary>Long frames move the particles on by no more than a short one, so that quick effects aren't missed.</summary>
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
