/*
 * Draws a model's surfaces into a grid that the caller has reset, keeping the nearest hit for each
 * sample. Draw takes the surfaces roughly from front to back and splits each cell of their corner
 * lattice into two triangles; Triangle then tests every sample against the depth stored so far.
 * ModelPainter passes normals and gets depth and hits, while LightMap passes none and gets only
 * depth, which later decides what is in shadow.
 */
using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>Fills a <see cref="SampleGrid"/> with a model's surfaces.</summary>
public static class Rasterizer
{
    /// <summary>
    /// Slightly below zero, so that rounding doesn't leave gaps along the edge between two
    /// triangles. Samples accepted by both are settled by the depth test.
    /// </summary>
    private const float Tolerance = -1e-4f;

    /// <param name="seen">The model's corners in samples: right, down, nearness.</param>
    /// <param name="normals">The corners' normals, or empty when only the depth is needed.</param>
    public static void Draw(Model model, ReadOnlySpan<Vector3> seen, ReadOnlySpan<Vector3> normals, SampleGrid grid)
    {
        var vertices = model.Vertices;
        foreach (var index in NearestFirst(model, seen))
        {
            var surface = model.Surfaces[index];
            // In the light's view, glowing surfaces are left out and so cast no shadow.
            if (normals.IsEmpty && surface.Material.Glow > 0)
            {
                continue;
            }

            var width = surface.Columns + 1;
            for (var row = 0; row < surface.Rows; row++)
            {
                var corner = surface.First + row * width;
                for (var column = 0; column < surface.Columns; column++, corner++)
                {
                    // Both triangles list their corners in the same direction, so the sign of the
                    // area means the same side for the whole surface.
                    Triangle(surface, vertices, seen, normals, grid, corner, corner + 1, corner + width);
                    Triangle(surface, vertices, seen, normals, grid, corner + 1, corner + width + 1, corner + width);
                }
            }
        }
    }

    /// <summary>Sorts surfaces from front to back, because samples behind something already drawn cost little.</summary>
    private static int[] NearestFirst(Model model, ReadOnlySpan<Vector3> seen)
    {
        var order = new int[model.Surfaces.Count];
        var distances = new float[order.Length];
        for (var i = 0; i < order.Length; i++)
        {
            var surface = model.Surfaces[i];
            var count = (surface.Columns + 1) * (surface.Rows + 1);
            order[i] = i;
            // Negated because the sort is ascending and a larger Z is nearer. Two corners, a third
            // and two thirds through the lattice, give only a rough order; that is enough, since
            // the depth test decides what is seen.
            distances[i] = -seen[surface.First + count / 3].Z - seen[surface.First + count * 2 / 3].Z;
        }

        Array.Sort(distances, order);
        return order;
    }

    private static void Triangle(in Surface surface, ReadOnlySpan<Vertex> vertices, ReadOnlySpan<Vector3> seen,
        ReadOnlySpan<Vector3> normals,
        SampleGrid grid, int ia, int ib, int ic)
    {
        Vector3 a = seen[ia], b = seen[ib], c = seen[ic];
        var area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        // Hidden holds the sign of the areas to skip; with 0, both sides are drawn.
        if (area * surface.Hidden > 0)
        {
            return;
        }

        // From the first to the last sample whose centre may be inside.
        var low = Vector3.MinNative(a, Vector3.MinNative(b, c));
        var high = Vector3.MaxNative(a, Vector3.MaxNative(b, c));
        // Centres lie at .5: from 2.3 to 5.4, samples 2 to 4 qualify. The 1 is subtracted after
        // the cast, which rounds towards zero and would otherwise turn -.7 into sample 0.
        int left = (int)MathF.Max(0, low.X + .5f), right = Math.Min(grid.Width - 1, (int)(high.X + .5f) - 1);
        int top = (int)MathF.Max(0, low.Y + .5f), bottom = Math.Min(grid.Height - 1, (int)(high.Y + .5f) - 1);
        // Written as a negation so that an area that is not a number is rejected too, along with
        // those too small to divide by.
        if (left > right || top > bottom || !(MathF.Abs(area) > 1e-7f))
        {
            return;
        }

        // Weights of the corners a and b, as a start value and its change per step to the right and down.
        var scale = 1 / area;
        float aRight = (b.Y - c.Y) * scale, aDown = (c.X - b.X) * scale;
        float bRight = (c.Y - a.Y) * scale, bDown = (a.X - c.X) * scale;
        // For corners (0, 0), (4, 0) and (0, 4), the area is 16 and the first sample gets a = .75
        // and b = .125, which leaves .125 for c.
        var aStart = ((b.X - left - .5f) * (c.Y - top - .5f) - (b.Y - top - .5f) * (c.X - left - .5f)) * scale;
        var bStart = ((c.X - left - .5f) * (a.Y - top - .5f) - (c.Y - top - .5f) * (a.X - left - .5f)) * scale;

        var depth = grid.Depth;
        var hits = grid.Hits;
        for (var y = top; y <= bottom; y++, aStart += aDown, bStart += bDown)
        {
            float wa = aStart, wb = bStart;
            var sample = y * grid.Width + left;
            var entered = false;
            for (var x = left; x <= right; x++, sample++, wa += aRight, wb += bRight)
            {
                var wc = 1 - wa - wb;
                if (wa < Tolerance || wb < Tolerance || wc < Tolerance)
                {
                    // A triangle covers one unbroken run in each row, so nothing follows once it
                    // is left.
                    if (entered)
                    {
                        break;
                    }

                    continue;
                }

                entered = true;
                var near = a.Z * wa + b.Z * wb + c.Z * wc;
                if (near <= depth[sample])
                {
                    continue;
                }

                var material = surface.Material;
                // Without normals, paint matters only if it can leave holes, as colours aren't
                // stored.
                if (surface.Paint != null && (surface.HasHoles || !normals.IsEmpty))
                {
                    var painted = surface.Paint(vertices[ia].Local * wa + vertices[ib].Local * wb + vertices[ic].Local * wc, material);
                    // A hole must leave before the depth is written, or it would hide what lies
                    // behind it.
                    if (painted == null)
                    {
                        continue;
                    }

                    material = painted;
                }

                depth[sample] = near;
                if (normals.IsEmpty)
                {
                    continue;
                }

                // A surface seen from behind, such as the inside of a hood, needs its normal reversed.
                var normal = normals[ia] * wa + normals[ib] * wb + normals[ic] * wc;
                // The blended normal isn't of unit length; ModelPainter normalizes it when
                // shading.
                hits[sample] = new Hit(area < 0 ? normal : -normal, surface.Group, material);
            }
        }
    }
}
