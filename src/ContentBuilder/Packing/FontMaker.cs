using Quillmoor.Game;

namespace Quillmoor.ContentBuilder;

/// <summary>Packs the game's typeface.</summary>
public sealed class FontMaker(FetchedTypeface typeface) : IContentMaker
{
    public IEnumerable<ContentJob> Jobs(ContentFolder content) =>
        new[] { GameStyle.MediumFont, GameStyle.ExtraBoldFont, GameStyle.RareFont }.Select(Job);

    private ContentJob Job(string file)
    {
        var output = $"resources/Fonts/{file}";
        return new ContentJob(output, [output], typeface.VersionOf(file), made =>
        {
            if (!typeface.Wait())
            {
                throw new InvalidDataException("the typeface can't be fetched");
            }

            File.Copy(Path.Combine(typeface.Folder, file), Path.Combine(made, output), overwrite: true);
        });
    }
}
