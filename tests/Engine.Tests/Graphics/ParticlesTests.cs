using System.Numerics;

namespace Quillmoor.Engine.Tests;

public class ParticlesTests
{
    private readonly Stage _stage = new();

    [Fact]
    public void A_burst_flies_fades_and_ends()
    {
        var sparks = Build(p => (p.Burst, p.Duration, p.Life, p.Speed, p.Direction, p.Fan) = (5, 0.5f, 1, 20, 0, 0));

        Assert.Equal(5, sparks.Living.Length);
        Frames(0.5f);
        Assert.False(sparks.IsPlaying);
        Assert.True(Particles.AnyBusy(sparks.Node));
        Assert.Equal(10, sparks.Living[0].Place.X, 0.5f);
        Stage.See(_stage.Draw(), 60, 50, new Rgba(0.98f, 0.98f, 0.98f));

        Frames(0.6f);
        Assert.False(Particles.AnyBusy(sparks.Node));
        Assert.Equal(0.5f, sparks.PlayedTime);
    }

    [Fact]
    public void A_stream_keeps_its_rate_at_any_frame_length_and_ends_when_stopped()
    {
        var dust = Build(p => (p.Rate, p.Loops, p.Life, p.SimulationSpeed) = (30, true, 100, 2));
        _stage.World.Frame(0.05);
        _stage.World.Frame(0.3);
        Frames(0.65f);

        Assert.InRange(dust.Living.Length, 58, 61);
        dust.Stop();
        Frames(1);
        Assert.InRange(dust.Living.Length, 58, 61);
        dust.Clear();
        Assert.False(dust.IsBusy);
    }

    [Fact]
    public void Particles_that_stay_behind_don_t_follow_their_node()
    {
        var trail = Build(p => (p.Burst, p.Life, p.StaysBehind) = (1, 10, true));
        trail.Node.Position = new Vector3(30, 0, 0);
        var picture = _stage.Draw();

        Stage.See(picture, 50, 50, Rgba.White);
        Stage.See(picture, 80, 50, Rgba.Black);
    }

    [Fact]
    public void A_particle_shows_its_frames_one_after_another()
    {
        var flash = Build(p => (p.Burst, p.Duration, p.Life) = (1, 0.1f, 1));
        flash.Tints = [Rgba.White];
        flash.Frames = [Stage.Paint("R").Whole, Stage.Paint("G").Whole, Stage.Paint("B").Whole];

        Stage.See(_stage.Draw(), 50, 50, new Rgba(1, 0, 0));
        Frames(0.5f);
        Stage.See(_stage.Draw(), 50, 50, new Rgba(0, 1, 0));
        Frames(0.4f);
        Stage.See(_stage.Draw(), 50, 50, new Rgba(0, 0, 1));
    }

    private Particles Build(Action<Particles> change)
    {
        var particles = new Particles { Sizes = [10] };
        change(particles);
        new Node("particles").Add(particles);
        return particles;
    }

    private void Frames(float seconds)
    {
        for (var i = 0; i < MathF.Round(seconds * 30); i++)
        {
            _stage.World.Frame(1.0 / 30);
        }
    }
}
