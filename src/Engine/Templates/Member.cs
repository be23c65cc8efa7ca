/*
 * Gives templates and copies one way to read and write fields and properties through reflection.
 * Of lists a type's members by name, and EventsOf and IsRecord answer related questions about a
 * type. Their results are cached in static dictionaries for the life of the process and shared
 * between callers, so they must not be changed. A Member wraps either a field or a property, and
 * Get and Set use whichever is set.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Quillmoor.Engine;

/// <summary>A public field or settable public property, which templates can set and copies keep.</summary>
internal sealed class Member
{
    private static readonly ConcurrentDictionary<Type, Dictionary<string, Member>> Known = new();
    private static readonly ConcurrentDictionary<Type, EventInfo[]> KnownEvents = new();
    private static readonly ConcurrentDictionary<Type, bool> Records = new();

    private readonly FieldInfo? _field;
    private readonly PropertyInfo? _property;

    private Member(FieldInfo field)
        : this(field.Name, field.FieldType) => _field = field;

    private Member(PropertyInfo property)
        : this(property.Name, property.PropertyType) => _property = property;

    private Member(string name, Type type) => (Name, Type, IsPlain) = (name, type, PlainValue.Is(type));

    public string Name { get; }

    public Type Type { get; }

    /// <summary>Whether it holds a plain value, such as a number or text, that can't refer to other objects.</summary>
    public bool IsPlain { get; }

    /// <summary>Whether templates may leave it empty: if it is declared with "?", or by the engine.</summary>
    public bool IsOptional
    {
        get
        {
            // A NullabilityInfoContext isn't thread-safe, while members are shared through the
            // cache, so each call creates its own.
            var context = new NullabilityInfoContext();
            var declared = _field is not null ? context.Create(_field) : context.Create(_property!);
            return declared.WriteState == NullabilityState.Nullable
                || ((MemberInfo?)_field ?? _property!).DeclaringType!.Assembly == typeof(Member).Assembly;
        }
    }

    /// <summary>
    /// Threads that race may both build the dictionary, but one result is kept and returned to
    /// both.
    /// </summary>
    public static IReadOnlyDictionary<string, Member> Of(Type type) => Known.GetOrAdd(type, static type =>
    {
        const BindingFlags Public = BindingFlags.Instance | BindingFlags.Public;
        var members = new Dictionary<string, Member>();
        foreach (var property in type.GetProperties(Public))
        {
            // Needs a getter as well as a public setter, because Get is used on members too.
            // Indexers are left out, as they need arguments.
            if (property is { CanRead: true, SetMethod.IsPublic: true } && property.GetIndexParameters().Length == 0)
            {
                members.TryAdd(property.Name, new Member(property));
            }
        }

        foreach (var field in type.GetFields(Public).Where(f => !f.IsInitOnly))
        {
            // TryAdd keeps the first member of a name, so a member that hides an inherited one
            // doesn't throw.
            members.TryAdd(field.Name, new Member(field));
        }

        return members;
    });

    public static EventInfo[] EventsOf(Type type) => KnownEvents.GetOrAdd(type, static t => t.GetEvents());

    /// <summary>
    /// With inherit false, a class derived from a record must carry the attribute itself.
    /// </summary>
    public static bool IsRecord(Type type) =>
        Records.GetOrAdd(type, static t => t.IsDefined(typeof(TemplateRecordAttribute), inherit: false));

    public object? Get(object owner) => _field is not null ? _field.GetValue(owner) : _property!.GetValue(owner);

    /// <summary>
    /// For a struct, owner must be the boxed value that is used afterwards, since the change is
    /// made inside that box.
    /// </summary>
    public void Set(object owner, object? value)
    {
        if (_field is not null)
        {
            _field.SetValue(owner, value);
        }
        else
        {
            _property!.SetValue(owner, value);
        }
    }
}
