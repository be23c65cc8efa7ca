/*
 * Offers one job per score, which records it in Studio and saves it as an Ogg Vorbis file. The
 * score is read while the jobs are listed, because its folder and text are needed to describe the
 * job; the slow recording waits until the job's delegate runs.
 */
using System.Globalization;

namespace Quillmoor.ContentBuilder;

/// <summary>Plays and records every score in content/music.</summary>
public sealed class MusicMaker(string projectFolder) : IContentMaker
{
    private const float Quality = 0.42f;

    public IEnumerable<ContentJob> Jobs(ContentFolder content)
    {
        var code = SourceFingerprint.Of(projectFolder, "Sound");
        foreach (var path in content.Files("music", "*.txt"))
        {
            var name = Path.GetFileNameWithoutExtension(path);
            var read = new List<string>();
            // Collects each text the reader asks for, not just the one called name, so that the
            // job's description covers them all.
            var score = Read(content, name, read.Add);
            var output = $"{score.Folder}/{name}.ogg";
            yield return new ContentJob($"music {name}", [output], code + string.Concat(read), folder =>
            {
                // The number of bars in a loop determines when another piece may take over.
                var bars = ("BARS", score.Bars.ToString(CultureInfo.InvariantCulture));
                // Only a loop carries the BARS tag; other pieces get an empty list.
                VorbisFile.Save(Studio.Record(score), Path.Combine(folder, output), Quality, score.Loops, score.Loops ? [bars] : []);
            }) { IsLarge = true };
        }
    }

    public static Score Read(ContentFolder content, string name, Action<string>? read = null) => ScoreReader.Read(name, wanted =>
    {
        var text = content.ReadText($"music/{wanted}.txt");
        read?.Invoke(text);
        return text;
    });
}
