using System.Diagnostics;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Quillmoor.Engine;

/// <summary>
/// The native window and the main loop: events, a frame, drawing, and waiting for the next frame. The world continues while the window is
/// dragged, resized, covered, minimised or without focus. Belongs to the main thread.
/// </summary>
public sealed unsafe class GameWindow
{
    /// <summary>Maximum delay before input is handled, even when the game idles at a few frames per second.</summary>
    private static readonly TimeSpan QuickAnswer = TimeSpan.FromSeconds(1.0 / 30);

    private static readonly TimeSpan ShortestSleep = TimeSpan.FromSeconds(3);

    private static readonly TimeSpan BetweenCleanings = TimeSpan.FromSeconds(1);

    private readonly World _world;
    private readonly GraphicsContext _context;
    private readonly WindowInput _input;
    private readonly WaylandPictures? _pictures;
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private TimeSpan _lastFrame;
    private TimeSpan _calendarLead = DateTime.UtcNow - DateTime.UnixEpoch;
    private TimeSpan _nextFrame;
    private TimeSpan _lastPicture;
    private TimeSpan _nextCleaning;
    private bool _isSeen = true;
    private bool _isStepping;
    private bool _isClosing;

    public GameWindow(World world, string title)
    {
        _world = world;
        HasDisplay = GraphicsContext.StartVideo();
        var (width, height) = HasDisplay ? FitDisplay() : ((int)ReferenceScreen.Width, (int)ReferenceScreen.Height);
        _context = GraphicsContext.Shown(title, width, height);
        _input = new WindowInput(_context.Window, Screen);
        _pictures = WaylandPictures.Of(_context.Window);
        SDL_SetWindowMinimumSize(_context.Window, width / 3, height / 3);

        // The loop has its own timing: waiting for a display that isn't showing the window could block for ever.
        SDL_GL_SetSwapInterval(0);
        TakeSize();
    }

    public ReferenceScreen Screen => _world.Screen;

    /// <summary>False when there is no display; everything is drawn nevertheless.</summary>
    public bool HasDisplay { get; }

    /// <summary>False while the window is minimised, and on some Wayland desktops also while another one covers it completely.</summary>
    public bool IsSeen => !IsMinimised && _pictures?.AreShown != false;

    /// <summary>Speed of the world relative to real time, for watching in fast motion.</summary>
    public double Speed { get; set; } = 1;

    /// <summary>Minimum time between drawn frames. By default every frame is drawn.</summary>
    public TimeSpan PictureInterval { get; set; }

    /// <summary>Some systems only report a minimised window as hidden or covered, and some Wayland desktops not at all.</summary>
    private bool IsMinimised => (SDL_GetWindowFlags(_context.Window)
        & (SDL_WindowFlags.SDL_WINDOW_MINIMIZED | SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_OCCLUDED)) != 0;

    /// <summary>Converts a point on the reference screen to desktop coordinates.</summary>
    public Vector2 ToDesktop(Vector2 place)
    {
        int x, y;
        SDL_GetWindowPosition(_context.Window, &x, &y);
        return new Vector2(x, y) + (Screen.ToWindow(place) / Math.Max(0.1f, SDL_GetWindowPixelDensity(_context.Window)));
    }

