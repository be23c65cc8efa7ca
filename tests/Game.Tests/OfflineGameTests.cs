using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

/// <summary>
/// The real scenes with the server's own rules and a player who owns a bit of everything, in a temporary folder. Any error fails the test.
/// </summary>
public abstract class OfflineGameTests : IDisposable
{
    protected readonly OfflineGame _game;

    private readonly string _home = Directory.CreateTempSubdirectory("quillmoor-").FullName;
    private readonly List<string> _errors = [];

    protected OfflineGameTests()
    {
        Log.Written += Note;
        Folders.Home = _home;
        _game = new OfflineGame();
        _game.Start(eLanguage.EN);
    }

    protected static Scene_MenuCube Home => Scene_MenuCube.Instance;

    public void Dispose()
    {
        _game.Dispose();
        Log.Written -= Note;
        Directory.Delete(_home, recursive: true);
        Assert.Empty(_errors);
    }

    /// <summary>The errors since the last call, for tests that expect some.</summary>
    protected string[] TakeErrors()
    {
        string[] errors = [.. _errors];
        _errors.Clear();
        return errors;
    }

    protected void OpenHome()
    {
        _game.Open(nameof(AppManager.eScene.MenuCube));
        Run(0.5);
    }

    /// <summary>Opens the home and a window there, and waits until it is open and has its answers.</summary>
    protected T OpenWindow<T>(Action<Scene_MenuCube> open)
        where T : Component
    {
        OpenHome();
        open(Home);
        Run(1);
        Until(() => AppManager.Server.IsIdle);
        return Home.GetPopupNode().FindBelow<T>();
    }

    protected void Run(double seconds) => _game.Frames((int)Math.Round(seconds / OfflineGame.FrameTime));

    /// <summary>Scenes take varying times to load.</summary>
    protected void Until(Func<bool> condition) => _game.Until(condition, "what the test expects");

    protected static Vector2 OnScreen(Vector2 place) =>
        place * ReferenceScreen.PixelsPerUnit + new Vector2(ReferenceScreen.Width, ReferenceScreen.Height) / 2;

    protected void Press(Vector2 place)
    {
        var pointer = Devices.Pointer;
        (pointer.Position, pointer.IsDown, pointer.WasPressed, pointer.IsCarrying) = (place, true, true, false);
        _game.Frames(1);
        pointer.WasPressed = false;
    }

    /// <summary>Moves the pressed finger at once.</summary>
    protected void Pull(Vector2 place)
    {
        Devices.Pointer.Position = place;
        _game.Frames(2);
    }

    /// <summary>Moves a finger along positions on the screen; a single one is a tap.</summary>
    protected void Drag(params Vector2[] way) => DragWithin(5, way);

    /// <param name="frames">For each section of the way: fewer frames mean a faster finger.</param>
    protected void DragWithin(int frames, params Vector2[] way)
    {
        var pointer = Devices.Pointer;
        Press(way[0]);
        for (var i = 1; i < way.Length; i++)
        {
            for (var step = 1; step <= frames; step++)
            {
                pointer.Position = Vector2.Lerp(way[i - 1], way[i], step / (float)frames);
                _game.Frames(1);
            }
        }

        Release();
    }

    protected void Release()
    {
        var pointer = Devices.Pointer;
        (pointer.IsDown, pointer.WasReleased) = (false, true);
        _game.Frames(1);
        pointer.WasReleased = false;
        _game.Frames(2);
    }

    /// <summary>Changes the data of answers: other servers may send less than this one.</summary>
    /// <param name="call">The API or the mode of the calls.</param>
    protected static void ChangeAnswers(string call, Func<string, string> change)
    {
        var rules = AppManager.Server.Rules;
        AppManager.Server.Rules = asked => rules(asked) is var answer && (asked["api"] == call || asked.GetValueOrDefault(AppConfigParam.MODE) == call)
            ? answer with { Data = change(answer.Data) }
            : answer;
    }

    /// <summary>Lets the server do what is asked and loses every answer, until the game gives up. Then the player is about to start again.</summary>
    protected void LoseAnswers(Action ask)
    {
        var rules = AppManager.Server.Rules;
        AppManager.Server.Rules = call =>
        {
            rules(call);
            return new ServerAnswer(new RESPONSE_STATUS { statusCode = -1, DateTime = "" }, "");
        };
        ask();
        Until(AppManager.Instance.IsPopupMessage);
        AppManager.Server.Rules = rules;
        AppManager.Server.TaskClear();
        AppManager.GetPopupNode.DestroyChildren();
    }

    protected static void AssertOnPaper(Menu_PopupWindowBase window, Node node)
    {
        var paper = window.m_Window.Part("Frame/Back");
        var away = Vector3.Abs(node.Position - paper.Position) * ReferenceScreen.PixelsPerUnit;
        Assert.True(away.X + (node.Size.X / 2) < paper.Size.X / 2 && away.Y + (node.Size.Y / 2) < paper.Size.Y / 2);
    }

    protected void PressBack()
    {
        Devices.BackReleased = true;
        _game.Frames(1);
        Devices.BackReleased = false;
    }

    private void Note(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
        {
            _errors.Add(text);
        }
    }
}
