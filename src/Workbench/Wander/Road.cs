using System.Globalization;
using System.Text.RegularExpressions;
using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>
/// A recorded run of one player through the game, stored in a file: the kind of player and the random seed, each deed, and the end.
/// Repeating it leads to the same result, if it is the first road of its process.
/// </summary>
internal sealed partial record Road(string Who, IReadOnlyList<string> Deeds, string End)
{
    private const string Fault = "\nFAULT ";

    /// <summary>The fault, or null.</summary>
    public string? WhatWentWrong => End == "" ? "The game crashed or hung." : End.Split(Fault, 2).ElementAtOrDefault(1);

    /// <summary>The fault without its numbers, to recognise the same fault in other runs.</summary>
    public string? Kind => WhatWentWrong is { } fault ? Numbers().Replace(fault.Split('\n')[0], "0") : null;

    /// <summary>Duration in game time.</summary>
    public double Minutes => End == "" ? 0 : double.Parse(End.Split('\n')[0].Split(' ')[1], CultureInfo.InvariantCulture);

    public static Road Read(string file)
    {
        var lines = File.ReadAllLines(file);
        var deeds = lines.Skip(1).TakeWhile(line => char.IsDigit(line[0])).ToArray();
        return new Road(lines[0], deeds, string.Join('\n', lines.Skip(1 + deeds.Length)));
    }

    public void Write(string file) => File.WriteAllLines(file, [Who, .. Deeds, End]);

    /// <summary>Plays at random for some time, or until there is a fault.</summary>
    public static void Wander(PlayerKind player, int seed, double minutes, Reach reach, string file) =>
        Walk(player, seed, file, picture: null, game =>
        {
            var wanderer = new Wanderer(game, player.Name, seed, reach);
            return () => game.World.Clock.Real < minutes * 60 ? wanderer.Choose() : null;
        });

    /// <param name="result">The file for the road as it went this time.</param>
    /// <param name="picture">The file for a picture of the last screen, or null.</param>
    public void Repeat(string result, string? picture)
    {
        var who = Who.Split(' ');
        Walk(PlayerKind.All.Single(player => player.Name == who[0]), int.Parse(who[1], CultureInfo.InvariantCulture), result, picture, _ =>
        {
            var deeds = new Queue<string>(Deeds);
            return () => deeds.TryDequeue(out var next) ? Deed.Parse(next) : null;
        });
    }

    private static void Walk(PlayerKind player, int seed, string file, string? picture, Func<OfflineGame, Func<Deed?>> begin)
    {
        using var road = new StreamWriter(file) { AutoFlush = true };
        road.WriteLine($"{player.Name} {seed}");
        RecordContext.Chance = new Random(seed);
        Util.OpenOutside = _ => { };
        Deployment.IsPrivate = seed / 2 % 2 == 0;
        using var game = new OfflineGame();
        using var watch = new FaultWatch(game);
        game.Start(seed % 2 == 0 ? eLanguage.JP : eLanguage.EN);
        if (!player.IsStranger)
        {
            BringBundles();
        }

        game.ComeAs(player.Beginner, player.HoursLater, player.Change);
        var server = new UnsteadyServer();
        server.Failed += watch.ExpectTitle;
        var hand = new CarelessHand(game, server);
        if (player.Jump != "")
        {
            Scene_MenuCube.SetBootQueue_Push(player.Jump);
        }

        game.Open(nameof(AppManager.eScene.MenuCube));
        if (player.IsStranger)
        {
            (AppPlayerPrefs.UserID, AppPlayerPrefs.ConnectionID) = (0, "");
            AppPlayerPrefs.SaveData();
            watch.ExpectTitle();
            AppManager.Instance.ReStart();
        }

        var next = begin(game);
        while (watch.Fault is null && next() is { } deed)
        {
            road.WriteLine(deed);
            if (MayAskForTitle(deed))
            {
                watch.ExpectTitle();
            }

            try
            {
                hand.Do(deed);
            }
            catch (Exception error)
            {
                watch.Tell(error.ToString());
            }

            watch.Look(deed);
        }

        road.Write(string.Create(CultureInfo.InvariantCulture, $"AFTER {game.World.Clock.Real / 60:0.0} minutes"));
        road.WriteLine(watch.Fault is null ? "" : Fault + watch.Fault);
        if (picture is not null)
        {
            Snapshot.Save(game.World, picture);
        }
    }

    /// <summary>Links the bundles into the player's store, where a restart expects them.</summary>
    private static void BringBundles()
    {
        Directory.CreateDirectory(Folders.Store);
        foreach (var line in BundleCatalogue.Parse(File.ReadAllBytes(Path.Combine(OfflineServer.Bundles, BundleCatalogue.FileName))).Lines)
        {
            var place = AssetBundleSystemUtility.StoreName(line);
            File.CreateSymbolicLink(place, Path.GetFullPath(Path.Combine(OfflineServer.Bundles, Path.GetFileNameWithoutExtension(place))));
        }
    }

    /// <summary>The home has a button that leads there, and so does the back key.</summary>
    private static bool MayAskForTitle(Deed deed) =>
        (deed.Kind is eDeedKind.Escape or eDeedKind.Touch && IsHomeBare()) || deed.About.EndsWith("/Btn_Title", StringComparison.Ordinal);

    private static bool IsHomeBare() => Scene_MenuCube.IsInstance && Scene_MenuCube.Instance is var home && home.IsMenuTab(home.GetCurrentMenu());

    [GeneratedRegex(@"\d+")]
    private static partial Regex Numbers();
}
