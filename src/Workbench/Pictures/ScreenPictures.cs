using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>Saves pictures of every screen in both languages and various window sizes, and contact sheets.</summary>
internal static class ScreenPictures
{
    private const int PicturesOnSheet = 8;

    private static readonly (string Name, int Width, int Height, int Columns)[] Windows =
        [("tall", 720, 1560, 4), ("wide", 1600, 900, 2), ("small", 400, 640, 4)];

    /// <param name="options">only=battle,home (prefixes of the screens' names), language=EN.</param>
    public static void SaveAll(string folder, DevOptions options)
    {
        Directory.CreateDirectory(folder);
        var wanted = options.Get("only", "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        var languages = options.Get("language", "JP,EN").Split(',').Select(Enum.Parse<eLanguage>);
        var files = new List<(string Screen, string Window, string File)>();
        foreach (var language in languages)
        {
            var faults = ScreenTour.Run(language, wanted, (screen, world) =>
            {
                foreach (var (name, width, height, _) in Windows)
                {
                    var file = Path.Combine(folder, $"{screen}.{name}.{language}.png");
                    Save(world, file, width, height);
                    files.Add((screen, name, file));
                }
            });
            foreach (var fault in faults)
            {
                Console.WriteLine($"{language} {fault}");
            }
        }

        var order = files.Select(file => file.Screen).Distinct().ToList();
        foreach (var (name, _, _, columns) in Windows)
        {
            var sheets = files.Where(file => file.Window == name).OrderBy(file => order.IndexOf(file.Screen)).Select(file => file.File)
                .Chunk(PicturesOnSheet);
            foreach (var (number, pictures) in sheets.Index())
            {
                ContactSheet.Save(
                    Path.Combine(folder, string.Create(CultureInfo.InvariantCulture, $"_{name}-{number + 1:00}.png")),
                    pictures, columns);
            }
        }
    }

    /// <summary>Resizes the window while the screen is shown, as a player does.</summary>
    private static void Save(World world, string file, int width, int height)
    {
        const int framesToSettle = 3;
        world.Screen.Resize(width, height);
        for (var i = 0; i < framesToSettle; i++)
        {
            world.Frame(OfflineGame.FrameTime);
            world.EndFrame();
        }

        Snapshot.Save(world, file, width, height);
    }
}
