using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Hops along the chapter's path and waits beside the player's next episode.</summary>
public sealed class StoryHare : Component
{
    private const float HopLength = 60;
    private const float HopSeconds = 0.25f;
    private const float HopHeight = 26;

    /// <summary>Distance from an episode's place, towards the middle of the path.</summary>
    private const float Beside = 152;

    private Vector3 _from;
    private Vector3 _to;
    private double _start = double.PositiveInfinity;

    public void Setup(Node at, Node next)
    {
        (_from, _to) = (PlaceBeside(at), PlaceBeside(next));
        _start = float.PositiveInfinity;
        Node.LocalPosition = _from;
        Get<Picture>().FlipX = next.LocalPosition.X > 0;
    }

    /// <summary>Starts hopping to the next place.</summary>
    public void Go() => _start = Time.Now;

    protected override void OnStep()
    {
        var hops = MathF.Ceiling(Vector3.Distance(_from, _to) / HopLength);
        var done = Math.Clamp(Time.Since(_start) / HopSeconds, 0, hops);
        if (hops > 0)
        {
            Node.LocalPosition = Vector3.Lerp(_from, _to, done / hops) + new Vector3(0, MathF.Abs(MathF.Sin(done * MathF.PI)) * HopHeight, 0);
        }
    }

    private static Vector3 PlaceBeside(Node place) =>
        place.LocalPosition + new Vector3(place.LocalPosition.X > 0 ? -Beside : Beside, 6, 0);
}
