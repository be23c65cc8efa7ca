namespace Quillmoor.Engine.Tests;

public sealed class ControlTemplateTests : IDisposable
{
    private const string Page =
        """
        Page scale=0.01
          List size=400,840
            + ScrollView Bar=List/Bar Elasticity=0
            Viewport size=400,840 pivot=0.5,1 at=0,420
              Content size=4,11.6 pivot=0.5,1 scale=100
            Bar size=20,840 at=300,0
              + Scrollbar
              Handle size=20,840
                + Picture
          Deck size=200,40 at=0,500
            + Dropdown
            Label
              + Label Text=none
            Template off size=200,100 pivot=0.5,1 at=0,-20
              + ScrollView
              Viewport size=200,100 pivot=0.5,1
                Content size=200,100 pivot=0.5,1
                  Item size=200,40
                    Label
                      + Label
          Name size=300,50 at=0,-500
            + TextField Text="old name" Limit=10
            Text size=280,50
              + Label
        """;

    private readonly World _world = new();
    private readonly List<string> _errors = [];
    private readonly int _thread = Environment.CurrentManagedThreadId;

    public ControlTemplateTests() => Log.Written += Note;

    public void Dispose() => Log.Written -= Note;

    [Fact]
    public void Controls_work_from_a_template_and_as_copies_of_its_instance()
    {
        var assets = new MemoryAssets();
        assets.Templates["Page"] = Page;
        var finger = new Finger(_world);
        new Node("camera").Add<Camera>();
        var original = new TemplateLibrary(assets).Create("Page")!;
        finger.Wait();
        original.Active = false;

        var page = original.Copy();
        page.Active = true;
        page.Find("Deck")!.Get<Dropdown>().SetOptions(["one", "two"]);
        finger.Drag(0, 0, 0, 200);
        finger.Release(0, 200);
        finger.Tap(0, 500);
        finger.Tap(0, 500 - 20 - 60);
        finger.Tap(0, -500);
        finger.Type(new KeyStroke(EditKey.Text, "new"));

        Assert.Empty(_errors);
        Assert.True(page.Find("List")!.Get<ScrollView>().VerticalPosition < 0.5f);
        Assert.Equal(page.Find("List")!.Get<ScrollView>().VerticalPosition, page.Find("List/Bar")!.Get<Scrollbar>().Value, 3);
        Assert.Equal(1, page.Find("Deck")!.Get<Dropdown>().Value);
        Assert.Equal("new", page.Find("Name")!.Get<TextField>().Text);
        Assert.Equal(1, original.Find("List")!.Get<ScrollView>().VerticalPosition);
    }

    private void Note(LogLevel level, string text)
    {
        // Other tests log as well, on other threads.
        if (Environment.CurrentManagedThreadId == _thread)
        {
            _errors.Add(text);
        }
    }
}
