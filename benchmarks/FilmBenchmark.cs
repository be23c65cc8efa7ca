using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Benchmarks;

/// <summary>Compares frame times of a unit's window with and without the film of its skill playing.</summary>
internal static class FilmBenchmark
{
    private const int Hare = 10;

    public static void Run()
    {
        var file = Path.Combine(Folders.FindUp("build/content/bundles")!, "movie", "unit_000010_skill.mp4");
        if (!File.Exists(file))
        {
            Console.Error.WriteLine($"Run ./dev films {Hare} first to record the film.");
            return;
        }

        using var drawn = new DrawnGame();
        var game = drawn.Game;
        game.Open(nameof(AppManager.eScene.MenuCube));
        Menu_Profile_UnitWindow.SetCurrentTab(0);
        var window = Scene_MenuCube.Instance.PopProfileUnit(new T_UNIT_DATA { m_UnitID = Hare, m_ClassID = 1 });
        window.m_Tabs.Show(0);
        game.Frames(120);
        drawn.Draw();

        FrameTimes.PrintHead();
        var film = Film.Read(File.ReadAllBytes(file));
        var frames = (int)(film.Seconds / OfflineGame.FrameTime);
        FrameTimes.Measure("at rest", drawn, frames);
        var (screen, player) = (window.m_SkillFilm.m_SkillVideo, window.m_SkillFilm.m_Player);
        screen.Active = true;
        player.Prepare(film);
        player.Play();
        var times = FrameTimes.Measure("film", drawn, frames);
        var picture = 1000 * film.Seconds / film.Count;
        Console.WriteLine(
            $"{times.Count(time => time > picture)} of {frames} frames took longer than a picture of the film shows, which is {picture:0} ms");
    }
}
