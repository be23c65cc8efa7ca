using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>Shades a surface in flat tones: shade, base and light, plus effects for metal, gloss and rim.</summary>
public static class CelShading
{
    private static readonly Vector3 RimLight = Vector3.Normalize(new Vector3(.78f, .42f, -.55f));
    private static readonly Vector3 RimColor = new(.86f, .84f, 1);
    private static readonly Vector3 Highlight = new(1, 1, .95f);
    private static readonly Vector3 CornerTint = new(.66f, .55f, .74f);
    private static readonly Vector3 GroundTint = new(.72f, .60f, .78f);

    /// <param name="camera">The view from which it is seen.</param>
    /// <param name="lit">1 in the light, 0 in the shadow of something else.</param>
    /// <param name="contact">How deep the point lies between adjacent surfaces, from 0 to 1.</param>
    /// <param name="height">Height above the ground, or null for things that don't stand on it.</param>
    public static Vector3 Tone(Material material, Vector3 normal, in Projection camera, float lit, float contact, float? height)
    {
        if (material.Flat)
        {
            return material.Base * Curves.Mix(.86f, 1, lit);
        }

        var facing = Vector3.Dot(normal, LightMap.Light);
        contact *= material.Contact;
        var baseTone = Curves.Step(.06f, .20f, facing - contact * .22f) * lit;
        var lightTone = Curves.Step(.74f, .84f, facing - contact * .3f) * lit;
        var color = Vector3.Lerp(material.Shade, material.Base, baseTone);
        color = Vector3.Lerp(color, material.Light, lightTone * .85f);
        if (facing < .1f)
        {
            color = Vector3.Lerp(color, material.Shade * .86f, (1 - baseTone) * Curves.Step(-.1f, .7f, -facing) * .55f);
        }

        color *= 1 + .07f * facing * lit;

        var towardsViewer = Vector3.Dot(normal, camera.Near);
        if (material.Metal > 0)
        {
            var up = camera.See(normal).Y;
            var dark = Curves.Step(.02f, .10f, up) * (1 - Curves.Step(.26f, .36f, up));
            var light = Curves.Step(.42f, .5f, up) * (1 - Curves.Step(.72f, .8f, up));
            color = Vector3.Lerp(color, material.Shade, dark * .55f * material.Metal);
            color = Vector3.Lerp(color, material.Light, light * .65f * material.Metal * lit);
        }

        if (material.Gloss > 0)
        {
            var half = Vector3.Normalize(LightMap.Light + camera.Near);
            color = Vector3.Lerp(color, Highlight, Curves.Step(.955f, .975f, Vector3.Dot(normal, half)) * material.Gloss * lit);
        }

        if (towardsViewer < .7f)
        {
            var rim = Curves.Step(.52f, .66f, Vector3.Dot(normal, RimLight)) * Curves.Step(.30f, .55f, 1 - towardsViewer);
            color = Vector3.Lerp(color, Vector3.Lerp(material.Light, RimColor, .45f), rim * .6f);
        }

        if (height < .55f)
        {
            color = Vector3.Lerp(color, color * GroundTint, (1 - Curves.Step(0, .55f, height.Value)) * .55f);
        }

        color = Vector3.Lerp(color, color * CornerTint, contact * .5f);
        return material.Glow > 0 ? Vector3.Lerp(color, material.Base, material.Glow) : color;
    }
}
