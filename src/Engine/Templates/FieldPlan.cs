using System.Reflection;

namespace Quillmoor.Engine;

/// <summary>A field, property or event of a component and the value that a template gives it.</summary>
internal sealed class FieldPlan(string file, int line, FieldValue value, Member? member, EventInfo? happening = null)
{
    public string File { get; } = file;

    public int Line { get; } = line;

    public FieldValue Value { get; } = value;

    /// <summary>Null for an event.</summary>
    public Member? Member { get; } = member;

    /// <summary>Sets the value. A failure is reported, and the rest of the template is still created.</summary>
    public void Apply(Component component, TemplateInstance instance)
    {
        (instance.File, instance.Line) = (File, Line);
        try
        {
            if (Member is null)
            {
                happening!.AddEventHandler(component, (Delegate)Value.Make(instance, null)!);
            }
            else
            {
                Member.Set(component, Value.Make(instance, Value is RecordValue ? Member.Get(component) : null));
            }
        }
        catch (Exception error)
        {
            Log.Error($"{File}:{Line}: {component.GetType().Name} takes no such value", error);
        }
    }
}
