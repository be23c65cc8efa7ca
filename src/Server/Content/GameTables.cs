using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>The content's tables and texts. The records' rules read the process-wide tables, so these are filled as well.</summary>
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

    /// <summary>The answers to clients' requests for tables, by the requested name.</summary>
    public Dictionary<string, string> Answers { get; }

    /// <summary>Changes with the content. Clients then ask their players for a restart.</summary>
    public int Revision { get; }

    /// <summary>Changes whenever news is written.</summary>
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

    /// <summary>Loads these tables as the process-wide ones, also after other code has replaced them.</summary>
    public void FillProcess() => MasterTables.Load(_files.Tables);

    /// <summary>The text that tells a player why a call was refused.</summary>
    public string RefusalText(eRefusal reason, eLanguage language)
    {
        const int textNumbers = 1_000_000;
        var label = $"mesErr_x{(int)reason % textNumbers:D6}";
        return _files.Rows<M_MESSAGE_MULTI>(TableFiles.SystemMessages).Find(row => row.m_Label == label)?.GetText(language) ?? "";
    }

    /// <summary>The initial data of new players, from the table T_USER_DATA.</summary>
    public T_USER_DATA NewPlayer() => JsonOverlay.Read<T_USER_DATA>(_files.Tables[nameof(T_USER_DATA)]?.ToString());

    /// <summary>The rows of a table as records; empty if it doesn't exist. Yearly rows appear once for each year.</summary>
    public List<TRow> Rows<TRow>() =>
        JsonHelper.ListFromJson<TRow>(YearlyRows.Of(typeof(TRow).Name, _files.Tables[typeof(TRow).Name])?.ToString());

    private string SingleTable(string name) =>
        new JObject { ["TABLE_LIST"] = _files.Tables[name] ?? new JArray() }.ToString(Formatting.None);

    private static int RevisionOf(string content) => Convert.ToInt32(AppCrypt.GetMd5Hash(content)[..7], 16) + 1;
}
