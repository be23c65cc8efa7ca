namespace Quillmoor.Engine.Tests;

public class TemplateCheckTests
{
    private readonly MemoryAssets _assets = new();

    public TemplateCheckTests() => TemplateTypes.Register(typeof(TemplateCheckTests).Assembly);

    [Fact]
    public void Code_waiting_for_what_no_animation_raises_is_reported()
    {
        _assets.Others["good"] = AnimatorFile.Parse("good",
            """
            int pattern
            bool end
            trigger start
            state idle
              -> in when start
            state in 1
              at end: end, Shout(done)
            """);
        _assets.Others["bad"] = AnimatorFile.Parse("bad",
            """
            bool end
            state idle
              Missing scale: 0 1
              enter: Whisper(x)
            state never
              enter: end=true
            """);
        _assets.Templates["Call"] = "Call\n  + Animator File=good\n  + Caller";
        _assets.Templates["Worse"] = "Worse\n  + Caller\n  Inner\n    + Animator File=bad";

        var errors = new TemplateCheck(new TemplateLibrary(_assets)).Run(["Call", "Worse"]).Select(e => e.ToString()).ToArray();

        Assert.Equal(
            [
                "bad.animator: Worse/Inner has no Missing with scale to move.",
                "bad.animator:4: No component on Worse/Inner or above has a public method Whisper.",
                "Worse: The animator bad has no parameter pattern; Caller relies on it.",
                "Worse: The animator bad has no parameter start; Caller relies on it.",
                "Worse: The animator bad has no state in; Caller relies on it.",
                "Worse: The animator bad never raises end; Caller relies on it.",
                "Elsewhere: There is no such template; Scene uses its animation.",
            ],
            errors.Select(e => e.Replace("/Worse", "Worse")));
    }

    [Fact]
    public void Required_fields_must_be_filled()
    {
        _assets.Templates["Piece"] =
            """
            param name
            Piece
              + Needy m_Title=.
                m_Side
                  m_Place = .
            """;
        _assets.Templates["Good"] =
            """
            use Piece Good name=x
              + Needy
                m_Rows = ., .
                m_Sides
                  - m_Place=.
            """;
        _assets.Templates["Bad"] =
            """
            Bad
              use Piece Row name=x
              Own
                + Needy m_Title=none m_Rows=.
                  m_Sides
                    - m_Name=x
            """;

        Assert.Empty(new TemplateLibrary(_assets).Check("Good"));
        Assert.Equal(
            [
                "Piece:3: m_Rows of Needy in Bad isn't set.",
                "Bad:4: m_Title of Needy isn't set.",
                "Bad:4: m_Side.m_Place of Needy isn't set.",
                "Bad:4: m_Sides.m_Place of Needy isn't set.",
            ],
            new TemplateLibrary(_assets).Check("Bad").Select(e => e.ToString()));
    }

    [Fact]
    public void The_examples_in_the_handbooks_are_valid()
    {
        _assets.Templates["Style"] = "param ink=#3A2140";
        _assets.Templates["Window"] = "param width height title\nWindow size=$width,$height\n  Window slot\n    + Label Text=$title";
        _assets.Templates["Button"] = "param text\nButton\n  Label\n    + Label Text=$text";
        _assets.Templates["Example"] = Example("templates").Replace("item_slot", "spr_slot");
        var animator = AnimatorFile.Parse("Example", Example("animations"), _assets);

        Assert.Empty(new TemplateLibrary(_assets).Check("Example"));
        Assert.Empty(animator.Errors);
    }

    private static string Example(string folder) =>
        File.ReadAllText(Path.Combine(ProjectFolder.Content, folder, "README.md")).Split("```")[1];

    [UsesAnimation(Sets = "pattern start", Awaits = "end", States = "in")]
    public sealed class Caller : Component
    {
        public void Shout(string what) => _ = what;
    }

    [UsesAnimation("Elsewhere", Awaits = "end")]
    private sealed class Scene;

    public sealed class Needy : Component
    {
        public Node m_Title = null!;
        public Node[] m_Rows = [];
        public Side m_Side = new();
        public List<Side> m_Sides = [];

        public Node? m_Extra;
    }

    [TemplateRecord]
    public sealed class Side
    {
        public string m_Name = "";
        public Node m_Place = null!;
    }

    public sealed class Menu_Example : Component
    {
        public Node? m_Window;
        public int m_Count;
        public Label? m_TextBody;
        public Node[] m_Slots = [];

        public void ClickOk() => m_Count++;
    }
}
