using System.IO.Compression;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.Http.Features;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// The envelope of all calls: decrypts and checks the request, and encrypts the answer. Clients always get an answer that they can show to
/// the player; an HTTP error would say less.
/// </summary>
public sealed class ApiEndpoint(AppCrypt crypt, Reception reception, Awakening awakening, Connections connections)
{
    /// <summary>A replay is the longest thing a client sends.</summary>
    public const int LongestBody = 2 * 1024 * 1024;

    /// <summary>Requests that are too long are still read to the end: clients read an answer only after sending everything.</summary>
    public const int LongestRead = 4 * LongestBody;

    /// <summary>Only recordings of battles are longer, and wait for their turn.</summary>
    private const int LongestWithoutTurn = 64 * 1024;

    private static readonly FormOptions Form = new() { ValueLengthLimit = LongestBody, ValueCountLimit = 4 };

    public void Map(IEndpointRouteBuilder routes) => routes.MapPost("/quilm_switch.php", Take);

    private async Task Take(HttpContext context)
    {
        await awakening.Pass();
        if (context.Request.ContentLength <= LongestWithoutTurn)
        {
            await Answer(context);
            return;
        }

        var turn = connections.LongTurnOf(context.Connection.RemoteIpAddress!);
        await turn.WaitAsync(context.RequestAborted);
        try
        {
            await Answer(context);
        }
        finally
        {
            turn.Release();
        }
    }

    private async Task Answer(HttpContext context)
    {
        var oneTimeKey = context.Request.Query["otk"].ToString();
        var (answer, isPublic) = await reception.Answer(() => Read(context.Request, oneTimeKey));
        var text = answer.Write();
        context.Response.ContentType = "application/json";
        if (isPublic)
        {
            // The tables are long and not secret.
            await using var packed = new GZipStream(context.Response.Body, CompressionLevel.Fastest);
            await packed.WriteAsync(Encoding.UTF8.GetBytes(text), context.RequestAborted);
        }
        else
        {
            var cipher = crypt.EncryptJson(text);
            var output = new JSON_OUTPUT { digest = crypt.GetDigest(cipher + oneTimeKey), assignOutput = cipher };
            await context.Response.WriteAsync(JsonOverlay.Write(output), context.RequestAborted);
        }
    }

    private async Task<ApiCall> Read(HttpRequest request, string oneTimeKey)
    {
        try
        {
            if (!request.HasFormContentType || request.ContentLength > LongestBody)
            {
                await request.Body.CopyToAsync(Stream.Null);
                throw new Refusal(eRefusal.UNVERIFIED, "not a form, or too long");
            }

            var form = await request.ReadFormAsync(Form);
            var parameters = RequestBody.Read(crypt.DecryptPsw(form[AppConfigParam.PACKAGE].ToString()));
            if (!Secret.IsSame(request.Query["digest"].ToString(), crypt.GetDigest(RequestBody.DigestText(parameters) + oneTimeKey)))
            {
                throw new Refusal(eRefusal.UNVERIFIED, "wrong digest");
            }

            var address = request.HttpContext.Connection.RemoteIpAddress!;
            connections.Invite(address);
            return new ApiCall(parameters, IPAddress.IsLoopback(address) ? "" : Connections.NameOf(address), request.HttpContext.RequestAborted);
        }
        catch (Exception error) when (error is InvalidDataException or IOException or CryptographicException)
        {
            throw new Refusal(eRefusal.UNVERIFIED, error.Message);
        }
    }
}
