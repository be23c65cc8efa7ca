using System.Globalization;
using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class UtilTests
{
    /// <summary>Where each curve is after a quarter of the time. The second half of an "InOut" is the first one turned round.</summary>
    [Theory]
    [InlineData("Quad", 0.0625, 0.4375, 0.125)]
    [InlineData("Cubic", 0.0156, 0.5781, 0.0625)]
    [InlineData("Quart", 0.0039, 0.6836, 0.0313)]
    [InlineData("Quint", 0.001, 0.7627, 0.0156)]
    [InlineData("Sine", 0.0761, 0.3827, 0.1464)]
    [InlineData("Expo", 0.0055, 0.8232, 0.0156)]
    [InlineData("Circ", 0.0318, 0.6614, 0.067)]
    [InlineData("Elastic", -0.0055, 0.9116, 0.012)]
    [InlineData("Back", -0.0641, 0.8174, -0.0997)]
    [InlineData("Bounce", 0.0273, 0.4727, 0.1172)]
    public void Easing_curves_lead_from_start_to_end(string name, double early, double late, double both)
    {
        foreach (var (kind, quarter) in new[] { ("In", early), ("Out", late), ("InOut", both) })
        {
            float At(float time) => (float)typeof(Util).GetMethod($"ease{kind}{name}")!.Invoke(
                null, name == "Back" ? [time, 10f, 100f, 4f, 1.70158f] : [time, 10f, 100f, 4f]);
            Assert.Equal(10, At(0), 0.001f);
            Assert.Equal(110, At(4), 0.001f);
            Assert.Equal(10 + (100 * quarter), At(1), 0.01);
            if (kind == "InOut")
            {
                Assert.Equal(110 - (100 * quarter), At(3), 0.01);
            }
        }
    }

    [Fact]
    public void Numbers_lines_and_keys()
    {
        RecordContext.Chance = new Random(1);
        var draws = Enumerable.Range(0, 4000).Select(_ => Util.LotteryList([1, 0, 3])).CountBy(index => index).OrderBy(pair => pair.Key).ToArray();
        Assert.Equal([0, 2], draws.Select(pair => pair.Key));
        Assert.InRange(draws[1].Value, 2800, 3200);

        Devices.Keyboard.Arrows = new Vector2(1, -1);
        Assert.Equal(
            ["99", "99+", "<1, 1>", "", "", "<0.71, -0.71>"],
            [
                Util.NumToStringLimit(99, 99), Util.NumToStringLimit(100, 99),
                Cross(new Vector2(0, 2), new Vector2(2, 0)), Cross(new Vector2(0, 5), new Vector2(5, 0)), Cross(new Vector2(0, 1), new Vector2(2, 3)),
                Util.GetInputVector().ToString("0.##", CultureInfo.InvariantCulture),
            ]);
        Devices.Keyboard.Arrows = default;

        static string Cross(Vector2 from, Vector2 to) =>
            Util.Cross_LineVSLine(Vector2.Zero, new Vector2(2, 2), from, to)?.ToString("0.##", CultureInfo.InvariantCulture) ?? "";
    }
}
