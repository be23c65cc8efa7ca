using System.Numerics;

namespace Quillmoor.Engine.Tests;

public class TemplateTests
{
    private readonly World _world = new();
    private readonly MemoryAssets _assets = new();
    private readonly TemplateLibrary _library;

    public TemplateTests()
    {
        TemplateTypes.Register(typeof(TemplateTests).Assembly);
        _library = new TemplateLibrary(_assets);
        _assets.Templates["Style"] = "param ink=#3A2140 gap=12";
        _assets.Templates["Button"] =
            """
            param text size=200,80 icon= click=
            Button size = $size click=$click
              + Picture Sprite=spr_button TakesTaps
              Label size=$size.x-$gap*2,$size.y
                + Label Text=$text Tint=$ink
              Icon if=$icon at=-$size.x/2,0
                + Picture Sprite=$icon
              set Label if=$text==No angle=5
            """;
        _assets.Templates["Frame"] =
            """
            param title=""
            Frame
              + Picture Tint=#fff
              Title
                + Label Text=$title
              Body at=0,-10 slot
              Rim
            """;
    }

    [Fact]
    public void All_kinds_of_values_are_in_place_before_the_creation_hook()
    {
        var window = Make(
            """
            Top at=1,2 scale=2 angle=30 tag=main layer=4
              + TestWindow m_Count=5*2 m_Speed=0.5 m_Flag m_Text="two words" m_Mood=Angry m_Colour=#ff0000*0.5
                m_Place = 1, 2, 3
                m_Node = ~Deep    // by name
                m_Label=Box/Title m_Sprite=spr_a m_Slots=Slots/Slot_{01..03}, Box
                m_Sprites = spr_a, none, spr_b
                m_Seat
                  m_Title = @mesTitle
                m_Seats
                  - m_Title=a m_Node=Box m_Labels=Box/Title
                  - m_Title=b
              Box
                Title size=100,20
                  + Label Text="line\nbreak"
                  Deep off
              Slots
                repeat i=01..03
                  Slot_$i at=$i*90,0
            """);

        Assert.Equal("line\nbreak 4", window.SeenWhenCreated);
        Assert.Equal(
            (10, 0.5f, true, "two words", Mood.Angry),
            (window.m_Count, window.m_Speed, window.m_Flag, window.m_Text, window.m_Mood));
        Assert.Equal(new Rgba(1, 0, 0, 0.5f), window.m_Colour);
        Assert.Equal(new Vector3(1, 2, 3), window.m_Place);
        Assert.Equal("Deep", window.m_Node!.Name);
        Assert.False(window.m_Node.Active);
        Assert.Equal(["Slot_01", "Slot_02", "Slot_03", "Box"], window.m_Slots!.Select(s => s.Name));
        Assert.Equal(270, window.m_Slots![2].LocalPosition.X);
        Assert.Equal(["spr_a", null, "spr_b"], window.m_Sprites.Select(s => s?.Name));
        Assert.Equal(("MESTITLE", 9), (window.m_Seat.m_Title, window.m_Seat.m_Kept));
        Assert.Equal(["a", "b"], window.m_Seats.Select(s => s.m_Title));
        Assert.Same(window.m_Label, window.m_Seats[0].m_Labels![0]);
        Assert.Equal(
            (new Vector3(1, 2, 0), 30, "main", 4),
            (window.Node.LocalPosition, window.Node.LocalAngle, window.Node.Tag, window.m_Node.Layer));
    }

