using System.Numerics;

namespace Quillmoor.Engine.Tests;

public class CameraTests
{
    private static readonly Rgba Red = new(1, 0, 0);
    private static readonly Rgba Green = new(0, 1, 0);

    private readonly Stage _stage = new();

    [Fact]
    public void Cameras_draw_their_layers_in_order()
    {
        Stage.Add(0, 0, 50, 50, Red).Node.Layer = 1;
        Stage.Add(0, 0, 50, 50, Green);
        _stage.Camera.Layers = 1;
        var above = new Node("above").Add<Camera>();
        (above.HalfHeight, above.Layers, above.Order) = (Stage.Side / 2f, 2, 1);

        Stage.See(_stage.Draw(), 20, 20, Red);
        above.Order = -1;
        Stage.See(_stage.Draw(), 20, 20, Green);
    }

    [Fact]
    public void Sorting_by_depth_overrides_tree_order()
    {
        var near = Stage.Add(0, 0, 50, 50, Red).Node;
        near.LocalPosition = near.LocalPosition with { Z = -1 };
        Stage.Add(0, 0, 50, 50, Green);

        Stage.See(_stage.Draw(), 20, 20, Green);
        _stage.Camera.SortsByDepth = true;
        Stage.See(_stage.Draw(), 20, 20, Red);
    }

    [Fact]
    public void A_render_target_is_upright_and_keeps_its_picture_without_camera()
    {
        var target = new RenderTarget(Stage.Side, Stage.Side);
        var field = new Node("field").Add<Camera>();
        (field.HalfHeight, field.Layers, field.Target, field.Background, field.Order) = (Stage.Side / 2f, 2, target, Green, -1);
        Stage.Add(0, 0, 50, 50, Red).Node.Layer = 1;
        Stage.Add(0, 0, 100, 100).Sprite = target.Sprite;
        _stage.Camera.Layers = 1;

        _stage.Draw();
        field.Enabled = false;
        var picture = _stage.Draw();

        Stage.See(picture, 20, 20, Red);
        Stage.See(picture, 20, 70, Green);
        Stage.See(Snapshot.Read(target), 20, 70, Green);
    }

    [Fact]
    public void World_and_screen_positions_convert_both_ways()
    {
        _stage.Camera.Node.Position = new Vector3(16, 2, -5);
        _stage.Camera.Node.LocalAngle = 30;
        _stage.Camera.HalfHeight = Camera.NormalHalfHeight;
        var point = new Vector3(17, 3, 0);

        Assert.True(Vector3.Distance(point, _stage.Camera.ToWorld(_stage.Camera.ToScreen(point))) < 0.001f);
        Assert.Equal(new Vector2(382.5f, 680), _stage.Camera.ToScreen(new Vector3(16, 2, 0)));
    }
}
