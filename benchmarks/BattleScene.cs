using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Game;

namespace Quillmoor.Benchmarks;

/// <summary>A battle for rendering only: a field, 60 walking figures with their bars, and a UI of 300 nodes.</summary>
internal sealed class BattleScene
{
    private const int FigureCount = 60;
    private const int InterfaceNodes = 300;

    private readonly SpriteSheet[] _sheets = [.. Enumerable.Range(0, 8).Select(BattleArt.Figure)];
    private readonly List<Picture> _figures = [];
    private readonly Node _interface;
    private int _nodes;

    public BattleScene()
    {
        GameStyle.Apply(Folders.FindUp("build/fonts")!);
        World = new World();
        new Node("camera").Add<Camera>();
        var ground = new Node("ground") { Size = new Vector2(7.65f, 13.6f) }.Add<Picture>();
        ground.Sprite = BattleArt.Field();
        AddFigures();
        _interface = new Node("interface") { LocalScale = new Vector3(0.01f) };
        AddInterface();
    }

    public World World { get; }

    /// <summary>Moves every figure and shows its next frame.</summary>
    public void Step()
    {
        var frame = World.Clock.Frame;
        for (var i = 0; i < _figures.Count; i++)
        {
            var figure = _figures[i];
            var facing = i % BattleArt.Facings;
            figure.Sprite = _sheets[i % _sheets.Length].Sprites[(facing * BattleArt.Frames) + ((frame + i) % BattleArt.Frames)];
            var place = figure.Node.Parent!.LocalPosition;
            figure.Node.Parent.LocalPosition = place with { X = place.X + (MathF.Sin((frame + i) * 0.1f) * 0.02f) };
        }
    }

    private void AddFigures()
    {
        var shadow = BattleArt.Shadow();
        var (frame, bar) = (BattleArt.Panel("#5A3560"), BattleArt.Panel("#6FE0CF"));
        for (var i = 0; i < FigureCount; i++)
        {
            var unit = new Node("unit") { LocalPosition = new Vector3((i % 6 * 1.15f) - 2.9f, 5.2f - (i / 6 * 0.85f), 0) };
            AddPicture("shadow", unit, default, default, shadow).Mode = PictureMode.Natural;
            var figure = AddPicture("figure", unit, default, default, _sheets[0].Sprites[0]);
            (figure.Mode, figure.IsOpposing) = (PictureMode.Natural, i % 2 == 1);
            _figures.Add(figure);
            var status = new Node("status", unit) { LocalScale = new Vector3(0.01f), LocalPosition = new Vector3(0, 1.2f, 0) };
            AddPicture("frame", status, default, new Vector2(60, 12), frame).Mode = PictureMode.Sliced;
            var life = AddPicture("life", status, default, new Vector2(54, 8), bar);
            (life.Mode, life.Fill) = (PictureMode.Sliced, 0.3f + (i % 7 * 0.1f));
        }
    }

    private void AddInterface()
    {
        var (wood, card, brass) = (BattleArt.Panel("#9C5F37"), BattleArt.Panel("#F3DDB3"), BattleArt.Panel("#F2AC3C"));
        AddPanel(new Vector2(0, -565), new Vector2(765, 230), wood);
        for (var i = 0; i < 5; i++)
        {
            AddPanel(new Vector2((i - 2) * 148, -560), new Vector2(136, 180), card);
        }

        // Numbered plates: one row at the top, the others on the cards.
        for (var i = 0; _nodes < InterfaceNodes; i++)
        {
            var (column, row) = (i % 15, i / 15);
            var place = new Vector2((column * 50) - 350, row == 0 ? 655 : (row * 20) - 665);
            AddPanel(place, new Vector2(46, 18), brass);
            var label = NewNode("label", place, new Vector2(46, 18)).Add<Label>();
            (label.Text, label.FontSize, label.Outline) = ($"{i * 37}", 13, 1.5f);
        }
    }

    private void AddPanel(Vector2 place, Vector2 size, Sprite sprite)
    {
        var picture = NewNode("panel", place, size).Add<Picture>();
        (picture.Sprite, picture.Mode) = (sprite, PictureMode.Sliced);
    }

    private Node NewNode(string name, Vector2 place, Vector2 size)
    {
        _nodes++;
        return new Node(name, _interface) { LocalPosition = new Vector3(place, 0), Size = size };
    }

    private static Picture AddPicture(string name, Node parent, Vector3 place, Vector2 size, Sprite sprite)
    {
        var picture = new Node(name, parent) { LocalPosition = place, Size = size }.Add<Picture>();
        picture.Sprite = sprite;
        return picture;
    }
}
