/*
 * Holds the GLSL sources that ShapeProgram links: one vertex shader, Corners, and four fragment
 * shaders to pair with it. Names and types of the values passed between them must match on both
 * sides. Changed and Dissolving are put together from the same start and end, with the grain step
 * in between. There, changed.y is the progress: grains averaging 0.5 have 0.05 left at 0.45, so
 * they show 0.05 * 8 = 40% of their own colour and the rest white, and vanish once the progress
 * passes 0.5.
 */
namespace Quillmoor.Engine;

/// <summary>For OpenGL 3.1: small boards and older laptops have no more.</summary>
internal static class Shaders
{
    /// <summary>The inputs of <see cref="Corners"/>, in the order of a corner's data.</summary>
    public static readonly string[] Inputs = ["place", "texel", "tint", "flash", "change"];

    /// <summary>
    /// The view scales by xy and shifts by zw; Blur's corners from -1 to 1 with the view (1, up, 0,
    /// 0) thus fill the whole target. Flat values come from a single corner of each triangle, so
    /// the corners of a shape should agree on flash and change.
    /// </summary>
    public const string Corners = """
        #version 140
        in vec2 place;
        in vec2 texel;
        in vec4 tint;
        in vec4 flash;
        in vec4 change;
        uniform vec4 view;
        out vec2 at;
        out vec2 spot;
        out vec4 colour;
        flat out vec4 flashed;
        flat out vec4 changed;

        void main()
        {
            at = texel;
            spot = place;
            colour = tint;
            flashed = flash;
            changed = change;
            gl_Position = vec4(place * view.xy + view.zw, 0, 1);
        }
        """;

    public const string Plain = """
        #version 140
        in vec2 at;
        in vec4 colour;
        uniform sampler2D picture;
        out vec4 result;

        void main()
        {
            result = texture(picture, at) * colour;
        }
        """;

    /// <summary>
    /// ChangedStart leaves main open and ChangedEnd closes it, so neither compiles alone.
    /// </summary>
    public const string Changed = ChangedStart + ChangedEnd;

    /// <summary>Removes grains of two sizes one after another, with a bright edge around the next ones to go.</summary>
    public const string Dissolving = ChangedStart + """
            vec2 grain = floor(spot / 3.0);
            float fine = fract(52.9829189 * fract(dot(grain, vec2(0.06711056, 0.00583715))));
            float coarse = fract(52.9829189 * fract(dot(floor(grain / 4.0), vec2(0.00583715, 0.06711056))));
            float left = mix(fine, coarse, 0.5) - changed.y;
            paint.rgb = mix(vec3(paint.a), paint.rgb, clamp(left * 8.0, 0.0, 1.0));
            paint *= step(0.0, left);
        """ + ChangedEnd;

    /// <summary>
    /// The factors multiply, so overlapping holes each take their share. Clamping keeps the lookup
    /// within the shape's area of its texture, and inside cancels the result beyond the hole's
    /// edges. The test of the scale switches off holes that were set to zero.
    /// </summary>
    public const string WithHoles = """
        #version 140
        in vec2 at;
        in vec2 spot;
        in vec4 colour;
        uniform sampler2D picture;
        uniform sampler2D shape0;
        uniform sampler2D shape1;
        uniform sampler2D shape2;
        uniform sampler2D shape3;
        uniform vec4 places[4];
        uniform vec4 texels[4];
        out vec4 result;

        float left(sampler2D shape, int i)
        {
            vec2 part = (spot - places[i].xy) * places[i].zw + 0.5;
            vec2 inside = step(0.0, part) * step(part, vec2(1.0)) * step(0.000001, abs(places[i].zw));
            return 1.0 - texture(shape, texels[i].xy + clamp(part, 0.0, 1.0) * texels[i].zw).a * inside.x * inside.y;
        }

        void main()
        {
            result = texture(picture, at) * colour * left(shape0, 0) * left(shape1, 1) * left(shape2, 2) * left(shape3, 3);
        }
        """;

    /// <summary>
    /// Grey comes before the flash, so a flash keeps its colour on a greyed shape. It is multiplied
    /// by the paint's alpha because colours are premultiplied; otherwise transparent pixels would
    /// light up.
    /// </summary>
    private const string ChangedStart = """
        #version 140
        in vec2 at;
        in vec2 spot;
        in vec4 colour;
        flat in vec4 flashed;
        flat in vec4 changed;
        uniform sampler2D picture;
        out vec4 result;

        void main()
        {
            vec4 paint = texture(picture, at);
            paint.rgb = mix(paint.rgb, vec3(dot(paint.rgb, vec3(0.3, 0.59, 0.11))), changed.x);
            paint.rgb = mix(paint.rgb, flashed.rgb * paint.a, flashed.a);

        """;

    /// <summary>
    /// The tint comes last and so also colours and fades the white edge of dissolving grains.
    /// </summary>
    private const string ChangedEnd = """

            result = paint * colour;
        }
        """;
}
