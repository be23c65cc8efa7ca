using System.Diagnostics;
using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <summary>Makes everything that people see and hear from the recipes in content/, packs it, and checks that it holds together.</summary>
public sealed class ContentBuild(string project, ContentFolder content, BuildFolder folder)
{
    private readonly FetchedTypeface _typeface = new(project);

    /// <summary>False when there are faults in the content; they are printed.</summary>
    /// <param name="isStart">Makes only what the game carries with it: enough to open it.</param>
    public bool Run(bool isStart)
    {
        // Little of what the game carries is lettered with it, so that needn't wait here.
        if (!isStart && !_typeface.Wait())
        {
            return false;
        }

        // Every thread keeps its own memory for painting. On a busy machine the pool would start dozens, and none would be done sooner.
        ThreadPool.GetMaxThreads(out _, out var ports);
        ThreadPool.SetMaxThreads(Environment.ProcessorCount, ports);

        var clock = Stopwatch.StartNew();
        var tables = TableFiles.Read(content.Root);
        var jobs = Makers(tables).AsParallel().AsOrdered().SelectMany(m => m.Jobs(content).ToArray()).ToArray();
        var faults = new JobRunner(folder, Console.WriteLine).Run(jobs, isStart ? job => job.IsCarried : _ => true);
        if (faults.Count == 0 && !isStart)
        {
            new BundlePacker(folder, Console.WriteLine).Pack();
            faults = new ContentCheck(content, folder, tables).Run();
        }

        foreach (var fault in faults)
        {
            Console.Error.WriteLine(fault);
        }

        Console.WriteLine(faults.Count == 0
            ? $"{(isStart ? "What the game opens with" : "Content")} is ready after {clock.Elapsed.TotalSeconds:0.0} s."
            : $"{faults.Count} faults in the content.");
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
