using Microsoft.AspNetCore.StaticFiles;

namespace Quillmoor.Server;

/// <summary>Bundles with their catalogue, films of skills, and the public pages and pictures.</summary>
public sealed class ContentFiles(string bundleFolder, string contentFolder)
{
    public const string Catalogue = "ablist.ini";

    private const string UnknownType = "application/octet-stream";

    private static readonly FileExtensionContentTypeProvider Types = new();

    public void Map(IEndpointRouteBuilder routes)
    {
        Serve(routes, "/qmgame-prod/Public/{**file}", Path.Combine(contentFolder, "public"));

        Serve(routes, "/qmgame-prod/movie/{**file}", Path.Combine(bundleFolder, "movie"));

        // One set of bundles fits every system, whatever folder a client looks in.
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
