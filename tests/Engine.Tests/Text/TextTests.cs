using System.Numerics;
using System.Text;

namespace Quillmoor.Engine.Tests;

public class TextTests
{
    private readonly World _world = new();

    [Theory]
    [InlineData("Never late to a fight", 6, "Never late|to a fight")]
    [InlineData("Watch each other and share items.", 14.5f, "Watch each other|and share items.")]
    [InlineData("Spend it at the right moment.", 11, "Spend it|at the right moment.")]
    [InlineData("Her bullets push enemies back a little.", 13, "Her bullets push|enemies back a little.")]
    [InlineData("Bonus capsules arrive as time goes by. Don't forget to open them.", 25, "Bonus capsules arrive as time goes by.|Don't forget to open them.")]
    [InlineData("Winter Fair: win 5 arena battles", 13, "Winter Fair:|win 5 arena battles")]
    [InlineData("The Ferryman's Riddle", 8, "The Ferryman's|Riddle")]
    [InlineData("Swordsmanship", 5, "Swords|manship")]
    [InlineData("./host --remove", 6, "./host|--remove")]
    [InlineData("HP 1,240です", 3, "HP|1,240|です")]
    [InlineData("Poison,Sleep", 5, "Poison,|Sleep")]
    [InlineData("a\n\nb\n", 9, "a||b|")]
    [InlineData("", 9, "")]
    [InlineData("剣と「盾」です", 3, "剣と|「盾」|です")]
    [InlineData("レベルアップ", 4, "レベル|アップ")]
    [InlineData("味方の全員を回復する", 8, "味方の全員を|回復する")]
    [InlineData("戦いに遅れない。", 7, "戦いに|遅れない。")]
    [InlineData("次はスーパーアイテム", 9, "次は|スーパーアイテム")]
    [InlineData("さらに手ごわい相手が待っています！", 9, "さらに|手ごわい相手が|待っています！")]
    [InlineData("カードでレベルアップ", 8, "カードで|レベルアップ")]
    [InlineData("まっすぐ突進し、ぶつかった敵を", 12, "まっすぐ突進し、|ぶつかった敵を")]
    [InlineData("羽根ペンもすっかりなじみました", 12, "羽根ペンも|すっかりなじみました")]
    [InlineData("もう一度お試しください。", 11, "もう一度|お試しください。")]
    [InlineData("報酬をまとめて受け取る", 9, "報酬をまとめて|受け取る")]
    [InlineData("あと23時間59分", 5.5f, "あと23時間|59分")]
    [InlineData("ストーリーの第10話", 8, "ストーリーの|第10話")]
    [InlineData("勝者はこの賞品から", 7, "勝者は|この賞品から")]
    [InlineData("メッセージを閉じるともう一度接続します", 14, "メッセージを|閉じるともう一度接続します")]
    [InlineData("決めた名前と、ゲームが発行したコード", 12, "決めた名前と、|ゲームが発行したコード")]
    [InlineData("遊ぶこと、近い強さの相手", 8, "遊ぶこと、|近い強さの相手")]
    [InlineData("削除します。くり返した場合は", 9, "削除します。|くり返した場合は")]
    [InlineData("タイトル画面のデータ削除", 9, "タイトル画面の|データ削除")]
    [InlineData("タイトル画面の「データ削除」をお試しください。", 12, "タイトル画面の|「データ削除」を|お試しください。")]
    [InlineData("王様を守ります。\n勝ちます。", 6, "王様を|守ります。|勝ちます。")]
    public void Lines_break_at_natural_places(string text, float widthInLetters, string expected)
    {
        Assert.Equal(expected, string.Join('|', Lines(text, widthInLetters)));
    }

    [Theory]
    [InlineData("<color=#F00>red</color> <size=9>s</size>", "red s")]
    [InlineData("<3 knights > all", "<3 knights > all")]
    [InlineData("<color=red>a</color>", "<color=red>a</color>")]
    [InlineData("a</size><", "a</size><")]
    [InlineData("<color=#eba102>open", "open")]
    public void Only_known_markup_is_removed(string text, string expected)
    {
        Assert.Equal(expected, string.Concat(Read(text).Select(l => new Rune(l.Rune).ToString())));
    }

