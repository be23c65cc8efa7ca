using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;
using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>One player's way through the game: who it is, the dice, and what was done. The same again leads to the same place.</summary>
internal sealed partial record Road(PlayerKind Player, int Seed, IReadOnlyList<Deed> Deeds)
{
    /// <summary>The last deeds mostly suffice, so the shortest ends are tried first.</summary>
    private static readonly int[] Ends = [3, 6, 12, 25, 50, 100, 200];

    /// <summary>What went wrong at its end, or none.</summary>
    public string Fault { get; private init; }

    /// <summary>Seconds that have passed in the game.</summary>
    public double Length { get; private init; }

    /// <summary>Lets chance lead a player for some time, or until there is a fault.</summary>
    public static Road Wander(PlayerKind player, int seed, double seconds, Reach reach)
    {
        var deeds = new List<Deed>();
        return new Road(player, seed, deeds).Walk(game =>
        {
            var wanderer = new Wanderer(game, seed, reach);
            return () =>
            {
                if (game.World.Clock.Real > seconds)
                {
                    return null;
                }

                deeds.Add(wanderer.Choose());
                return (deeds[^1], wanderer.CanTap);
            };
        });
    }

    /// <param name="lines">As <see cref="Write"/> gives them.</param>
    public static Road Read(string[] lines)
    {
        var who = lines[1].Split(' ');
        return new Road(PlayerKind.All.Single(player => player.Name == who[0]), int.Parse(who[1], CultureInfo.InvariantCulture), [.. lines.Skip(2).Select(Deed.Parse)]);
    }

    /// <summary>The kind of its fault, who plays, and each deed.</summary>
    public IEnumerable<string> Write() => [KindOf(Fault), $"{Player.Name} {Seed}", .. Deeds.Select(deed => deed.ToString())];

    /// <summary>Whether two roads end at the same fault, whatever the numbers in it.</summary>
    public bool EndsLike(Road other) => Fault is not null && other.Fault is not null && KindOf(Fault) == KindOf(other.Fault);

    /// <summary>The first line of a fault without its numbers.</summary>
    public static string KindOf(string fault) => Numbers().Replace(fault.Split('\n')[0], "0");

    /// <param name="picture">The file that gets what the player sees at the end, if anybody wants it.</param>
    public Road Repeat(string picture = null) => Walk(
        _ =>
        {
            var next = 0;
            return () => next < Deeds.Count ? (Deeds[next++], true) : null;
        },
        picture);

    /// <summary>Cuts away what the fault doesn't need; none when it doesn't come again.</summary>
    public Road Shorten(TimeSpan patience)
    {
        var start = Stopwatch.GetTimestamp();
        var road = Ends.Where(end => end < Deeds.Count).Select(end => Try([.. Deeds.TakeLast(end)])).FirstOrDefault(shorter => shorter is not null)
            ?? Try(Deeds);
        for (var part = road?.Deeds.Count / 2 ?? 0; part > 0; part /= 2)
        {
            for (var from = 0; from < road.Deeds.Count && Stopwatch.GetElapsedTime(start) < patience; )
            {
                if (Try([.. road.Deeds.Take(from), .. road.Deeds.Skip(from + part)]) is { } shorter)
                {
                    road = shorter;
                }
                else
                {
                    from += part;
                }
            }
        }

        return road;
    }

    private Road Try(IReadOnlyList<Deed> deeds)
    {
        var other = (this with { Deeds = deeds }).Repeat();
        return EndsLike(other) ? other : null;
    }

    private Road Walk(Func<OfflineGame, Func<(Deed Deed, bool CanTap)?>> begin, string picture = null)
    {
        var home = Directory.CreateTempSubdirectory("quillmoor-");
        Folders.Home = home.FullName;
        RecordContext.Chance = new Random(Seed);
        Util.OpenOutside = _ => { };
        try
        {
            using var game = new OfflineGame();
            using var watch = new FaultWatch(game);
            game.Start(Seed % 2 == 0 ? eLanguage.JP : eLanguage.EN);
            BringBundles();
            game.ComeAs(Player.Beginner, Player.HoursLater, Player.Change);
            var server = new UnsteadyServer();
            server.Failed += () => watch.IsTitleDue = true;
            var hand = new CarelessHand(game, server);
            game.Open(nameof(AppManager.eScene.MenuCube));
            var next = begin(game);
            var done = 0;
            while (watch.Fault is null && next() is var (deed, canTap))
            {
                watch.IsTitleDue |= deed.Kind == eDeedKind.Escape && IsHomeBare();
                try
                {
                    hand.Do(deed);
                }
                catch (Exception error)
                {
                    watch.Tell(error.ToString());
                }

                watch.Look(canTap);
                done++;
            }

            if (picture is not null)
            {
                Snapshot.Save(game.World, picture);
            }

            return this with { Deeds = [.. Deeds.Take(done)], Fault = watch.Fault, Length = game.World.Clock.Real };
        }
        finally
        {
            home.Delete(recursive: true);
        }
    }

    /// <summary>A restart looks for them in the player's store.</summary>
    private static void BringBundles()
    {
        Directory.CreateDirectory(Folders.Store);
        foreach (var line in BundleCatalogue.Parse(File.ReadAllBytes(Path.Combine(OfflineServer.Bundles, BundleCatalogue.FileName))).Lines)
        {
            var place = AssetBundleSystemUtility.StoreName(line);
            File.CreateSymbolicLink(place, Path.GetFullPath(Path.Combine(OfflineServer.Bundles, Path.GetFileNameWithoutExtension(place))));
        }
    }

    private static bool IsHomeBare() => Scene_MenuCube.IsInstance && Scene_MenuCube.Instance is var home && home.IsMenuTab(home.GetCurrentMenu());

    [GeneratedRegex(@"\d+")]
    private static partial Regex Numbers();
}
