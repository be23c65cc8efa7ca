using Newtonsoft.Json;
using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <summary>Writes the texts that are needed before any server has answered, and the server's own for those that lack some.</summary>
public sealed class SystemTextsMaker(TableFiles tables) : IContentMaker
{
    public IEnumerable<ContentJob> Jobs(ContentFolder content) =>
        from table in new[] { TableFiles.SystemMessages, TableFiles.ServerMessages }
        let output = $"resources/Message/{table}.json"
        let text = tables.Tables[table]?.ToString(Formatting.None) ?? "[]"
        select new ContentJob($"texts {table}", [output], text, made => File.WriteAllText(Path.Combine(made, output), text));
}
