using Newtonsoft.Json.Linq;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>
/// The developers' tools: look NAME FILE [option=value …], look all FOLDER, ask API/MODE [key=value …], wander [option=value …], play PLACE
/// [option=value …].
/// </summary>
public static class Program
{
    public static int Main(string[] args)
    {
        // A separate folder protects the developer's own game. "play" always uses the same one, to find its saved data again.
        var plays = args is ["play", ..];
        var home = plays ? Directory.CreateDirectory(Path.Combine(Folders.Home, "workshop")) : Directory.CreateTempSubdirectory("quillmoor-");
        Folders.Home = home.FullName;
        if (args is ["play", "online", .. var invitation])
        {
            AppManager.BeginsInDebugMode = true;
            return Game.Program.Main(invitation);
        }

        try
        {
            using var log = new LogFile(Folders.Logs);
            switch (args)
            {
                case ["look", "all", var folder, .. var options]:
                    ScreenPictures.SaveAll(folder, new DevOptions(options));
                    return 0;
                case ["look", var name, var file, .. var options]:
                    Preview.Save(name, file, options);
                    return 0;
                case ["films", var folder, .. var units]:
                    SkillFilms.Make(folder, [.. units.Select(int.Parse)]);
                    return 0;
                case ["wander", .. var wishes]:
                    return WanderCommand.Run(new DevOptions(wishes)) ? 0 : 1;
                case ["ask", var call, .. var parameters]:
                    Ask(call, new DevOptions(parameters));
                    return 0;
                case ["play", var place, .. var choices]:
                    DeveloperPlaces.Play(place, new DevOptions(choices));
                    return 0;
                default:
                    Console.Error.WriteLine("Unknown command or missing arguments; ./dev lists the commands.");
                    return 2;
            }
        }
        catch (Exception error) when (
            error is ArgumentException or FormatException or IOException or TimeoutException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine(error.Message);
            return 1;
        }
        finally
        {
            if (!plays)
            {
                home.Delete(recursive: true);
            }
        }
    }

    /// <summary>Prints the server's response to the sample world's player.</summary>
    private static void Ask(string call, DevOptions parameters)
    {
        using var game = new OfflineGame();
        game.Start(eLanguage.EN);
        var answer = game.Ask(call, parameters.All);
        Console.WriteLine(answer.Status.statusCode != 0 ? $"Refused: {answer.Status.dispMessage}"
            : answer.Data == "" ? "Done, without data."
            : JToken.Parse(answer.Data).ToString());
    }
}