    [Fact]
    public void A_box_replaces_missing_characters()
    {
        const string CutWithinItsLastCharacter = "猫❤\ufe0f\ud83d";

        Assert.Equal("x2〜", string.Concat(Read("x2～").Select(l => (char)l.Rune)));
        Assert.Equal("猫□□", string.Concat(Read(CutWithinItsLastCharacter).Select(l => (char)l.Rune)));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Signs_that_the_typeface_lacks_are_drawn_in_the_width_they_are_given(bool bold)
    {
        const string Name = "ほし☆ねこ♪♥①Ⅳ→栁";
        var label = NewLabel(Name, 0, 0);
        label.Align = TextAlign.Left;
        label.Bold = bold;
        label.FontSize = 100;

        var letters = label.Quads(1).ToArray();

        Assert.Equal(Name, string.Concat(Read(Name).Select(l => (char)l.Rune)));
        Assert.All(letters, letter => Assert.True(HasInk(letter)));
        for (var i = 0; i < Name.Length; i++)
        {
            Assert.InRange(letters[i].Corner.X, label.LeftEdge(i) - 5, label.LeftEdge(i) + 20);
            Assert.InRange(letters[i].Corner.X + letters[i].Right.X, label.LeftEdge(i + 1) - 20, label.LeftEdge(i + 1) + 5);
        }
    }

    [Fact]
    public void Full_width_marks_fall_back_to_narrow_ones_of_the_typeface() =>
        Assert.DoesNotContain('□', Read("【＆＠％】").Select(l => (char)l.Rune));

    [Fact]
    public void Markup_sets_colour_and_size_of_what_it_encloses()
    {
        var letters = Read("a<color=#0F0>b<size=9>c</size></color>d");

        Assert.Equal([null, new Rgba(0, 1, 0), new Rgba(0, 1, 0), null], letters.Select(l => l.Colour));
        Assert.Equal([0f, 0, 9, 0], letters.Select(l => l.Size));
    }

    [Fact]
    public void A_box_of_the_preferred_size_holds_the_text_on_the_same_lines()
    {
        var label = NewLabel("The balloon says:\n王様を守れ！ Guard the king", 300, 50);

        label.TakeTextSize();

        Assert.Equal(2 * label.FontSize * label.LineHeight, label.PreferredHeight, 3);
        Assert.Equal(label.PreferredWidth, label.Node.Size.X);
    }

    [Fact]
    public void A_label_shrinks_until_its_text_fits_but_not_below_its_smallest_size()
    {
        var label = NewLabel("A rather long name for a rather small box", 200, 30);
        label.SmallestSize = 8;
        var fitting = label.ShownSize;
        label.Node.Size = new Vector2(10, 10);

        Assert.InRange(fitting, 8, 27);
        Assert.Equal(8, label.ShownSize);
    }

    [Theory]
    [InlineData("銀のトレジャーカプセル", 16, 16.7f)]
    [InlineData("Swordsmanship", 10, 28)]
    public void A_label_shrinks_rather_than_break_a_word_unless_no_size_holds_it(string text, float smallest, float largest)
    {
        var label = NewLabel(text, text[0] == 'S' ? 40 : 150, 90);
        label.SmallestSize = 8;

        Assert.InRange(label.ShownSize, smallest, largest);
    }

    [Fact]
    public void A_label_tells_how_far_its_letters_run_over_its_box()
    {
        var label = NewLabel("A rather long name", 400, 28);
        var fitting = label.Overrun;
        label.Wraps = false;
        label.Node.Size = new Vector2(100, 20);

        Assert.Equal(Vector2.Zero, fitting);
        Assert.Equal(new Vector2(label.PreferredWidth - 100, label.FontSize - 20), label.Overrun);
    }

    [Fact]
    public void The_left_edge_of_a_character_is_up_to_date()
    {
        var label = NewLabel("tick　tock", 0, 0);
        label.Align = TextAlign.Left;
        var second = label.LeftEdge(5);

        label.Text = "tick　";

        Assert.Equal(label.PreferredWidth, second, 3);
        Assert.Equal(0, label.LeftEdge(0));
        Assert.Equal(second, label.LeftEdge(99), 3);
    }

    [Fact]
    public void Letter_pairs_are_kerned()
    {
        float Width(string text) => NewLabel(text, 0, 0).PreferredWidth;

        Assert.True(Width("LT") < Width("L") + Width("T") - 1);
        Assert.Equal(Width("1") * 4, Width("1111"), 3);
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(1)]
    [InlineData(1.37f)]
    public void Letters_at_rest_stand_on_whole_pixels(float scale)
    {
        var label = NewLabel("Crisp 剣", 301, 55);
        label.Outline = 3;

        var quads = label.Quads(scale).ToArray();

        Assert.Equal(12, quads.Length);
        foreach (var number in quads.SelectMany(q => new[] { q.Corner.X, q.Corner.Y, q.Right.X, q.Up.Y }))
        {
            Assert.Equal(MathF.Round(number * scale), number * scale, 2);
        }
    }

    [Fact]
    public void Redrawing_a_label_allocates_nothing()
    {
        var label = NewLabel("Steady <color=#F00>play</color>", 300, 50);
        label.Quads(1);
        label.Quads(1);

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
        {
            label.Quads(1);
        }

        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void Letters_are_redrawn_after_glyph_pages_are_cleared()
    {
        var label = NewLabel("王", 100, 100);
        var before = label.Quads(1)[0];
        for (var size = 100; GlyphPages.Current.Count < 7; size++)
        {
            var other = NewLabel("剣士騎馬隊槍兵弓術師", 0, 0);
            other.FontSize = size;
            other.Quads(1);
        }

        var kept = label.Quads(1)[0];
        _world.Frame(0.033);
        var after = label.Quads(1)[0];

        Assert.Equal(before, kept);
        Assert.True(HasInk(after));
        Assert.Equal(before.Right, after.Right);
    }

    private static bool HasInk(GlyphQuad quad)
    {
        var from = quad.TextureMin * quad.Page.Width;
        var to = quad.TextureMax * quad.Page.Width;
        for (var y = (int)from.Y; y < to.Y; y++)
        {
            for (var x = (int)from.X; x < to.X; x++)
            {
                if (quad.Page.Pixels[(((y * quad.Page.Width) + x) * 4) + 3] == 255)
                {
                    return true;
                }
            }
        }

        return false;
    }

    private static Label NewLabel(string text, float width, float height)
    {
        var label = new Node("text") { Size = new Vector2(width, height) }.Add<Label>();
        label.Text = text;
        return label;
    }

    private static Letter[] Read(string text)
    {
        var layout = new TextLayout();
        layout.Read(text, Face.Normal);
        return layout.Letters.ToArray();
    }

    private static IEnumerable<string> Lines(string text, float width)
    {
        var layout = new TextLayout();
        layout.Read(text, Face.Normal);
        layout.Arrange(1, 1, 1.25f, width);
        var shown = string.Concat(layout.Letters.ToArray().Select(letter => (char)letter.Rune));
        return layout.Lines.ToArray().Select(line => shown[line.First..line.End].TrimEnd());
    }
}