    [Fact]
    public void Pieces_take_parameters_and_are_adjusted_where_they_are_used()
    {
        var window = Make(
            """
            use Frame Top title="Hello there"
              + TestWindow m_Label=Body/Btn_OK/Label m_Node=Rim
              + Picture Tint=#000
              set Title at=0,100
                + Label FontSize=40
              use Button Btn_OK text=@mesOk icon=spr_coin at=0,-200
              use Button Btn_No off text=No size=100,50
                set Label off
            """);

        var top = window.Node;
        Assert.Equal(["Title", "Body", "Rim"], top.Children.Select(c => c.Name));
        Assert.Equal(Rgba.Black, Assert.Single(top.Components.OfType<Picture>()).Tint);
        Assert.Equal(("Hello there", 40), (top.Find("Title")!.Get<Label>().Text, top.Find("Title")!.Get<Label>().FontSize));
        var ok = top.Find("Body/Btn_OK")!;
        Assert.Equal(("MESOK", Rgba.Parse("#3A2140")), (window.m_Label!.Text, window.m_Label.Tint));
        Assert.Equal((new Vector2(200, 80), new Vector2(176, 80)), (ok.Size, window.m_Label.Node.Size));
        Assert.Equal("spr_coin", ok.Find("Icon")!.Get<Picture>().Sprite!.Name);
        var no = top.Find("Body/Btn_No")!;
        Assert.False(no.Active);
        Assert.Null(no.Find("Icon"));
        Assert.False(no.Find("Label")!.Active);
        Assert.Equal((76, 5), (no.Find("Label")!.Size.X, no.Find("Label")!.LocalAngle));
        Assert.Equal(0, ok.Find("Label")!.LocalAngle);
    }

    [Theory]
    [InlineData("Outer\n  Deep\n    use Frame F", "Deep/F/Body")]
    [InlineData("Outer\n  use Frame F\n  Own slot\n    use Frame G", "Own")]
    [InlineData("Outer\n  Plain", "")]
    public void Added_nodes_go_to_the_slot_of_a_piece_or_of_a_piece_in_it(string piece, string place)
    {
        _assets.Templates["Outer"] = piece;
        var window = Make("use Outer Top\n  + TestWindow m_Node=Added\n  Added");

        Assert.Same(window.Node.Find(place), window.m_Node!.Parent);
    }

    [Fact]
    public void Events_call_the_nearest_public_method_with_a_fixed_or_event_argument()
    {
        var window = Make(
            """
            Top
              + TestWindow Typed=Write
              use Button A text=a click=ClickOk
              use Button B text=b click=ClickNumber(4) down=TestWindow.Press
            """);

        Tell(window.Node, "A", PointerEventKind.Click);
        Tell(window.Node, "B", PointerEventKind.Click);
        Tell(window.Node, "B", PointerEventKind.Down);
        window.Type("abc");

        Assert.Equal(["ok", "number 4", "press B", "text abc"], window.Heard);
    }

    [Fact]
    public void A_click_plays_the_default_or_its_own_sound_before_its_handlers()
    {
        var tone = File.ReadAllBytes(Path.Combine(ProjectFolder.Root, "tests/Engine.Tests/Sound/tone.ogg"));
        _assets.Templates["Style"] += " tapSound=tick";
        (_assets.Others["tick"], _assets.Others["bell"]) = (new SoundClip("tick", tone), new SoundClip("bell", tone));
        var window = Make(
            """
            Top
              + TestWindow
              use Button A text=a click=ClickOk
              use Button B text=b click=ClickNumber(2) sound=bell
              use Button C text=c click=ClickNumber(3) sound=none
            """);
        _world.Taps.PlaySound = sound => window.Heard.Add(sound.Name);

        foreach (var button in new[] { "A", "B", "C" })
        {
            Tell(window.Node, button, PointerEventKind.Down);
            Tell(window.Node, button, PointerEventKind.Click);
        }

        window.Node.Find("B")!.Copy(window.Node).Get<Taps>().Tell(PointerEventKind.Click, new PointerEvent());

        Assert.Equal(["tick", "ok", "bell", "number 2", "number 3", "bell", "number 2"], window.Heard);
    }

