using Newtonsoft.Json;
using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <summary>Writes the texts that are needed before any server has answered.</summary>
public sealed class SystemTextsMaker(TableFiles tables) : IContentMaker
{
    public IEnumerable<ContentJob> Jobs(ContentFolder content)
    {
        const string output = "resources/Message/M_MESSAGE_SYSTEM.json";
        var text = tables.Tables[TableFiles.SystemMessages]?.ToString(Formatting.None) ?? "[]";
        return [new ContentJob("system texts", [output], text, made => File.WriteAllText(Path.Combine(made, output), text))];
    }
}
