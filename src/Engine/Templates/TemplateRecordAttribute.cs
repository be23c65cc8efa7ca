namespace Quillmoor.Engine;

/// <summary>
/// Marks a class whose objects belong to the component that holds them: templates fill in their fields, and copied nodes get their own.
/// Objects of other classes are assets: named in templates and shared by copies.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class TemplateRecordAttribute : Attribute;
