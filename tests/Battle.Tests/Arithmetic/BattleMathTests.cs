namespace Quillmoor.Battle.Tests;

public sealed class BattleMathTests
{
    [Fact]
    public void Sine_cosine_and_facing_match_the_exact_functions()
    {
        for (var degrees = -720f; degrees <= 720; degrees += 0.37f)
        {
            var radians = degrees * Math.PI / 180;
            Assert.Equal(Math.Sin(radians), BattleMath.SinEx(degrees), 2e-6);
            Assert.Equal(Math.Cos(radians), BattleMath.CosEx(degrees), 2e-6);

            var direction = Vec2.Facing(degrees) * 3;
            Assert.Equal(0, BattleMath.AngleSub(BattleMath.FacingOf(direction), BattleMath.AngleNormalizePi(degrees)), 1e-3);
        }
    }

    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(1, 0, 90)]
    [InlineData(0, -1, 180)]
    [InlineData(-1, 0, -90)]
    [InlineData(0, 0, 0)]
    public void Axis_directions_give_exact_angles(float x, float y, float degrees) =>
        Assert.Equal(degrees, BattleMath.FacingOf(new Vec2(x, y)), 1e-5);

    [Theory]
    [InlineData(2.9f, 2)]
    [InlineData(-2.9f, -2)]
    [InlineData(3e9f, int.MaxValue)]
    [InlineData(-3e9f, int.MinValue)]
    [InlineData(float.PositiveInfinity, int.MaxValue)]
    [InlineData(float.NaN, 0)]
    public void ToInt_truncates_and_saturates(float value, int expected) => Assert.Equal(expected, BattleMath.ToInt(value));

    [Theory]
    [InlineData(360, 0)]
    [InlineData(180, 180)]
    [InlineData(181, -179)]
    [InlineData(-90, -90)]
    [InlineData(float.NaN, 0)]
    public void Angles_are_normalised_to_one_turn(float degrees, float expected) =>
        Assert.Equal(expected, BattleMath.AngleNormalizePi(degrees), 1e-4);
}
