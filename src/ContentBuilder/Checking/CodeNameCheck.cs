using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Quillmoor.Battle;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Finds windows, sounds, effects, sheets and messages that the code refers to by a fixed name but that don't exist. Reads the string
/// literals in the compiled code: each one in the form of such a name must exist.
/// </summary>
/// <param name="messages">The labels of all messages.</param>
public sealed partial class CodeNameCheck(BuildFolder folder, IReadOnlyCollection<string> messages)
{
    private static readonly string[] SoundPlaces =
        ["sound/{0}.ogg", "resources/Sound/SE/{0}.ogg", "resources/Sound/BGM/{0}.ogg", "resources/Sound/JINGLE/{0}.ogg"];

    private static readonly string[] WindowPlaces = ["resources/Templates/{0}.template"];

    private static readonly string[] EffectPlaces =
        ["effect/{0}.template", "resources/Templates/{0}.template", "resources/ResTexture/Atlas/{0}.sheet"];

    /// <summary>Opening times of features; a feature without such a message is always open.</summary>
    private static readonly string[] OptionalMessages = ["mesAssetBundle_NX5", "mesCbt_UnitType_Add_Time", "mesRelease_OpenTime"];

    public IEnumerable<string> Run()
    {
        Type[] codes = [typeof(AppManager), typeof(Battle_StageUnit), typeof(M_MESSAGE_MULTI_DICT)];
        var texts = codes.SelectMany(type => TextsIn(type.Assembly)).Distinct().ToArray();
        var sounds = Enum.GetNames<eBTSEID>().Concat(Enum.GetNames<eResSE>()).Except([nameof(eResSE.SE_NUM)])
            .Concat(texts.Where(t => SoundName().IsMatch(t)));
        return Missing(sounds, "sound", SoundPlaces)
            .Concat(Missing(texts.Where(t => WindowName().IsMatch(t)), "window", WindowPlaces))
            .Concat(Missing(texts.Where(t => EffectName().IsMatch(t)), "effect or sheet", EffectPlaces))
            .Concat(Missing(texts.Where(t => SoundPath().IsMatch(t)), "sound", ["resources/{0}.ogg"]))
            .Concat(texts.Where(t => MessageLabel().IsMatch(t) && IsNoMessage(t))
                .Except(OptionalMessages).Select(t => Complain("message", t)));
    }

    /// <summary>Such as SE_BT_dash and BGM_battle.</summary>
    [GeneratedRegex(@"^(SE_(BT|BV|BM|UN)|BGM|JINGLE)_\w+$")]
    private static partial Regex SoundName();

    /// <summary>Such as Menu_MessagePopup and Battle_EntryUnit: templates are named after the classes attached to them.</summary>
    [GeneratedRegex(@"^(Menu|UI_Menu|Battle|Deck|Login|Skill|Stage|Team|Teem)_\w+$")]
    private static partial Regex WindowName();

    [GeneratedRegex(@"^Sound/\w+/\w+$")]
    private static partial Regex SoundPath();

    /// <summary>Such as dead_aura02a and tap_metal_attack_skill.</summary>
    [GeneratedRegex(@"^([a-z]+(_[a-z]+)*\d\d[a-z]|tap_\w+_(skill|shot))$")]
    private static partial Regex EffectName();

    /// <summary>Such as mesCom_PleaseWait, timeCom_Days and dl00002.</summary>
    [GeneratedRegex(@"^(mess?|btn|tab|time|url|web|win)[A-Z][A-Za-z]*_\w+$|^(dat|dl|sys)\d{5}$")]
    private static partial Regex MessageLabel();

    private IEnumerable<string> Missing(IEnumerable<string> names, string kind, string[] places) =>
        from name in names.Distinct()
        where !IsMade(name, places)
        select Complain(kind, name);

    private bool IsMade(string name, string[] places) =>
        places.Any(place => File.Exists(Path.Combine(folder.Made, string.Format(null, place, name))));

    /// <summary>The code composes some labels, so the beginning of a label counts as well.</summary>
    private bool IsNoMessage(string text) => !messages.Any(label => label.StartsWith(text, StringComparison.Ordinal));

    private static string Complain(string kind, string name) => $"The code uses the {kind} {name}, which doesn't exist";

    private static List<string> TextsIn(Assembly assembly)
    {
        using var file = new PEReader(File.OpenRead(assembly.Location));
        var code = file.GetMetadataReader();
        var texts = new List<string>();
        for (var text = code.GetNextHandle(MetadataTokens.UserStringHandle(0)); !text.IsNil; text = code.GetNextHandle(text))
        {
            texts.Add(code.GetUserString(text));
        }

        return texts;
    }
}
