/*
 * Runs the emitter's clock and simulates its particles. OnStep passes the scaled frame time to
 * Advance unless ByHand is set, and Advance splits it into steps that move the living particles
 * and then emit new ones. The living particles fill the front of _living up to _count: Move closes
 * the gaps that dead ones leave, and Throw appends and may replace the array, so a span from
 * Living should not be kept across a step.
 */
using System.Numerics;

namespace Quillmoor.Engine;

public sealed partial class Particles
{
    /// <summary>Seconds since the start, up to <see cref="Duration"/>; starts over in a loop.</summary>
    public float PlayedTime { get; private set; }

    /// <summary>Whether it still emits particles.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>Whether it is playing or has living particles. Effects are removed when nothing in their tree is busy.</summary>
    public bool IsBusy => IsPlaying || _count > 0;

    public float SimulationSpeed { get; set; } = 1;

    /// <summary>Advances only through <see cref="Advance"/>, for effects with another clock.</summary>
    public bool ByHand { get; set; }

    /// <summary>The living particles, which may be changed.</summary>
    public Span<Particle> Living => _living.AsSpan(0, _count);

    /// <summary>Whether any particles on this node or below it are busy.</summary>
    public static bool AnyBusy(Node node)
    {
        foreach (var component in node.ComponentList)
        {
            if (component is Particles { IsBusy: true } && node.ActiveInTree)
            {
                return true;
            }
        }

        foreach (var child in node.ChildList)
        {
            if (AnyBusy(child))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Starts over; living particles continue.</summary>
    public void Play()
    {
        IsPlaying = true;
        // Negative time stands for the delay. Without a delay the burst is thrown here, otherwise
        // by Emit when the time reaches zero.
        PlayedTime = -Delay;
        _owed = 0;
        if (Delay <= 0)
        {
            Throw(Burst);
        }
    }

    /// <summary>Stops emitting; living particles continue.</summary>
    public void Stop() => IsPlaying = false;

    /// <summary>Removes all living particles.</summary>
    public void Clear() => _count = 0;

    /// <summary>Simulates in short steps, so that particles move the same way at any frame rate.</summary>
    public void Advance(float seconds)
    {
        const float LongestStep = 1f / 30;
        while (seconds > 0)
        {
            // A frame of 0.05 s becomes a step of 1/30 s and one of about 0.017 s.
            var step = Math.Min(seconds, LongestStep);
            // Moving comes first, so that new particles are first drawn at age zero, where they
            // started.
            Move(step);
            Emit(step);
            seconds -= step;
        }
    }

    protected internal override void OnEnable()
    {
        if (PlaysWhenShown)
        {
            // Play alone would let particles from before continue.
            Clear();
            Play();
        }
    }

    protected internal override void OnStep()
    {
        if (!ByHand)
        {
            Advance(Delta * SimulationSpeed);
        }
    }

    private void Emit(float step)
    {
        if (!IsPlaying)
        {
            return;
        }

        var before = PlayedTime;
        PlayedTime += step;
        if (before < 0 && PlayedTime >= 0)
        {
            Throw(Burst);
        }

        if (PlayedTime > 0)
        {
            // Carries fractions over between steps: with a Rate of 10, a step of 1/30 s adds a
            // third of a particle, so about every third step emits one. The minimum leaves out the
            // part of the step that still belonged to the delay.
            _owed += Rate * Math.Min(step, PlayedTime);
            Throw((int)_owed);
            _owed -= (int)_owed;
        }

        if (PlayedTime >= Duration)
        {
            IsPlaying = Loops;
            // A loop keeps the time by which it overshot, so 1.02 s with a Duration of 1 continues
            // at 0.02 s and the delay isn't repeated. If a step is longer than the Duration, the
            // whole step is taken off, otherwise the time would grow with each step.
            PlayedTime = Loops ? PlayedTime - Math.Max(Duration, step) : Duration;
            Throw(Loops ? Burst : 0);
        }
    }

    private void Move(float step)
    {
        var kept = 0;
        // An exponential gives the same slowdown however the time is split into steps; a Drag of 1
        // leaves about 37% of the speed after a second.
        var slowing = MathF.Exp(-Drag * step);
        // World coordinates need gravity in world lengths. It is scaled with the node but not
        // rotated.
        var gravity = Gravity * step * (StaysBehind ? Node.WorldScale.X : 1);
        for (var i = 0; i < _count; i++)
        {
            var particle = _living[i];
            particle.Age += step;
            if (particle.Age >= particle.Life)
            {
                continue;
            }

            particle.Speed = (particle.Speed + gravity) * slowing;
            particle.Place += particle.Speed * step;
            particle.Angle = FollowsSpeed ? AngleOf(particle.Speed) : particle.Angle + (particle.Turn * step);
            // Survivors move forward over the dead in their old order; kept never passes i, so no
            // unread particle is overwritten.
            _living[kept++] = particle;
        }

        _count = kept;
    }

    private void Throw(int count)
    {
        // Particles beyond the limit are dropped, not postponed, as Emit takes them off _owed all
        // the same.
        count = Math.Min(count, Most - _count);
        if (_count + count > _living.Length)
        {
            Array.Resize(ref _living, Math.Max(_living.Length * 2, _count + count));
        }

        for (; count > 0; count--)
        {
            _living[_count++] = Make();
        }
    }

    private Particle Make()
    {
        var angle = (Direction + (Either() * Fan / 2)) * (MathF.PI / 180);
        var around = Either() * MathF.PI;
        // The square root spreads the starting places evenly over the area; without it they would
        // crowd around the middle.
        var reach = FromRim ? 1 : MathF.Sqrt(_random.NextSingle());
        var speed = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Vary(Speed, SpeedSpread);
        // Life stays above zero because Draw divides the age by it.
        var particle = new Particle
        {
            Place = new Vector2(MathF.Cos(around), MathF.Sin(around)) * Area * (reach / 2),
            Speed = speed,
            Life = Math.Max(Vary(Life, LifeSpread), 0.01f),
            Size = Vary(1, SizeSpread),
            Angle = FollowsSpeed ? AngleOf(speed) : Either() * AngleSpread,
            Turn = Either() * Turn,
            Tint = Rgba.White,
        };
        if (StaysBehind)
        {
            var place = Node.ToWorldPoint(new Vector3(particle.Place, 0));
            // The difference of two transformed points takes on the node's rotation and scale, but
            // not its position.
            var end = Node.ToWorldPoint(new Vector3(particle.Place + particle.Speed, 0));
            particle.Place = new Vector2(place.X, place.Y);
            particle.Speed = new Vector2(end.X - place.X, end.Y - place.Y);
        }

        return particle;
    }

    private static float AngleOf(Vector2 speed) => MathF.Atan2(speed.Y, speed.X) * (180 / MathF.PI);

    private float Vary(float value, float spread) => value * (1 + (Either() * spread));

    /// <summary>A random number between -1 and 1.</summary>
    private float Either() => (_random.NextSingle() * 2) - 1;
}
