/*
 * Boils an image down to one 64-bit hash for each tile and compares these with the hashes of the
 * image before. Find swaps the two arrays, seeds the new hashes, folds each quad into the tiles
 * under its bounding box and joins differing tiles into rectangles. It also stores each quad's
 * tiles, so that Meets can tell which quads touch a part; those answers hold until the next Find.
 * Coordinates count tiles here, and Part.Pixels turns them back into pixels.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Quillmoor.Engine;

/// <summary>
/// Finds the parts of an image that differ from the previous one. A tile counts as unchanged when the same shapes touch it in the same
/// order.
/// </summary>
internal sealed class PictureChanges
{
    private const int Tile = 32;
    private const ulong Spread = 0x9E3779B97F4A7C15;

    private readonly List<Part> _parts = [];
    private ulong[] _tiles = [];
    private ulong[] _tilesBefore = [];
    private Part[] _quads = new Part[1024];
    private int _columns;
    private int _rows;
    /// <summary>
    /// Counts the images, so that marks of calls with holes differ from one image to the next.
    /// </summary>
    private uint _picture;

    /// <summary>Non-overlapping rectangles that cover all changes.</summary>
    public List<Part> Parts => _parts;

    /// <summary>Compares the gathered shapes with those of the previous image.</summary>
    public void Find(Batch batch, in Surface surface, Rgba background)
    {
        _picture++;
        (_tiles, _tilesBefore) = (_tilesBefore, _tiles);
        (_columns, _rows) = ((surface.Width + Tile - 1) / Tile, (surface.Height + Tile - 1) / Tile);
        // The swapped array is reused while the number of tiles stays the same; its old hashes are
        // overwritten by the seed below.
        if (_tiles.Length != _columns * _rows)
        {
            _tiles = new ulong[_columns * _rows];
        }

        // The seed covers what no quad shows. It also tells sizes apart that need equally many
        // tiles, such as 10 x 20 and 20 x 10, where the array lengths alone would match.
        _tiles.AsSpan().Fill((ulong)HashCode.Combine(background, surface.Width, surface.Height));
        MarkTiles(batch, surface);
        GatherParts();
    }

    /// <summary>Makes the whole next image count as changed.</summary>
    public void Forget() => _tiles = [];

    /// <summary>
    /// The quad's index must come from the batch that was last given to Find.
    /// </summary>
    public bool Meets(int quad, Part part) => _quads[quad].Meets(part);

    private void MarkTiles(Batch batch, in Surface surface)
    {
        var vertices = batch.Vertices;
        var versions = batch.Versions;
        if (_quads.Length < versions.Length)
        {
            // Nothing is copied over, because the loop below writes the entries of this image's
            // quads anew.
            _quads = new Part[versions.Length * 2];
        }

        for (var call = 0; call < batch.Calls.Length; call++)
        {
            var mark = Mark(batch.Calls[call]);
            for (var quad = batch.Calls[call].FirstQuad; quad < batch.EndOf(call); quad++)
            {
                var corners = vertices.Slice(quad * 4, 4);
                _quads[quad] = TilesUnder(corners, surface);
                // A quad with a new version counts as changed even when its corners are the same.
                Touch(_quads[quad], Mix(mark ^ (uint)versions[quad], corners));
            }
        }
    }

    private ulong Mark(in Batch.Call call)
    {
        // Texture, kind and the two flags sit in bits 32 and up, which leaves the lower 32 bits
        // free for the quad's version.
        var mark = ((ulong)call.Texture << 40) | ((ulong)call.Kind << 34) | (call.IsQuick ? 1ul << 33 : 0) | (call.Mixes ? 1ul << 32 : 0);

        // Comparing the holes' shapes and places would be more complex than always redrawing them.
        return call.Holes is null ? mark : mark ^ (_picture * Spread);
    }

    private static ulong Mix(ulong mark, ReadOnlySpan<Vertex> corners)
    {
        foreach (var piece in MemoryMarshal.Cast<Vertex, ulong>(corners))
        {
            // Multiplying carries differences only towards higher bits; the rotation brings them
            // down again before the next piece.
            mark = BitOperations.RotateLeft((mark ^ piece) * Spread, 29);
        }

        return mark;
    }

    private Part TilesUnder(ReadOnlySpan<Vertex> corners, in Surface surface)
    {
        var min = Vector2.Min(Vector2.Min(corners[0].Place, corners[1].Place), Vector2.Min(corners[2].Place, corners[3].Place));
        var max = Vector2.Max(Vector2.Max(corners[0].Place, corners[1].Place), Vector2.Max(corners[2].Place, corners[3].Place));
        var (first, last) = (((min * surface.Scale) + surface.Origin) / Tile, ((max * surface.Scale) + surface.Origin) / Tile);
        // Right and Top are exclusive, hence the + 1: pixels 40 to 70 lie at 1.25 to 2.19 tiles
        // and give 1 to 3. Clamping keeps the range inside the array and leaves it empty for
        // shapes far outside the image.
        return new Part(
            Math.Clamp((int)first.X, 0, _columns), Math.Clamp((int)first.Y, 0, _rows),
            Math.Clamp((int)last.X + 1, 0, _columns), Math.Clamp((int)last.Y + 1, 0, _rows));
    }

    private void Touch(Part place, ulong mark)
    {
        for (var y = place.Bottom; y < place.Top; y++)
        {
            foreach (ref var tile in _tiles.AsSpan((y * _columns) + place.Left, place.Right - place.Left))
            {
                // Rotating the old hash before adding the mark makes the order count: two
                // overlapping shapes that swap places change the tile.
                tile = (BitOperations.RotateLeft(tile, 5) ^ mark) * Spread;
            }
        }
    }

    private void GatherParts()
    {
        _parts.Clear();
        for (var y = 0; y < _rows; y++)
        {
            for (var x = 0; x < _columns; x++)
            {
                var left = x;
                // Ends behind the last differing tile of a run, so x is already the exclusive
                // right edge. With tiles 2, 3 and 4 changed the run is 2 to 5. The outer loop then
                // steps over tile 5, which is known to be unchanged.
                while (x < _columns && Differs(x, y))
                {
                    x++;
                }

                if (x > left)
                {
                    Add(new Part(left, y, x, y + 1));
                }
            }
        }
    }

    /// <summary>
    /// Forget leaves an empty array that the next Find swaps into _tilesBefore. The unequal lengths
    /// then make each tile differ, and this check must come first to keep the index in range.
    /// </summary>
    private bool Differs(int x, int y) => _tilesBefore.Length != _tiles.Length || _tiles[(y * _columns) + x] != _tilesBefore[(y * _columns) + x];

    /// <summary>Extends the part below when it spans the same columns.</summary>
    private void Add(Part run)
    {
        for (var i = 0; i < _parts.Count; i++)
        {
            var part = _parts[i];
            // Rows arrive from the bottom up, so a part can grow only if it ended at the row just
            // below. Equal runs 2 to 5 in rows 0 and 1 become one part with Bottom 0 and Top 2.
            if (part.Top == run.Bottom && part.Left == run.Left && part.Right == run.Right)
            {
                _parts[i] = part with { Top = run.Top };
                return;
            }
        }

        _parts.Add(run);
    }

    /// <summary>A rectangle of tiles, counted from the image's lower left corner.</summary>
    public readonly record struct Part(int Left, int Bottom, int Right, int Top)
    {
        /// <summary>Lower left corner and size in pixels.</summary>
        public (int X, int Y, int Width, int Height) Pixels => (Left * Tile, Bottom * Tile, (Right - Left) * Tile, (Top - Bottom) * Tile);

        /// <summary>
        /// Sharing an edge isn't meeting: columns 2 to 5 and 5 to 7 have no tile in common.
        /// </summary>
        public bool Meets(Part other) => Left < other.Right && other.Left < Right && Bottom < other.Top && other.Bottom < Top;
    }
}
