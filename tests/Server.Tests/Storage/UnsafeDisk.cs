using System.Runtime.InteropServices;

namespace Quillmoor.Server.Tests;

/// <summary>Remembers what a power cut would leave of the files that SQLite opens: what was last forced to the disk.</summary>
public sealed class UnsafeDisk : IDisposable
{
    // Places in SQLite's documented structures sqlite3_vfs and sqlite3_io_methods.
    private const int OpenPlace = 40;
    private const int SyncPlace = 40;
    private const int MethodsLength = 152;

    /// <summary>SQLite calls them until it closes the files, which may be later than this object lives.</summary>
    private static readonly List<Sync> Syncs = [];

    private readonly IntPtr _system = FindSystem(null);
    private readonly IntPtr _open;
    private readonly Open _openWatched;

    public UnsafeDisk()
    {
        _open = Marshal.ReadIntPtr(_system, OpenPlace);
        _openWatched = OpenWatched;
        Marshal.WriteIntPtr(_system, OpenPlace, Marshal.GetFunctionPointerForDelegate(_openWatched));
    }

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate int Open(IntPtr system, IntPtr name, IntPtr file, int flags, IntPtr outFlags);

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate int Sync(IntPtr file, int flags);

    /// <summary>The contents by path.</summary>
    public Dictionary<string, byte[]> Left { get; } = [];

    public void Dispose() => Marshal.WriteIntPtr(_system, OpenPlace, _open);

    [DllImport("e_sqlite3", EntryPoint = "sqlite3_vfs_find", CallingConvention = CallingConvention.Cdecl)]
    private static extern IntPtr FindSystem(string? name);

    private int OpenWatched(IntPtr system, IntPtr name, IntPtr file, int flags, IntPtr outFlags)
    {
        // Temporary files have no name.
        var path = Marshal.PtrToStringUTF8(name);
        if (File.Exists(path))
        {
            Left[path] = File.ReadAllBytes(path);
        }

        var result = Marshal.GetDelegateForFunctionPointer<Open>(_open)(system, name, file, flags, outFlags);
        if (result == 0 && path is not null)
        {
            WatchSync(file, path);
        }

        return result;
    }

    private void WatchSync(IntPtr file, string path)
    {
        // All files share their methods, so this one gets its own.
        var methods = new byte[MethodsLength];
        Marshal.Copy(Marshal.ReadIntPtr(file), methods, 0, MethodsLength);
        var ownMethods = Marshal.AllocHGlobal(MethodsLength);
        Marshal.Copy(methods, 0, ownMethods, MethodsLength);
        var sync = Marshal.GetDelegateForFunctionPointer<Sync>(Marshal.ReadIntPtr(ownMethods, SyncPlace));
        Syncs.Add((synced, how) =>
        {
            Left[path] = File.ReadAllBytes(path);
            return sync(synced, how);
        });
        Marshal.WriteIntPtr(ownMethods, SyncPlace, Marshal.GetFunctionPointerForDelegate(Syncs[^1]));
        Marshal.WriteIntPtr(file, ownMethods);
    }
}
