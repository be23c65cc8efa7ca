using Microsoft.AspNetCore.StaticFiles;

namespace Quillmoor.Server;

/// <summary>Serves bundles with their catalogue, skill films, and the public pages and images.</summary>
public sealed class ContentFiles(string bundleFolder, string contentFolder)
{
    public const string Catalogue = "ablist.ini";

    private const string UnknownType = "application/octet-stream";

    private static readonly FileExtensionContentTypeProvider Types = new();

    public void Map(IEndpointRouteBuilder routes)
    {
        Serve(routes, "/qmgame-prod/Public/{**file}", Path.Combine(contentFolder, "public"));

        Serve(routes, "/qmgame-prod/movie/{**file}", Path.Combine(bundleFolder, "movie"));

        // All platforms share one set of bundles, whichever folder a client asks for.
        Serve(routes, "/qmgame-prod/{platform}/{**file}", bundleFolder);
    }

    private static void Serve(IEndpointRouteBuilder routes, string pattern, string folder)
    {
        var root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;
        routes.MapMethods(pattern, [HttpMethods.Get, HttpMethods.Head], (string file) =>
        {
            var path = Path.GetFullPath(Path.Combine(root, file));
            return path.StartsWith(root, StringComparison.Ordinal) && File.Exists(path)
                ? Results.File(path, Types.TryGetContentType(path, out var type) ? type : UnknownType, enableRangeProcessing: true)
                : Results.NotFound();
        });
    }
}
