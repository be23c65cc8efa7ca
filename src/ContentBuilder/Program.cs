using System.Diagnostics;
using Quillmoor.ContentBuilder;
using Quillmoor.Records;

// Makes everything that people see and hear from the recipes in content/: ContentBuilder PROJECT_FOLDER
// Or lists how strong the cards are: ContentBuilder PROJECT_FOLDER balance
// Or lets the computer play against itself: ContentBuilder PROJECT_FOLDER battles [COUNT] [seed=…] [decks=random|npc] [rank=…] [same]
// Or saves a picture to judge our pictures by: ContentBuilder PROJECT_FOLDER look figures|motions|icons|interface FILE; a number behind it
// asks for one figure
// Or measures what can be heard: ContentBuilder PROJECT_FOLDER measure [NAME…]
if (args.Length == 0 || !Directory.Exists(Path.Combine(args[0], "content")))
{
    Console.Error.WriteLine("Say which folder holds content/.");
    return 2;
}

var project = Path.GetFullPath(args[0]);
if (args is [_, "balance"])
{
    return BalanceTable.Print(TableFiles.Read(Path.Combine(project, "content")), Console.Out) ? 0 : 1;
}

var code = Path.Combine(project, "src", "ContentBuilder");
var clock = Stopwatch.StartNew();
var content = new ContentFolder(Path.Combine(project, "content"));
var build = new BuildFolder(Path.Combine(project, "build", "content"));
if (args.ElementAtOrDefault(1) == "battles")
{
    BattleSeries battles;
    try
    {
        battles = new BattleSeries(content, args[2..], Console.Out);
    }
    catch (ArgumentException error)
    {
        Console.Error.WriteLine(error.Message);
        return 2;
    }

    return battles.Play() ? 0 : 1;
}

if (args.ElementAtOrDefault(1) == "measure")
{
    return new SoundReport(content, build.Made, Console.Out).Write(args[2..]) == 0 ? 0 : 1;
}

if (args is [_, "look", var subject, var file, .. var number])
{
    switch (subject)
    {
        case "figures": new FigureSheets(new FigureBook(content)).Save(file, number.Length > 0 ? int.Parse(number[0]) : null); return 0;
        case "icons":
            using (var icons = new IconSheet(content, build.Made))
            {
                icons.Save(file);
            }

            return 0;
        case "motions":
            MasterTables.Load(TableFiles.Read(content.Root).Tables);
            new MotionSheet(build.Made).Save(file, number.Select(int.Parse).ToArray());
            return 0;
        case "interface": InterfaceSample.Save(content, build.Made, file); return 0;
        default: Console.Error.WriteLine("Look at figures, motions, icons or interface."); return 2;
    }
}

// Every thread keeps its own memory for painting. On a busy machine the pool would start dozens, and none would be done sooner.
ThreadPool.GetMaxThreads(out _, out var ports);
ThreadPool.SetMaxThreads(Environment.ProcessorCount, ports);

var tables = TableFiles.Read(content.Root);
IContentMaker[] makers =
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
    new FontMaker(Path.Combine(project, "build", "fonts")),
];

var jobs = makers.AsParallel().AsOrdered().SelectMany(m => m.Jobs(content).ToArray()).ToArray();
var faults = new JobRunner(build, Console.WriteLine).Run(jobs);
if (faults.Count == 0)
{
    new BundlePacker(build, Console.WriteLine).Pack();
    faults = new ContentCheck(content, build, tables).Run();
}

foreach (var fault in faults)
{
    Console.Error.WriteLine(fault);
}

Console.WriteLine(faults.Count == 0
    ? $"Content is ready after {clock.Elapsed.TotalSeconds:0.0} s."
    : $"{faults.Count} faults in the content.");
return faults.Count == 0 ? 0 : 1;
