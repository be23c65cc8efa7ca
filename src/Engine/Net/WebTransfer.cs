using System.Security.Authentication;

namespace Quillmoor.Engine;

/// <summary>A request to poll once per frame. Distinguishes between no response (<see cref="NetworkError"/>) and an error status.</summary>
public sealed class WebTransfer
{
    private readonly CancellationTokenSource _stop = new();
    private Task _task = Task.CompletedTask;
    private long _downloaded;

    internal WebTransfer(string address) => Address = address;

    public string Address { get; }

    /// <summary>The other properties are final once this is true.</summary>
    public bool IsDone => _task.IsCompleted;

    /// <summary>Why there was no complete response; null if there was one, whatever its status.</summary>
    public string? NetworkError { get; private set; }

    /// <summary>Whether somebody answered who isn't the awaited server.</summary>
    public bool IsRefused { get; private set; }

    public int Status { get; private set; }

    public bool IsSuccess => IsDone && NetworkError is null && Status is >= 200 and < 300;

    /// <summary>How it ended, for logs and messages: the network error, or else the status.</summary>
    public string Outcome => NetworkError ?? $"HTTP {Status}";

    public long Downloaded => Interlocked.Read(ref _downloaded);

    /// <summary>The announced content length; 0 while unknown.</summary>
    public long Length { get; private set; }

    public float Progress => Length > 0 ? Math.Min(1, (float)Downloaded / Length) : 0;

    /// <summary>The response body, unless it was written to a file.</summary>
    public byte[] Body { get; private set; } = [];

    public string Text => Utf8.Read(Body);

    internal static WebTransfer Failed(string address, string error) => new(address) { NetworkError = error };

    /// <summary>A response from <see cref="Web.Files"/>.</summary>
    internal static WebTransfer Answered(string address, byte[]? file, string? toFile)
    {
        if (toFile is not null)
        {
            File.WriteAllBytes(toFile, file ?? []);
        }

        return new WebTransfer(address) { Status = file is null ? 404 : 200, Length = file?.Length ?? 0, Body = toFile is null ? file ?? [] : [] };
    }

    public void Abort() => _stop.Cancel();

    internal WebTransfer Start(HttpClient client, HttpRequestMessage request, string? toFile, TimeSpan stallLimit, long mostBytes)
    {
        _task = Task.Run(async () =>
        {
            try
            {
                await Transfer(client, request, toFile, stallLimit, mostBytes);
            }
            catch (OperationCanceledException)
            {
                NetworkError = _stop.IsCancellationRequested ? "aborted" : $"no answer within {stallLimit.TotalSeconds:0} s";
            }
            catch (Exception error) when (error is HttpRequestException or IOException or UnauthorizedAccessException)
            {
                NetworkError = (error.InnerException ?? error).Message;
                IsRefused = error.InnerException is AuthenticationException;
            }
            finally
            {
                request.Dispose();
            }
        });
        return this;
    }

    private async Task Transfer(HttpClient client, HttpRequestMessage request, string? toFile, TimeSpan stallLimit, long mostBytes)
    {
        using var stall = CancellationTokenSource.CreateLinkedTokenSource(_stop.Token);
        stall.CancelAfter(stallLimit);
        using var answer = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, stall.Token);
        Status = (int)answer.StatusCode;
        Length = answer.Content.Headers.ContentLength ?? 0;
        await using var from = await answer.Content.ReadAsStreamAsync(stall.Token);
        await using Stream to = toFile is null ? new MemoryStream() : File.Create(toFile);
        var buffer = new byte[32 * 1024];
        while (true)
        {
            stall.CancelAfter(stallLimit);
            var count = await from.ReadAsync(buffer, stall.Token);
            if (count == 0)
            {
                break;
            }

            if (Interlocked.Add(ref _downloaded, count) > mostBytes)
            {
                throw new IOException("the answer is too long");
            }

            await to.WriteAsync(buffer.AsMemory(0, count), stall.Token);
        }

        if (Length > 0 && Downloaded < Length && request.Method != HttpMethod.Head)
        {
            throw new IOException("the answer was cut off");
        }

        Body = (to as MemoryStream)?.ToArray() ?? [];
    }
}
