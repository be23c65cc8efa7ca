using System.Diagnostics;
using System.Runtime.InteropServices;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Opens addresses outside of the game.</content>
public static partial class Util
{
    /// <summary>Passes an address to the system; replaceable for tests.</summary>
    public static Action<string> OpenOutside { get; set; } = address =>
        Process.Start(new ProcessStartInfo(address) { UseShellExecute = true })?.Dispose();

    public static bool IsWebPage(string address) => Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https";

    /// <summary>
    /// Opens a web page. Only http and https are allowed, because addresses come from server data and pages, and the system would also
    /// start programs.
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

    /// <summary>Desktops have no common way to share, so text and link are copied to the clipboard for the player to paste.</summary>
    /// <param name="link">May be empty.</param>
    /// <param name="picture">The path of a picture to mention; null for none.</param>
    public static void Share(string text, string link, string? picture = null)
    {
        Devices.Keyboard.Clipboard.Text = link.Length > 0 ? $"{text}\n{link}" : text;
        Tell(M_MESSAGE_MULTI_DICT.GetText("mesCom_Share_Copied")
            + (picture is null ? "" : "\n\n" + M_MESSAGE_MULTI_DICT.GetText("mesFriend_Tweet_Picture", picture)));
    }

    /// <summary>Copies a player's code to the clipboard.</summary>
    public static void CopyCode(string code)
    {
        Devices.Keyboard.Clipboard.Text = code;
        Tell(M_MESSAGE_MULTI_DICT.GetText("mesPlayer_01_IdCopied"));
    }

    /// <summary>Opens an e-mail to the support that describes the player and the machine.</summary>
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

        // Missing on most computers with ARM processors.
        const string model = "/sys/class/dmi/id/product_name";
        (string Key, string Value)[] facts =
        [
            ("VERSION", $"{VersionSystem.GetVersion()}({VersionSystem.GetBuildVersion()})"),
            ("USER ID", user.m_UserCode),
            ("INQUIRY CODE", user.m_InquiryID),
            ("USER NAME", user.m_T_USER_PROFILE.m_DisplayName),
            ("DEVICE MODEL", File.Exists(model) ? File.ReadAllText(model).Trim() : RuntimeInformation.OSArchitecture.ToString()),
            ("OS", Environment.OSVersion.VersionString),
        ];
        var body = M_MESSAGE_MULTI_DICT.GetText("mail_text") + "\n" + string.Concat(facts.Select(f => $"[{f.Key}]\n{f.Value}\n"));

        // Some mail programs mistake an address with an escaped @ for a name.
        var receiver = Uri.EscapeDataString(support).Replace("%40", "@", StringComparison.Ordinal);
        Open(
            $"mailto:{receiver}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body.ReplaceLineEndings("\r\n"))}",
            support);
    }

    /// <param name="name">Copied to the clipboard when no program opens the address.</param>
    private static void Open(string address, string name)
    {
        try
        {
            OpenOutside(address);
        }
        catch (Exception error) when (error is System.ComponentModel.Win32Exception or FileNotFoundException or InvalidOperationException)
        {
            Log.Warning($"No program can open the address: {error.Message}");
            Devices.Keyboard.Clipboard.Text = name;
            Tell(M_MESSAGE_MULTI_DICT.GetText("mesCom_Open_Failed", name));
        }
    }

    private static void Tell(string text) => AppManager.Instance.PopupMessage(Menu_MessagePopup.eMode.OK_TAP, text);
}
