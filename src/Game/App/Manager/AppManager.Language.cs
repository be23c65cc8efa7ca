using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The player's language, in texts and in file names.</content>
public sealed partial class AppManager
{
    internal const string LanguagePlace = "_XX";

    public eLanguage Language
    {
        get => RecordContext.Language;
        set => RecordContext.Language = value;
    }

    public static bool IsLanguageFile(string file) => file.Contains(LanguagePlace);

    public static string GetLanguageFileReplace(eLanguage language, string file) =>
        file.Replace(LanguagePlace, "_" + language.ToString().ToLowerInvariant());

    public static string GetLanguageFile(string file) => GetLanguageFileReplace(Instance.Language, file);
}
