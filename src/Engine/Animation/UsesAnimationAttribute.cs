namespace Quillmoor.Engine;

/// <summary>
/// Declares what a class expects of an animator, so that the content check fails when it is missing: code that waits for a flag that is
/// never set would wait for ever. Names are separated by spaces.
/// </summary>
/// <param name="template">The template with the animator; by default every template with this component.</param>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class UsesAnimationAttribute(string template = "") : Attribute
{
    public string Template { get; } = template;

    /// <summary>
    /// Path of the animator's node from the template's top, or from the component; uses the first animator there or below.
    /// </summary>
    public string At { get; init; } = "";

    /// <summary>Parameters that code writes.</summary>
    public string Sets { get; init; } = "";

    /// <summary>Parameters that code waits for: a state must write them.</summary>
    public string Awaits { get; init; } = "";

    /// <summary>States that code plays or waits for.</summary>
    public string States { get; init; } = "";
}
