using System.Collections.Specialized;

namespace Quillmoor.Game;

public static class NameValueCollectionExtensions
{
    /// <summary>Every key with all its values.</summary>
    public static IEnumerable<(string Key, string[] Values)> AsEnumerable(this NameValueCollection collection) =>
        collection.AllKeys.Select(key => (key ?? "", collection.GetValues(key) ?? []));
}
