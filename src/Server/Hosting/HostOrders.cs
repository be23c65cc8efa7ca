using System.IO.Pipes;
using System.Net.Sockets;
using System.Text;
using Microsoft.Data.Sqlite;

namespace Quillmoor.Server;

/// <summary>
/// What the host can do for a player whom they name by code. The commands are started in another terminal, and reach the server through a
/// pipe that only the same user can open, because a running server holds its players in memory.
/// </summary>
public sealed class HostOrders(Database database, PlayerStore players, ReplayFiles replays)
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    /// <summary>Carries out an order in the folder's running server or, if there is none, directly in its files.</summary>
    /// <returns>What was done, for the host to read.</returns>
    public static async Task<string> Give(string folder, HostOrder order)
    {
        folder = Path.GetFullPath(folder);
        if (!File.Exists(PlayersFile.In(folder)))
        {
            throw new IOException($"There are no players in {folder}.");
        }

        Installation installation;
        try
        {
            installation = await Installation.Open(folder);
        }
        catch (IOException)
        {
            return await Send(folder, order);
        }

        using (installation)
        {
            using var database = PlayersFile.Open(folder, mayBeginAnew: false);
            return await new HostOrders(database, new PlayerStore(database), ReplayFiles.In(folder, database)).CarryOut(order);
        }
    }

    /// <summary>Receives the orders of other processes for as long as the server runs.</summary>
    public async Task Listen(string folder, CancellationToken end)
    {
        try
        {
            await using var pipe = new NamedPipeServerStream(
                PipeOf(folder), PipeDirection.InOut, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            while (true)
            {
                await pipe.WaitForConnectionAsync(end);
                await Answer(pipe);
                pipe.Disconnect();
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or SocketException)
        {
            // Some disks, such as those of other systems, can't hold a pipe.
            await Console.Error.WriteLineAsync($"--remove and --transfer won't work while the server runs: {error.Message}");
        }
    }

    public async Task<string> CarryOut(HostOrder order)
    {
        var result = await database.InTransaction(() => Change(order));
        if (order.IsRemoval)
        {
            await database.RenewCopy();
        }

        return result;
    }

    private string Change(HostOrder order)
    {
        if (players.FindCode(order.PlayerCode) is not { } player)
        {
            return $"Nobody here has the code {order.PlayerCode}. Players find theirs under Friends, Invite.";
        }

        var name = player.Profile.m_DisplayName;
        if (order.IsRemoval)
        {
            replays.RemoveOf(player.ID);
            players.Remove(player);
            return $"{name}'s account and everything that belonged to it are deleted. Only the copies of the last days still contain them.";
        }

        var (id, password) = players.IssueTransfer(player);
        return $"{name} continues on another computer with the ID {id} and the password {password}, typed in at the title. They work once.";
    }

    private async Task<string> TryToCarryOut(HostOrder order)
    {
        try
        {
            return await CarryOut(order);
        }
        catch (Exception error) when (error is IOException or SqliteException)
        {
            return $"Nothing was changed. {error.Message}";
        }
    }

    private async Task Answer(NamedPipeServerStream pipe)
    {
        try
        {
            using var reader = new StreamReader(pipe, leaveOpen: true);
            await using var writer = new StreamWriter(pipe, leaveOpen: true);
            if (HostOrder.Read(await reader.ReadLineAsync()) is { } order)
            {
                await writer.WriteLineAsync(await TryToCarryOut(order));
            }
        }
        catch (IOException)
        {
            // The other process has ended without waiting for the answer.
        }
    }

    private static async Task<string> Send(string folder, HostOrder order)
    {
        await using var pipe = new NamedPipeClientStream(
            ".", PipeOf(folder), PipeDirection.InOut, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
        try
        {
            await pipe.ConnectAsync(Patience, default);
        }
        catch (TimeoutException fault)
        {
            throw new IOException($"The server in {folder} doesn't answer.", fault);
        }

        await using var writer = new StreamWriter(pipe, leaveOpen: true) { AutoFlush = true };
        await writer.WriteLineAsync(order.Write());
        using var reader = new StreamReader(pipe, leaveOpen: true);
        return await reader.ReadLineAsync() ?? throw new IOException($"The server in {folder} has ended.");
    }

    /// <summary>In the data folder, since services have their own folder for temporary files, unless the path is too long for a socket.</summary>
    private static string PipeOf(string folder)
    {
        const int longestPath = 100;
        var path = Path.Combine(Path.GetFullPath(folder), "orders");
        return !OperatingSystem.IsWindows() && Encoding.UTF8.GetByteCount(path) <= longestPath ? path : "quillmoor-" + Secret.TraceOf(path)[..16];
    }
}
