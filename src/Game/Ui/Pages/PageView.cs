using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Shows a page of the game's own sites in a scrolling list: its servers, and wherever they say that the news are. Other sites open in the
/// system's browser.
/// </summary>
public sealed class PageView : Component
{
    private const long MostBytes = 4 << 20;

    public ScrollView m_Scroll;

    /// <summary>The templates of all kinds of blocks, by <see cref="ePageBlock"/>.</summary>
    public Node[] m_Samples = [];

    private readonly Stack<string> _history = new();
    private WebTransfer? _transfer;

    /// <summary>The page that is shown, and the one that is on its way.</summary>
    private string _address;
    private string _nextAddress;

    /// <summary>Changes the history when the page has arrived.</summary>
    private Action _remember;

    public event Action? Loaded;

    public event Action<string>? Failed;

    /// <summary>Raised when a link on the page sends a message to the game.</summary>
    public event Action<string>? Told;

    /// <summary>If false, links into the menu are left out.</summary>
    public bool HasMenu { get; set; }

    public bool CanGoBack => _history.Count > 0;

    public void Load(string address) => Load(address, () => { });

    public void GoBack()
    {
        if (_history.TryPeek(out var address))
        {
            Load(address, () => _history.Pop());
        }
    }

    protected override void OnStep()
    {
        if (_transfer is not { IsDone: true } done)
        {
            return;
        }

        _transfer = null;
        if (!done.IsSuccess)
        {
            Failed?.Invoke(done.Outcome);
            return;
        }

        if (done.Body.Contains((byte)0))
        {
            // Pictures and other files are no text.
            Util.OpenWeb(_nextAddress);
            Loaded?.Invoke();
            return;
        }

        _remember();
        _address = _nextAddress;
        Show(PageReader.Read(done.Text, Deployment.IsPrivate));
        Loaded?.Invoke();
    }

    protected override void OnDestroy() => _transfer?.Abort();

    private void Load(string address, Action remember)
    {
        _transfer?.Abort();
        (_nextAddress, _remember) = (address, remember);
        _transfer = IsFromOwnServer(address) ? Web.Get(address) : Web.GetOutside(address, MostBytes);
    }

    private static bool IsFromOwnServer(string address) =>
        address.StartsWith(AppConfig.cServerResource, StringComparison.Ordinal)
        || address.StartsWith(AppConfig.cServerHost, StringComparison.Ordinal);

    private static string SiteOf(Uri address) => address.GetLeftPart(UriPartial.Authority);

    private void Show(IReadOnlyList<PageBlock> blocks)
    {
        m_Scroll.Content.DestroyChildren();
        foreach (var block in blocks.Where(block => HasMenu || !block.Message.StartsWith("Menu", StringComparison.Ordinal)))
        {
            var node = m_Samples[(int)block.Kind].Copy(m_Scroll.Content);
            node.Active = true;

            // Only links can be without words, around a picture that has none.
            node.GetBelow<Label>().Text = block.Text.Length > 0 ? block.Text : M_MESSAGE_MULTI_DICT.GetText("btnUnit_Info");
            if (block.Kind == ePageBlock.Link)
            {
                node.GetOrAdd<Taps>().On(PointerEventKind.Click, _ => Follow(block));
            }
        }

        m_Scroll.VerticalPosition = 1;
    }

    private void Follow(PageBlock link)
    {
        AppManager.Audio.PlaySE(eResSE.SE_CLICK);
        if (link.Message.Length > 0)
        {
            Told?.Invoke(link.Message);
        }
        else if (Uri.TryCreate(new Uri(_address), link.Link, out var target))
        {
            if (IsFromOwnServer(target.AbsoluteUri) || SiteOf(target) == SiteOf(new Uri(_address)))
            {
                Load(target.AbsoluteUri, () => _history.Push(_address));
            }
            else
            {
                Util.OpenWeb(target.AbsoluteUri);
            }
        }
    }
}
