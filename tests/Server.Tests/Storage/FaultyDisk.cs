using System.Runtime.InteropServices;

namespace Quillmoor.Server.Tests;

/// <summary>Stands between SQLite and the disk, for all files that are opened meanwhile.</summary>
public sealed class FaultyDisk : IDisposable
{
    private const int FullError = 13;
    private const int NoSharedMemoryError = 10;

    // Places in SQLite's documented structures sqlite3_vfs and sqlite3_io_methods.
    private const int OpenPlace = 40;
    private const int WritePlace = 24;
    private const int SyncPlace = 40;
    private const int SharePlace = 104;
    private const int MethodsLength = 152;

    /// <summary>SQLite calls them until it closes the files, which may be later than this object lives.</summary>
    private static readonly List<Delegate> Replacements = [];

    private readonly IntPtr _system = FindSystem(null);
    private readonly IntPtr _open;

    public FaultyDisk()
    {
        _open = Marshal.ReadIntPtr(_system, OpenPlace);
        Replace<Open>(_system, OpenPlace, open => (system, name, file, flags, outFlags) =>
        {
            // Temporary files have no name.
            var path = Marshal.PtrToStringUTF8(name);
            Remember(path);
            var result = open(system, name, file, flags, outFlags);
            if (result == 0 && path is not null)
            {
                Marshal.WriteIntPtr(file, OwnMethods(Marshal.ReadIntPtr(file), path));
            }

            return result;
        });
    }

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate int Open(IntPtr system, IntPtr name, IntPtr file, int flags, IntPtr outFlags);

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate int Write(IntPtr file, IntPtr content, int length, long place);

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate int Sync(IntPtr file, int flags);

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate int Share(IntPtr file, int region, int length, int mayGrow, IntPtr memory);

    /// <summary>What a power cut would leave: for each path the content that was last forced to the disk.</summary>
    public Dictionary<string, byte[]> Left { get; } = [];

    /// <summary>No file can grow whose path contains this; null while there is space.</summary>
    public string? Full { get; set; }

    public void Dispose() => Marshal.WriteIntPtr(_system, OpenPlace, _open);

    [DllImport("e_sqlite3", EntryPoint = "sqlite3_vfs_find", CallingConvention = CallingConvention.Cdecl)]
    private static extern IntPtr FindSystem(string? name);

    private static void Replace<T>(IntPtr structure, int place, Func<T, T> replace)
        where T : Delegate
    {
        var original = Marshal.ReadIntPtr(structure, place);
        if (original != 0)
        {
            var replacement = replace(Marshal.GetDelegateForFunctionPointer<T>(original));
            Replacements.Add(replacement);
            Marshal.WriteIntPtr(structure, place, Marshal.GetFunctionPointerForDelegate(replacement));
        }
    }

    private bool IsFull(string path) => Full is not null && path.Contains(Full);

    private void Remember(string? path)
    {
        if (File.Exists(path))
        {
            Left[path] = File.ReadAllBytes(path);
        }
    }

    /// <summary>Files share their methods, so each gets a copy.</summary>
    private IntPtr OwnMethods(IntPtr shared, string path)
    {
        var content = new byte[MethodsLength];
        Marshal.Copy(shared, content, 0, MethodsLength);
        var methods = Marshal.AllocHGlobal(MethodsLength);
        Marshal.Copy(content, 0, methods, MethodsLength);
        Replace<Write>(methods, WritePlace, write => (file, bytes, length, place) =>
            IsFull(path) && place + length > new FileInfo(path).Length ? FullError : write(file, bytes, length, place));
        Replace<Sync>(methods, SyncPlace, sync => (file, flags) =>
        {
            Remember(path);
            return sync(file, flags);
        });
        Replace<Share>(methods, SharePlace, share => (file, region, length, mayGrow, memory) =>
            IsFull(path) ? NoSharedMemoryError : share(file, region, length, mayGrow, memory));
        return methods;
    }
}
