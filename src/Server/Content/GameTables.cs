using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>The written tables and texts. The records' own rules read the tables of the process, so these are filled as well.</summary>
public sealed class GameTables
{
    private readonly TableFiles _files;

    private GameTables(TableFiles files, string catalogue, string news)
    {
        _files = files;
        var boot = MasterTables.BootAnswer(files.Tables);
        var settings = MasterTables.SettingsAnswer(files.Tables);
        Revision = RevisionOf(boot.ToString() + settings + catalogue);
        News = RevisionOf(news);
        Answers = M_MASTER_BOOT.Keys.Append("M_UNIT_BOOT").ToDictionary(name => name, SingleTable);
        Answers.Add("M_MASTER_BOOT", boot.ToString(Formatting.None));
        Answers.Add("M_SETTING_JSON", settings.ToString(Formatting.None));
        FillProcess();
    }

    /// <summary>What a client gets when it asks for tables, by the name that it asks for.</summary>
    public Dictionary<string, string> Answers { get; }

    /// <summary>Another number for other content. Clients ask their players for a restart when it changes.</summary>
    public int Revision { get; }

    /// <summary>Another number whenever somebody has written news.</summary>
    public int News { get; }

    public static GameTables Load(string contentFolder, string bundleFolder, ILogger log)
    {
        var files = TableFiles.Read(contentFolder);
        foreach (var fault in files.Faults)
        {
            log.LogWarning("{Fault}", fault);
        }

        var catalogue = Path.Combine(bundleFolder, ContentFiles.Catalogue);
        var pages = new DirectoryInfo(Path.Combine(contentFolder, "public"));
        var news = pages.Exists ? pages.GetFiles("news_*.html").OrderBy(page => page.Name).Select(page => File.ReadAllText(page.FullName)) : [];
        return new GameTables(files, File.Exists(catalogue) ? File.ReadAllText(catalogue) : "", string.Concat(news));
    }

    /// <summary>Gives the process these tables, also when something else in it has changed them.</summary>
    public void FillProcess() => MasterTables.Load(_files.Tables);

    /// <summary>The text that tells a player why a call was refused.</summary>
    public string RefusalText(eRefusal reason, eLanguage language)
    {
        const int textNumbers = 1_000_000;
        var label = $"mesErr_x{(int)reason % textNumbers:D6}";
        return _files.Rows<M_MESSAGE_MULTI>(TableFiles.SystemMessages).Find(row => row.m_Label == label)?.GetText(language) ?? "";
    }

    /// <summary>What the table T_USER_DATA says that new players have.</summary>
    public T_USER_DATA NewPlayer() => JsonOverlay.Read<T_USER_DATA>(_files.Tables[nameof(T_USER_DATA)]?.ToString());

    /// <summary>The rows of a table as records; empty when nobody wrote it. What comes every year has one for each.</summary>
    public List<TRow> Rows<TRow>() =>
        JsonHelper.ListFromJson<TRow>(YearlyRows.Of(typeof(TRow).Name, _files.Tables[typeof(TRow).Name])?.ToString());

    private string SingleTable(string name) =>
        new JObject { ["TABLE_LIST"] = _files.Tables[name] ?? new JArray() }.ToString(Formatting.None);

    private static int RevisionOf(string content) => Convert.ToInt32(AppCrypt.GetMd5Hash(content)[..7], 16) + 1;
}
