using System.Collections.Concurrent;
using System.Net;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;
using Newtonsoft.Json;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>A web server whose answers are set by a test. Its certificate is only trusted because of the deployment file.</summary>
public sealed class LocalWeb : IDisposable
{
    private static readonly X509Certificate2 Certificate = MakeCertificate();

    private readonly WebApplication _server;

    public LocalWeb()
    {
        // On a busy machine, answers may take any time.
        AppServerUtil.AnswerPatience = double.PositiveInfinity;
        Web.StallLimit = Timeout.InfiniteTimeSpan;
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        builder.WebHost.UseKestrelHttpsConfiguration()
            .ConfigureKestrel(o => o.Listen(IPAddress.Loopback, 0, l => l.UseHttps(Certificate)));
        _server = builder.Build();
        _server.Run(async context =>
        {
            // As soon as a test sees the request, it may set the answer to the next one.
            var answer = Answer;
            Asked.Enqueue(context.Request.Path + context.Request.QueryString);
            await answer(context);
        });
        _server.StartAsync().Wait();
        Host = new Uri(_server.Urls.First()).Authority;
    }

    public string Host { get; }

    public Func<HttpContext, Task> Answer { get; set; } = context => Error(context, 404);

    /// <summary>Paths and queries of all requests, in order.</summary>
    public ConcurrentQueue<string> Asked { get; } = [];

    public static Task Error(HttpContext context, int status)
    {
        context.Response.StatusCode = status;
        return context.Response.WriteAsync("<html>The page is not here, but an error is.</html>");
    }

    /// <summary>Closes the connection without an answer, or in the middle of one.</summary>
    public static async Task Break(HttpContext context, byte[] begun = null)
    {
        if (begun is not null)
        {
            context.Response.ContentLength = begun.Length * 2;
            await context.Response.Body.WriteAsync(begun);
            await context.Response.Body.FlushAsync();
        }

        context.Abort();
    }

    /// <summary>Directs the game to this server by a file, as an operator would.</summary>
    public void Deploy(string folder)
    {
        var deployment = Path.Combine(folder, "deployment.json");
        File.WriteAllText(deployment, JsonConvert.SerializeObject(new Deployment
        {
            ApiHost = Host,
            ContentHost = Host,
            Certificate = Convert.ToBase64String(Certificate.RawData),
            Keys = new KeyTexts(new string('a', 32), new string('b', 32), new string('c', 32), new string('d', 32), "private"),
        }));
        Deployment.Load(deployment);
    }

    public void Stop() => _server.StopAsync(new CancellationToken(canceled: true)).Wait();

    public void Dispose() => ((IDisposable)_server).Dispose();

    private static X509Certificate2 MakeCertificate()
    {
        using var key = RSA.Create(2048);
        var request = new CertificateRequest("CN=tests", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        using var made = request.CreateSelfSigned(DateTimeOffset.UtcNow.AddDays(-1), DateTimeOffset.UtcNow.AddDays(1));
        return X509CertificateLoader.LoadPkcs12(made.Export(X509ContentType.Pfx), null);
    }
}
