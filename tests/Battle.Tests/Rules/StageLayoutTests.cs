using System.Xml.Linq;

namespace Quillmoor.Battle.Tests;

public sealed class StageLayoutTests
{
    [Fact]
    public void Boxes_are_centred_and_points_keep_their_order()
    {
        var layout = StageLayout.Read(XElement.Parse(
            """
            <BgData id="001">
              <Battle><RootData><a x="1" y="-2.5" /><b x="0" y="3" /></RootData></Battle>
              <Battle><ColliData><box x="1" y="2" w="3" h="1" /></ColliData></Battle>
            </BgData>
            """));

        Assert.Equal([new Vec2(1, -2.5f), new Vec2(0, 3)], layout.RoutePoints);
        Assert.Equal([new FieldBox(-0.5f, 1.5f, 2.5f, 2.5f)], layout.Obstacles);
    }
}
