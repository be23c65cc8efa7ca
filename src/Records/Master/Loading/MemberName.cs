namespace Quillmoor.Records;

/// <summary>Finds enumeration members by the exact names used in the tables.</summary>
public static class MemberName<T> where T : struct, Enum
{
    private static readonly Dictionary<string, T> Members = Enum.GetNames<T>().ToDictionary(name => name, Enum.Parse<T>);

    public static bool TryFind(string name, out T member) => Members.TryGetValue(name, out member);

    /// <summary>The member with that name. An unknown name is logged and gives the fallback, so that the rest of the table loads.</summary>
    public static T Find(string name, T fallback)
    {
        if (TryFind(name, out var member))
        {
            return member;
        }

        RecordContext.LogError($"Not Defined {typeof(T).Name} : {name}");
        return fallback;
    }
}
