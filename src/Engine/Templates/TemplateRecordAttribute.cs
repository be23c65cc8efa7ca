namespace Quillmoor.Engine;

/// <summary>
/// On a class whose objects belong to the component that holds them: templates fill them field by field, and copies of a node get
/// their own. Objects of other classes are assets: named in templates and shared by copies.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class TemplateRecordAttribute : Attribute;
