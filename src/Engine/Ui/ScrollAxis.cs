namespace Quillmoor.Engine;

/// <summary>
/// One axis of a scroll view. <see cref="Offset"/> is how far the content is scrolled from its start; below 0 and above
/// <see cref="Hidden"/> it has been pulled past its end.
/// </summary>
internal struct ScrollAxis
{
    private float _last;

    public float Offset;
    public float Velocity;

    /// <summary>Length of the visible part.</summary>
    public float View;

    /// <summary>Length of the content that doesn't fit.</summary>
    public float Hidden;

    /// <summary>Signed distance by which the content is past an end.</summary>
    public readonly float Overshoot => Offset < 0 ? Offset : Math.Max(0, Offset - Hidden);

    /// <summary>Follows the finger, with growing resistance past an end.</summary>
    public void Pull(float wanted, bool isElastic)
    {
        Offset = Math.Clamp(wanted, 0, Hidden);
        var past = wanted - Offset;
        if (isElastic && past != 0)
        {
            Offset += past * View / (View + (2 * MathF.Abs(past)));
        }
    }

    /// <summary>Measures the speed at which the finger moves the content.</summary>
    public void Follow(float seconds)
    {
        if (seconds > 0)
        {
            Velocity += ((Offset - _last) / seconds - Velocity) * Math.Min(1, seconds * 12);
        }

        _last = Offset;
    }

    /// <summary>Continues the movement after release, and returns from past an end like a critically damped spring.</summary>
    public void Coast(float seconds, float elasticity, bool hasInertia)
    {
        var past = Overshoot;
        if (past != 0 && elasticity > 0)
        {
            var pull = 2 / elasticity;
            var push = Velocity + (pull * past);
            var fade = MathF.Exp(-pull * seconds);
            Offset += ((past + (push * seconds)) * fade) - past;
            Velocity = (Velocity - (pull * push * seconds)) * fade;
            if (MathF.Abs(Overshoot) < View * 0.0005f)
            {
                Offset -= Overshoot;
                Velocity = 0;
            }
        }
        else if (hasInertia && Velocity != 0)
        {
            // Leaves about an eighth of the speed after a second.
            Velocity *= MathF.Pow(0.135f, seconds);
            Offset += Velocity * seconds;
            if (MathF.Abs(Velocity) < View * 0.005f)
            {
                Velocity = 0;
            }
        }
        else
        {
            Velocity = 0;
        }

        if (elasticity <= 0)
        {
            Clamp();
        }

        _last = Offset;
    }

    public void Clamp()
    {
        if (Overshoot != 0)
        {
            Offset -= Overshoot;
            Velocity = 0;
        }
    }

    public void Stop()
    {
        Velocity = 0;
        _last = Offset;
    }
}