    [Fact]
    public void A_copys_inner_references_are_remapped_and_outer_kept()
    {
        var original = Make(
            """
            Top
              Outside
              Row
                + TestWindow m_Node=Outside m_Label=Row/Text m_Slots=Row/Text,Outside Typed=Write
                  m_Seat
                    m_Node = Row/Text
                Text click=ClickOk
                  + Label
            """);
        original.m_Count = 42;
        original.m_Label!.Text = "changed";
        original.m_Label.Node.Get<Taps>().On(PointerEventKind.Click, _ => original.Heard.Add("by code"));

        var copy = original.Node.Copy(original.Node.Parent).Get<TestWindow>();

        Assert.Equal("changed 2", copy.SeenWhenCreated);
        Assert.Equal(42, copy.m_Count);
        Assert.Same(original.m_Node, copy.m_Node);
        Assert.Same(copy.Node.Find("Text"), copy.m_Label!.Node);
        Assert.Equal([copy.Node.Find("Text")!, original.m_Node!], copy.m_Slots);
        Assert.NotSame(original.m_Seat, copy.m_Seat);
        Assert.Same(copy.Node.Find("Text"), copy.m_Seat.m_Node);
        Tell(copy.Node, "Text", PointerEventKind.Click);
        copy.Type("x");
        Assert.Equal(["ok", "text x"], copy.Heard);
        Assert.Empty(original.Heard);
    }

    [Fact]
    public void A_pressed_button_sinks_with_its_content_and_returns()
    {
        var window = Make(
            """
            Top
              + TestWindow
              + Picture Sprite=spr_up
              + PressedLook Sprite=spr_down Off=spr_off Sink=5
              Label at=0,20
            """);
        var (taps, label) = (window.Get<Taps>(), window.Node.Find("Label")!);

        foreach (var end in new[] { PointerEventKind.Up, PointerEventKind.Exit })
        {
            taps.Tell(PointerEventKind.Down, new PointerEvent());
            Assert.Equal(("spr_down", 15), (window.Get<Picture>().Sprite!.Name, label.LocalPosition.Y));
            taps.Tell(end, new PointerEvent());
            taps.Tell(PointerEventKind.Exit, new PointerEvent());
            Assert.Equal(("spr_up", 20), (window.Get<Picture>().Sprite!.Name, label.LocalPosition.Y));
        }

        taps.Tell(PointerEventKind.Down, new PointerEvent());
        foreach (var (isOff, face) in new[] { (true, "spr_off"), (true, "spr_off"), (false, "spr_up"), (false, "spr_up") })
        {
            window.Get<PressedLook>().SetOff(isOff);
            Assert.Equal((face, 20), (window.Get<Picture>().Sprite!.Name, label.LocalPosition.Y));
        }
    }

    [Fact]
    public void All_errors_are_listed_and_the_rest_of_the_window_opens()
    {
        _assets.Templates["Bad"] =
            """
            Top colour=#fff
              + Nonsense
              + TestWindow m_Count=many m_Nothing=1 m_Node=Missing m_Label=Box m_Sprite=nope m_Text=@nokey
              Box click=ClickNowhere sound=silence
              use Nowhere X
              use Button Y
              Z at=$unknown,1 sound=tick
                + Label Text=fine
            """;

        var errors = _library.Check("Bad");

        Assert.Equal(
            [
                (1, "colour"), (2, "Nonsense"), (3, "many"), (3, "m_Nothing"), (3, "Missing"), (3, "Box"), (3, "nope"), (3, "nokey"),
                (4, "ClickNowhere"), (4, "silence"), (5, "Nowhere"), (6, "text"), (7, "unknown"), (7, "no click"), (7, "x,y"),
            ],
            errors.OrderBy(e => e.Line).Select(e => (e.Line, Word: Expected(e))).OrderBy(e => e.Line));
        Assert.Equal("fine", _library.Create("Bad")!.Find("Z")!.Get<Label>().Text);
        Assert.Empty(_library.Check("Button"));
    }

    private static string Expected(ContentError error) =>
        new[]
        {
            "colour", "Nonsense", "many", "m_Nothing", "Missing", "nope", "nokey", "ClickNowhere", "Nowhere", "unknown", "x,y", "Box", "silence",
            "text", "no click",
        }.FirstOrDefault(error.Text.Contains) ?? error.ToString();

    private static void Tell(Node top, string path, PointerEventKind kind)
    {
        var node = top.Find(path)!;
        node.Get<Taps>().Tell(kind, new PointerEvent { Pressed = node });
    }

    private TestWindow Make(string text)
    {
        _assets.Templates["Test"] = text;
        Assert.Empty(_library.Check("Test"));
        return _library.Create("Test")!.FindBelow<TestWindow>()!;
    }
}
