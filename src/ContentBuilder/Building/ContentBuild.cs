using System.Diagnostics;
using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <summary>Builds all of the game's content from the recipes in content/, packs it into bundles, and checks it.</summary>
public sealed class ContentBuild(string project, ContentFolder content, BuildFolder folder)
{
    private readonly FetchedTypeface _typeface = new(project);

    /// <summary>Returns false when the build or a check fails; the errors are printed.</summary>
    /// <param name="isStart">Builds only the files shipped with the game: enough to start it.</param>
    public bool Run(bool isStart)
    {
        // Few of the files shipped with the game need the typeface, so a start build doesn't wait for it here.
        if (!isStart && !_typeface.Wait())
        {
            return false;
        }

        // Every thread keeps its own painting buffers. On a busy machine the pool would start dozens of threads and finish no sooner.
        ThreadPool.GetMaxThreads(out _, out var ports);
        ThreadPool.SetMaxThreads(Environment.ProcessorCount, ports);

        var clock = Stopwatch.StartNew();
        var tables = TableFiles.Read(content.Root);
        var jobs = Makers(tables).AsParallel().AsOrdered().SelectMany(m => m.Jobs(content).ToArray()).ToArray();
        var faults = new JobRunner(folder, Console.WriteLine).Run(jobs, isStart ? job => job.IsCarried : _ => true);
        if (faults.Count == 0 && !isStart)
        {
            new BundlePacker(folder, Console.WriteLine).Pack(jobs);
            faults = new ContentCheck(content, folder, tables).Run();
        }

        foreach (var fault in faults)
        {
            Console.Error.WriteLine(fault);
        }

        Console.WriteLine(faults.Count == 0
            ? $"{(isStart ? "What the game opens with" : "Content")} is ready after {clock.Elapsed.TotalSeconds:0.0} s."
            : $"{faults.Count} {(faults.Count == 1 ? "fault" : "faults")} in the content.");
        return faults.Count == 0;
    }

    private IContentMaker[] Makers(TableFiles tables)
    {
        var code = Path.Combine(project, "src", "ContentBuilder");
        return
        [
            new MusicMaker(code),
            new FigureMaker(code),
            new CastMaker(code),
            new InterfaceMaker(code),
            new SceneryMaker(code),
            new StageMaker(code),
            new SoundMaker(code),
            new TextFilesMaker(),
            new SystemTextsMaker(tables),
            new FontMaker(_typeface),
        ];
    }
}
