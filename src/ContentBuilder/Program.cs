/*
 * Runs one command of the content builder and turns its outcome into an exit code: 0 for success,
 * 1 for a failed build, check or file access, 2 for wrong arguments. The folder is checked first,
 * then the paths of content/ and build/content are set up, and the switch matches the words that
 * follow the folder. The "look" commands take the file to write as their third word.
 */
using Quillmoor.ContentBuilder;
using Quillmoor.Records;

// Arguments: the project's folder, then a command; ./dev describes them. Without a command all of content/ is built, with "start" only what
// the game needs to start.
if (args is not [var folder, .. var command] || !Directory.Exists(Path.Combine(folder, "content")))
{
    Console.Error.WriteLine("The first argument must be the folder that contains content/.");
    return 2;
}

var project = Path.GetFullPath(folder);
var content = new ContentFolder(Path.Combine(project, "content"));
var build = new BuildFolder(Path.Combine(project, "build", "content"));
try
{
    switch (command)
    {
        case []:
            return new ContentBuild(project, content, build).Run(isStart: false) ? 0 : 1;
        case ["start"]:
            return new ContentBuild(project, content, build).Run(isStart: true) ? 0 : 1;
        case ["balance"]:
            var tables = TableFiles.Read(content.Root);
            // Both reports are printed before returning, but only the balance decides the exit
            // code.
            var isBalanced = BalanceTable.Print(tables, Console.Out);
            FreeSkills.Print(tables, Console.Out);
            return isBalanced ? 0 : 1;
        case ["battles", .. var options]:
            return new BattleSeries(content, options, Console.Out).Play() ? 0 : 1;
        case ["measure", .. var names]:
            return new SoundReport(content, build.Made, Console.Out).Write(names) == 0 ? 0 : 1;
        case ["look", "figures", var file, .. var number]:
            // Without a number null is passed; words after the first number are ignored.
            new FigureSheets(new FigureBook(content)).Save(file, number.Length > 0 ? int.Parse(number[0]) : null);
            return 0;
        case ["look", "motions", var file, .. var units]:
            MasterTables.Load(TableFiles.Read(content.Root).Tables);
            new MotionSheet(build.Made).Save(file, units.Select(int.Parse).ToArray());
            return 0;
        case ["look", "icons", var file]:
            using (var icons = new IconSheet(content, build.Made))
            {
                icons.Save(file);
            }

            return 0;
        case ["look", "interface", var file]:
            InterfaceSample.Save(content, build.Made, file);
            return 0;
        default:
            Console.Error.WriteLine("Unknown command or missing arguments; ./dev lists the commands.");
            return 2;
    }
}
catch (IOException error)
{
    // Usually a full disk.
    Console.Error.WriteLine(error.Message);
    return 1;
}
catch (Exception error) when (command.Length > 0 && error is (ArgumentException or FormatException))
{
    // Reached only with a command, where a word that int.Parse cannot read counts as a wrong
    // argument. In a full build the same exceptions are not caught and end the program.
    Console.Error.WriteLine(error.Message);
    return 2;
}