    /// <summary>Runs until the window is closed, then destroys the world.</summary>
    public void Run()
    {
        var self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&Watch, GCHandle.ToIntPtr(self));
        try
        {
            while (!_isClosing)
            {
                WaitForNextFrame();
                ReadEvents();
                Step();
            }

            _world.Close();
        }
        finally
        {
            SDL_RemoveEventWatch(&Watch, GCHandle.ToIntPtr(self));
            self.Free();
            _context.Close();
        }
    }

    /// <summary>Shows a message box, for errors before the game can show them itself.</summary>
    public static void Tell(string title, string text)
    {
        Log.Info(text);
        Console.Error.WriteLine(text);
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, Wrap(text), null);
    }

    /// <summary>
    /// Wraps the text, because the system makes message boxes as wide as the longest line. Longer words, such as paths, are split.
    /// </summary>
    internal static string Wrap(string text)
    {
        const int longest = 60;
        const string neverFirst = "、。）」";
        return string.Join('\n', text.Split('\n').SelectMany(line =>
        {
            var lines = new List<string> { "" };
            foreach (var word in line.Split(' '))
            {
                if (lines[^1].Length > 0)
                {
                    if (Width(lines[^1]) + Width(word) >= longest)
                    {
                        lines.Add("");
                    }
                    else
                    {
                        lines[^1] += " ";
                    }
                }

                foreach (var letter in word)
                {
                    if (Width(lines[^1]) >= longest && !neverFirst.Contains(letter))
                    {
                        lines.Add("");
                    }

                    lines[^1] += letter;
                }
            }

            return lines;
        }));

        // Japanese letters are twice as wide as others.
        static int Width(string text) => text.Sum(letter => letter < '\u2E80' ? 1 : 2);
    }

    /// <summary>Brings the window to the front, restoring it if minimised.</summary>
    public void BringToFront()
    {
        if ((SDL_GetWindowFlags(_context.Window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0)
        {
            SDL_RestoreWindow(_context.Window);
        }

        SDL_RaiseWindow(_context.Window);
    }

    /// <summary>Ends the main loop after this frame.</summary>
    public void Close() => _isClosing = true;

    /// <summary>
    /// On some systems, reading events blocks while the player drags or resizes the window. They still call this event watch regularly to
    /// have the window redrawn.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Watch(nint self, SDL_Event* what)
    {
        if (what->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && GCHandle.FromIntPtr(self).Target is GameWindow window
            && !window._isStepping && window._clock.Elapsed >= window._nextFrame)
        {
            window.Step();
        }

        return true;
    }

    /// <summary>A portrait window of the reference screen's size, or as large as fits on the desktop.</summary>
    private static (int Width, int Height) FitDisplay()
    {
        const float RoomForFrame = 0.92f;
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect usable;
        if (!SDL_GetDisplayUsableBounds(display, &usable))
        {
            return ((int)ReferenceScreen.Width, (int)ReferenceScreen.Height);
        }

        var scale = Math.Max(1, SDL_GetDisplayContentScale(display));
        scale = Math.Min(scale, Math.Min(usable.w / ReferenceScreen.Width, usable.h * RoomForFrame / ReferenceScreen.Height));
        return ((int)(ReferenceScreen.Width * scale), (int)(ReferenceScreen.Height * scale));
    }

    private void Step()
    {
        _isStepping = true;
        try
        {
            var now = _clock.Elapsed;
            var elapsed = now - _lastFrame;
            _lastFrame = now;
            PlanNextFrame(now);
            TakeSize();
            if (HasSlept())
            {
                _world.Pause(true);
                _world.Pause(!_isSeen);
            }

            _world.Frame(elapsed.TotalSeconds * Speed);
            if (_isSeen && now - _lastPicture >= PictureInterval)
            {
                _lastPicture = now;
                _context.Renderer.Draw(_world, (int)Screen.Window.X, (int)Screen.Window.Y);
                _pictures?.Ask();
                SDL_GL_SwapWindow(_context.Window);
            }

            _world.EndFrame();
            _input.EndFrame();
            if (now >= _nextCleaning)
            {
                _nextCleaning = now + BetweenCleanings;
                SystemMemory.ReleaseUnusedMemory();
            }
        }
        finally
        {
            _isStepping = false;
        }
    }

    /// <summary>While the computer sleeps, the system time advances but the game's clock doesn't.</summary>
    private bool HasSlept()
    {
        var lead = DateTime.UtcNow - DateTime.UnixEpoch - _clock.Elapsed;
        var gained = lead - _calendarLead;
        _calendarLead = lead;
        return gained > ShortestSleep;
    }

    private void ReadEvents()
    {
        foreach (var what in _input.Read())
        {
            switch (what)
            {
                case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                    _isClosing = true;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                    _world.Focus();
                    break;
            }
        }

        if (_isSeen != IsSeen)
        {
            _isSeen = !_isSeen;
            _input.LetGo();
            _world.Pause(!_isSeen);
        }

        // Whoever does something else in front of the game while it searches for an opponent has to hear that the battle begins.
        if (Mixer.Current.Device is { } device)
        {
            device.IsMuted = IsMinimised;
        }
    }

    private void WaitForNextFrame()
    {
        // Precise waits end busily. Frames that nobody sees, or only a few in a second, needn't be that even.
        var isPrecise = _isSeen && _world.Clock.TargetFrameRate * QuickAnswer.TotalSeconds > 0.9;
        for (var left = _nextFrame - _clock.Elapsed; left > TimeSpan.Zero; left = _nextFrame - _clock.Elapsed)
        {
            var nap = left < QuickAnswer ? left : QuickAnswer;
            if (isPrecise)
            {
                SDL_DelayPrecise((ulong)nap.TotalNanoseconds);
            }
            else
            {
                SDL_DelayNS((ulong)nap.TotalNanoseconds);
            }

            if (_input.IsWaiting())
            {
                return;
            }
        }
    }

    /// <summary>Keeps a steady frame rate: a frame that starts a little late doesn't delay the following ones.</summary>
    private void PlanNextFrame(TimeSpan now)
    {
        var length = TimeSpan.FromSeconds(1.0 / Math.Max(1, _world.Clock.TargetFrameRate));
        var onBeat = _nextFrame + length;
        _nextFrame = now < _nextFrame || onBeat < now ? now + length : onBeat;
    }

    private void TakeSize()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_context.Window, &width, &height);
        Screen.Resize(width, height);
    }
}
