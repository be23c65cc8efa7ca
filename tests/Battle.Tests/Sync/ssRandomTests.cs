namespace Quillmoor.Battle.Tests;

public sealed class ssRandomTests
{
    [Fact]
    public void The_seed_fixes_the_sequence()
    {
        var random = new ssRandom();
        random.rand_init(1);

        Assert.Equal((1u, 256u, 16777216u, 65536u), random.State);
        Assert.Equal([67593u, 590088u, 17301769u, 151060520u], Enumerable.Range(0, 4).Select(_ => random.Rand()));

        var before = random.State;
        random.rand_init(0);
        Assert.Equal(before, random.State);
    }

    [Fact]
    public void Random_numbers_stay_in_their_range()
    {
        var random = new ssRandom();
        random.rand_init(7);
        for (var i = 0; i < 1000; i++)
        {
            Assert.InRange(random.rand_f32_clamp(2, 5), 2, 5);
            Assert.InRange(random.rand_s32_clamp(-5, 5), -5, 5);
            Assert.InRange(random.rand_s32(3), 0, 2);
        }
    }

    [Fact]
    public void A_limit_of_zero_returns_the_full_value()
    {
        var random = new ssRandom();
        random.rand_init(1);

        Assert.Equal(67593u, random.rand_u32(0));
        Assert.Equal(0, random.rand_s32(1));
    }
}
