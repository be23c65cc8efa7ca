using System.Text;

namespace Quillmoor.Server;

/// <summary>Folders and files that only their owner may read. Files are replaced atomically, so that nobody reads a partial one.</summary>
public static class OwnerFile
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    public static void CreateFolder(string path)
    {
        if (OperatingSystem.IsWindows())
        {
            Directory.CreateDirectory(path);
        }
        else
        {
            Directory.CreateDirectory(path, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        }
    }

    /// <summary>Creates the file if it is missing, and removes other users' access to an existing one.</summary>
    public static void Protect(string path)
    {
        if (OperatingSystem.IsWindows())
        {
            return;
        }

        using (new FileStream(path, new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.Write, UnixCreateMode = OwnerOnly }))
        {
            File.SetUnixFileMode(path, OwnerOnly);
        }
    }

    /// <summary>Renames a damaged file so that another can replace it.</summary>
    /// <param name="next">The file that takes its place at the same moment; null if there is none yet.</param>
    public static void PutAside(string path, string? next = null)
    {
        var aside = $"{path}.damaged-{DateTime.UtcNow:yyyyMMddHHmmss}";
        if (next is null)
        {
            File.Move(path, aside, overwrite: true);
        }
        else
        {
            try
            {
                File.Replace(next, path, aside);
            }
            catch (IOException)
            {
                // A disk without hard links needs a second copy of the damaged file for this, which it may be unable to read.
                File.Move(path, aside, overwrite: true);
                File.Move(next, path);
            }
        }

        Console.Error.WriteLine($"{path} was damaged; it was kept as {aside}.");
    }

    public static void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    /// <summary>Writes nothing if the file has this content already, which also works on a full disk.</summary>
    public static void Write(string path, byte[] content)
    {
        if (IsWritten(path, content))
        {
            return;
        }

        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = OwnerOnly;
        }

        var unfinished = path + ".new";
        File.Delete(unfinished);
        try
        {
            using (var file = new FileStream(unfinished, options))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }

            File.Move(unfinished, path, overwrite: true);
        }
        catch (IOException) when (File.Exists(path))
        {
            // A full disk has no space for a second file, but the first one can be written over.
            File.Delete(unfinished);
            using var file = new FileStream(path, FileMode.Open, FileAccess.Write);
            file.Write(content);
            file.SetLength(content.Length);
        }
    }

    private static bool IsWritten(string path, byte[] content)
    {
        try
        {
            return File.Exists(path) && File.ReadAllBytes(path).AsSpan().SequenceEqual(content);
        }
        catch (IOException)
        {
            // The disk can't read it any more.
            return false;
        }
    }
}
