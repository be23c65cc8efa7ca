namespace Quillmoor.Engine;

/// <summary>A template or shared piece as it was written: its parameters and the lines of its top node.</summary>
internal sealed class TemplateFile
{
    private TemplateFile(string name) => Name = name;

    public string Name { get; }

    /// <summary>Names with their default texts; null where users of the piece must set it.</summary>
    public List<(string Name, string? Default, int Line)> Parameters { get; } = [];

    public OutlineLine? Top { get; private set; }

    public List<ContentError> Errors { get; } = [];

    public static TemplateFile Parse(string name, string text)
    {
        var file = new TemplateFile(name);
        foreach (var line in Outline.Parse(name, text, file.Errors))
        {
            if (line.Words[0] is { Name: "param", IsPair: false })
            {
                file.Parameters.AddRange(line.Words.Skip(1).Select(w => (w.Name, w.Value, line.Number)));
            }
            else if (file.Top is null)
            {
                file.Top = line;
            }
            else
            {
                file.Errors.Add(new ContentError(name, line.Number, "A template has one top node; indent the others below it."));
            }
        }

        return file;
    }
}
