using Microsoft.Data.Sqlite;
using Quillmoor.Server;

var options = ServerOptions.Read(args, out var fault);
if (options is null)
{
    Console.Error.WriteLine(fault);
    Console.Error.WriteLine(ServerOptions.Usage);
    return 2;
}

try
{
    await using var server = await GameServer.Start(options);
    Console.WriteLine($"Ready on {server.Door}");
    if (options.Invitation is { } invitation)
    {
        Console.WriteLine($"Others play here with {Path.GetFullPath(invitation)}");
    }

    if (options.WithParent)
    {
        server.EndWith(Console.OpenStandardInput());
    }

    await server.WaitForEnd();
    return 0;
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException or SqliteException)
{
    // The port or the data folder is in use, or a file can't be read or written.
    Console.Error.WriteLine(error.Message);
    return 1;
}
