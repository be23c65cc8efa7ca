using System.Runtime.InteropServices;

namespace Quillmoor.Play.Tests;

/// <summary>The player's pointer and keyboard: real input events of the screen, received like in any other program.</summary>
public sealed partial class Hand : IDisposable
{
    private const uint LeftButton = 1;
    private const nuint ShiftKey = 0xFFE1;
    private const int RevertToPointerRoot = 1;

    private readonly nint _display;

    /// <param name="screen">Such as ":99"; null for the one the tests run on.</param>
    public Hand(string? screen)
    {
        _display = XOpenDisplay(screen);
        if (_display == 0)
        {
            throw new InvalidOperationException("The screen can't be reached.");
        }
    }

    public void Dispose() => XCloseDisplay(_display);

    public void Move(int x, int y)
    {
        XTestFakeMotionEvent(_display, -1, x, y, 0);
        XSync(_display, false);
    }

    public void Press()
    {
        Focus();
        XTestFakeButtonEvent(_display, LeftButton, true, 0);
        XSync(_display, false);
    }

    public void Release()
    {
        XTestFakeButtonEvent(_display, LeftButton, false, 0);
        XSync(_display, false);
    }

    /// <summary>Types letters, digits and signs of a standard keyboard.</summary>
    public void Type(string text)
    {
        foreach (var letter in text)
        {
            var key = XKeysymToKeycode(_display, letter);
            if (key == 0)
            {
                throw new ArgumentException($"This keyboard has no {letter}.");
            }

            var needsShift = XkbKeycodeToKeysym(_display, key, 0, 0) != letter;
            if (needsShift)
            {
                XTestFakeKeyEvent(_display, XKeysymToKeycode(_display, ShiftKey), true, 0);
            }

            Stroke(key);
            if (needsShift)
            {
                XTestFakeKeyEvent(_display, XKeysymToKeycode(_display, ShiftKey), false, 0);
            }
        }

        XSync(_display, false);
    }

    public void Press(Key key)
    {
        Stroke(XKeysymToKeycode(_display, (nuint)key));
        XSync(_display, false);
    }

    /// <summary>Minimises the focused window, as the button in its title bar does. Returns the window for restoring it.</summary>
    public nint Minimise()
    {
        XGetInputFocus(_display, out var window, out _);
        Assert.NotEqual(0, XIconifyWindow(_display, window, 0));
        XSync(_display, false);
        return window;
    }

    /// <summary>Lets another window open under the pointer and take the focus for a while.</summary>
    public void Cover(Action meanwhile)
    {
        const int size = 100;
        var desktop = XDefaultRootWindow(_display);
        XGetInputFocus(_display, out var covered, out _);
        XQueryPointer(_display, desktop, out _, out _, out var x, out var y, out _, out _, out _);
        var window = XCreateSimpleWindow(_display, desktop, 0, 0, size, size, 0, 0, 0);
        XMapWindow(_display, window);
        XMoveWindow(_display, window, x - size / 2, y - size / 2);
        GiveFocus(window);
        meanwhile();
        XDestroyWindow(_display, window);
        GiveFocus(covered);
    }

    /// <summary>Restores the window as a taskbar does.</summary>
    public void Restore(nint window)
    {
        const int clientMessage = 33;
        const nint toWindowManager = 0x180000;
        var request = new ClientMessage
        {
            Type = clientMessage,
            Window = window,
            Message = XInternAtom(_display, "_NET_ACTIVE_WINDOW", false),
            Format = 32,
            Source = 2,
        };
        XSendEvent(_display, XDefaultRootWindow(_display), false, toWindowManager, ref request);
        XSync(_display, false);
    }

    private void GiveFocus(nint window)
    {
        Restore(window);
        Assert.True(SpinWait.SpinUntil(HasFocus, TimeSpan.FromSeconds(60)), "The window doesn't get the focus.");

        bool HasFocus()
        {
            XGetInputFocus(_display, out var focus, out _);
            return focus == window;
        }
    }

    private void Stroke(byte key)
    {
        XTestFakeKeyEvent(_display, key, true, 0);
        XTestFakeKeyEvent(_display, key, false, 0);
    }

    /// <summary>A desktop gives the focus to a window when it is clicked; a bare screen has no window manager that does.</summary>
    private void Focus()
    {
        XGetInputFocus(_display, out var focus, out _);
        if (focus > RevertToPointerRoot)
        {
            return;
        }

        XQueryPointer(_display, XDefaultRootWindow(_display), out _, out var window, out _, out _, out _, out _, out _);
        if (window != 0)
        {
            XSetInputFocus(_display, window, RevertToPointerRoot, 0);
        }
    }

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XOpenDisplay(string? name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XSync(nint display, [MarshalAs(UnmanagedType.Bool)] bool discard);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XQueryPointer(
        nint display, nint window, out nint root, out nint child, out int rootX, out int rootY, out int x, out int y, out uint mask);

    [LibraryImport("libX11.so.6")]
    private static partial int XSetInputFocus(nint display, nint window, int revertTo, nuint time);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetInputFocus(nint display, out nint window, out int revertTo);

    [LibraryImport("libX11.so.6")]
    private static partial nint XCreateSimpleWindow(
        nint display, nint parent, int x, int y, uint width, uint height, uint borderWidth, nuint border, nuint background);

    [LibraryImport("libX11.so.6")]
    private static partial int XMapWindow(nint display, nint window);

    [LibraryImport("libX11.so.6")]
    private static partial int XMoveWindow(nint display, nint window, int x, int y);

    [LibraryImport("libX11.so.6")]
    private static partial int XDestroyWindow(nint display, nint window);

    [LibraryImport("libX11.so.6")]
    private static partial int XIconifyWindow(nint display, nint window, int screen);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, [MarshalAs(UnmanagedType.Bool)] bool onlyIfExists);

    [LibraryImport("libX11.so.6")]
    private static partial int XSendEvent(
        nint display, nint window, [MarshalAs(UnmanagedType.Bool)] bool propagate, nint mask, ref ClientMessage message);

    [LibraryImport("libX11.so.6")]
    private static partial byte XKeysymToKeycode(nint display, nuint keysym);

    [LibraryImport("libX11.so.6")]
    private static partial nuint XkbKeycodeToKeysym(nint display, byte keycode, int group, int level);

    [LibraryImport("libXtst.so.6")]
    private static partial int XTestFakeMotionEvent(nint display, int screen, int x, int y, nuint delay);

    [LibraryImport("libXtst.so.6")]
    private static partial int XTestFakeButtonEvent(nint display, uint button, [MarshalAs(UnmanagedType.Bool)] bool isDown, nuint delay);

    [LibraryImport("libXtst.so.6")]
    private static partial int XTestFakeKeyEvent(nint display, uint key, [MarshalAs(UnmanagedType.Bool)] bool isDown, nuint delay);

    /// <summary>An event with the size of the largest one.</summary>
    [StructLayout(LayoutKind.Sequential, Size = 192)]
    private struct ClientMessage
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public nint Window;
        public nint Message;
        public int Format;
        public nint Source;
    }
}
