using System.Diagnostics;
using System.Runtime.InteropServices;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>What opens outside of the game.</content>
public static partial class Util
{
    /// <summary>How an address reaches the system; tests put themselves in between.</summary>
    public static Action<string> OpenOutside { get; set; } = address =>
        Process.Start(new ProcessStartInfo(address) { UseShellExecute = true })?.Dispose();

    public static bool IsWebPage(string address) => Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https";

    /// <summary>
    /// Opens a web page. Addresses come from server rows and pages, and the system would start programs as well: nothing else than http and
    /// https passes.
    /// </summary>
    public static void OpenWeb(string address)
    {
        if (IsWebPage(address))
        {
            var page = new Uri(address).AbsoluteUri;
            Open(page, page);
        }
        else
        {
            Log.Warning("An address that is no web page was not opened.");
        }
    }

    public static void OpenFolder(string folder) => Open(folder, folder);

    /// <summary>
    /// Desktops have no place from which everything is shared: the player takes text and link along and puts them where they belong.
    /// </summary>
    /// <param name="link">May be empty.</param>
    /// <param name="picture">A file to go with it; none for the text alone.</param>
    public static void Share(string text, string link, string picture = null)
    {
        Devices.Keyboard.Clipboard.Text = link.Length > 0 ? $"{text}\n{link}" : text;
        Tell(M_MESSAGE_MULTI_DICT.GetText("mesCom_Share_Copied")
            + (picture is null ? "" : "\n\n" + TextFormat.Fill(M_MESSAGE_MULTI_DICT.GetText("mesFriend_Tweet_Picture"), picture)));
    }

    /// <summary>Takes a player's code along for others to type.</summary>
    public static void CopyCode(string code)
    {
        Devices.Keyboard.Clipboard.Text = code;
        Tell(M_MESSAGE_MULTI_DICT.GetText("mesPlayer_01_IdCopied"));
    }

    /// <summary>Opens a mail to the support, with the player and the machine described in it.</summary>
    /// <param name="parameters">Such as "type=…&amp;noreply=…".</param>
    public static void OpenMail(string parameters)
    {
        var support = Deployment.Current.SupportMail;
        if (support.Length == 0)
        {
            Tell(M_MESSAGE_MULTI_DICT.GetText("mesCom_Support_Missing"));
            return;
        }

        var given = parameters.Split('&').Select(p => p.Split('=')).Where(p => p.Length == 2 && p[1].Length > 0)
            .GroupBy(p => p[0]).ToDictionary(p => p.Key, p => p.Last()[1]);
        string Bracket(string key) => given.TryGetValue(key, out var value) ? $"[{value}]" : "";

        var subject = Bracket("type") + M_MESSAGE_MULTI_DICT.GetText("mail_title") + Bracket("noreply");
        var user = AppManager.UserData;
        (string Key, string Value)[] facts =
        [
            ("VERSION", $"{VersionSystem.GetVersion()}({VersionSystem.GetBuildVersion()})"),
            ("USER ID", user.m_UserCode),
            ("INQUIRY CODE", user.m_InquiryID),
            ("USER NAME", user.m_T_USER_PROFILE.m_DisplayName),
            ("DEVICE MODEL", RuntimeInformation.OSArchitecture.ToString()),
            ("OS", Environment.OSVersion.VersionString),
        ];
        var body = M_MESSAGE_MULTI_DICT.GetText("mail_text") + "\n" + string.Concat(facts.Select(f => $"[{f.Key}]\n{f.Value}\n"));

        // Some mail programs take an address without a plain @ for a name.
        var receiver = Uri.EscapeDataString(support).Replace("%40", "@", StringComparison.Ordinal);
        Open(
            $"mailto:{receiver}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body.ReplaceLineEndings("\r\n"))}",
            support);
    }

    /// <param name="name">What the player can take elsewhere when nothing here opens the address.</param>
    private static void Open(string address, string name)
    {
        try
        {
            OpenOutside(address);
        }
        catch (Exception error) when (error is System.ComponentModel.Win32Exception or FileNotFoundException or InvalidOperationException)
        {
            Log.Warning($"Nothing on this machine opens the address: {error.Message}");
            Devices.Keyboard.Clipboard.Text = name;
            Tell(TextFormat.Fill(M_MESSAGE_MULTI_DICT.GetText("mesCom_Open_Failed"), name));
        }
    }

    private static void Tell(string text) => AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.OK_TAP, text, null);
}
