using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>The written tables and texts. The records' own rules read the tables of the process, so these are filled as well.</summary>
public sealed class GameTables
{
    private readonly TableFiles _files;

    private GameTables(TableFiles files, string catalogue)
    {
        _files = files;
        var boot = MasterTables.BootAnswer(files.Tables);
        var settings = MasterTables.SettingsAnswer(files.Tables);
        Revision = RevisionOf(boot.ToString() + settings + catalogue);
        Answers = M_MASTER_BOOT.Keys.Append("M_UNIT_BOOT").ToDictionary(name => name, SingleTable);
        Answers.Add("M_MASTER_BOOT", ReadyAnswer(boot));
        Answers.Add("M_SETTING_JSON", ReadyAnswer(settings));
        MasterTables.Load(files.Tables);
    }

    /// <summary>What a client gets when it asks for tables, by the name that it asks for.</summary>
    public Dictionary<string, Answer> Answers { get; }

    /// <summary>Another number for other content. Clients ask their players for a restart when it changes.</summary>
    public int Revision { get; }

    public static GameTables Load(string contentFolder, string bundleFolder, ILogger log)
    {
        var files = TableFiles.Read(contentFolder);
        foreach (var fault in files.Faults)
        {
            log.LogWarning("{Fault}", fault);
        }

        var catalogue = Path.Combine(bundleFolder, ContentFiles.Catalogue);
        return new GameTables(files, File.Exists(catalogue) ? File.ReadAllText(catalogue) : "");
    }

    /// <summary>The text that tells a player why a call was refused.</summary>
    public string RefusalText(eRefusal reason, eLanguage language)
    {
        const int textNumbers = 1_000_000;
        var label = $"mesErr_x{(int)reason % textNumbers:D6}";
        var text = _files.Rows<M_MESSAGE_MULTI>(TableFiles.SystemMessages).Find(row => row.m_Label == label);
        return text is null ? "" : language == eLanguage.EN ? text.m_Text_EN : text.m_Text_JP;
    }

    private Answer SingleTable(string name) => ReadyAnswer(new JObject { ["TABLE_LIST"] = _files.Tables[name] ?? new JArray() });

    /// <summary>Written once, since every client asks for it.</summary>
    private static Answer ReadyAnswer(JObject members)
    {
        var answer = new Answer { IsPublic = true };
        foreach (var (name, value) in members)
        {
            answer.Add(name, new JRaw(value!.ToString(Formatting.None)));
        }

        return answer;
    }

    private static int RevisionOf(string content) => Convert.ToInt32(AppCrypt.GetMd5Hash(content)[..7], 16) + 1;
}
