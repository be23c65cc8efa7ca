namespace Quillmoor.Engine;

/// <summary>The nodes and components of a template that is being created.</summary>
internal sealed class TemplateInstance(string template, Node[] nodes, Component[] components, ITemplateAssets assets)
{
    public Node[] Nodes { get; } = nodes;

    public Component[] Components { get; } = components;

    public ITemplateAssets Assets { get; } = assets;

    /// <summary>The line of the value that is being created.</summary>
    public int Line { get; set; }

    public string File { get; set; } = template;

    public void Report(string problem) => Log.Error(new ContentError(File, Line, problem).ToString());
}
