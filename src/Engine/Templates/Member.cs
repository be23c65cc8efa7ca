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
        : this(field, field.FieldType) => _field = field;

    private Member(PropertyInfo property)
        : this(property, property.PropertyType) => _property = property;

    private Member(MemberInfo info, Type type)
    {
        (Name, Type, IsPlain) = (info.Name, type, PlainValue.Is(type));
        IsOptional = info.IsDefined(typeof(OptionalAttribute)) || info.DeclaringType!.Assembly == typeof(Member).Assembly;
    }

    public string Name { get; }

    public Type Type { get; }

    /// <summary>Whether it holds a plain value, such as a number or text, that can't refer to other objects.</summary>
    public bool IsPlain { get; }

    /// <summary>Whether templates may leave it empty. This applies to all members declared by the engine.</summary>
    public bool IsOptional { get; }

    public static IReadOnlyDictionary<string, Member> Of(Type type) => Known.GetOrAdd(type, static type =>
    {
        const BindingFlags Public = BindingFlags.Instance | BindingFlags.Public;
        var members = new Dictionary<string, Member>();
        foreach (var property in type.GetProperties(Public))
        {
            if (property is { CanRead: true, SetMethod.IsPublic: true } && property.GetIndexParameters().Length == 0)
            {
                members.TryAdd(property.Name, new Member(property));
            }
        }

        foreach (var field in type.GetFields(Public).Where(f => !f.IsInitOnly))
        {
            members.TryAdd(field.Name, new Member(field));
        }

        return members;
    });

    public static EventInfo[] EventsOf(Type type) => KnownEvents.GetOrAdd(type, static t => t.GetEvents());

    public static bool IsRecord(Type type) =>
        Records.GetOrAdd(type, static t => t.IsDefined(typeof(TemplateRecordAttribute), inherit: false));

    public object? Get(object owner) => _field is not null ? _field.GetValue(owner) : _property!.GetValue(owner);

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
