using Microsoft.Data.Sqlite;
using Quillmoor.Records;
using Quillmoor.Server;

var options = ServerOptions.Read(args, out var fault);
if (options is null)
{
    Console.Error.WriteLine($"{fault}\n{ServerOptions.Usage}".TrimStart());
    return fault.Length > 0 ? 2 : 0;
}

try
{
    if (options.Order is { } order)
    {
        Console.WriteLine(await HostOrders.Give(options.Data, order));
        return 0;
    }

    await using var server = await GameServer.Start(options);
    Console.WriteLine($"Ready on port {server.Port}");
    if (options.WithParent)
    {
        server.EndWith(Console.OpenStandardInput());
    }

    var end = server.WaitForEnd();
    if (options.Invitation is { } path)
    {
        if (server.Installation.HasLostKeys)
        {
            Console.WriteLine($"""
                There are players here, but not the certificate and the keys with which their games find them: they would begin anew.
                If you have moved the server, end it, delete {path}, and copy the whole folder from the old computer to {Path.GetFullPath(options.Data)}.
                """);
        }

        var address = server.Installation.ChooseAddress(options.Address);
        var addresses = () => address is { } chosen ? [chosen] : OwnAddresses.Find();
        var invitation = new Invitation(server.Installation, path, addresses, server.Port, Console.WriteLine);
        invitation.Refresh();
        await invitation.KeepUp(end);
    }

    await end;
    return 0;
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException or SqliteException)
{
    // The port or the data folder is in use, or a file can't be read or written.
    Console.Error.WriteLine(error.Message);
    return error is NewerFileException ? VersionManager.TooOldExitCode : 1;
}
