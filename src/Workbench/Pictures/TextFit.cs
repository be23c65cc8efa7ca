using System.Globalization;
using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Game;

namespace Quillmoor.Workbench;

/// <summary>Finds visible texts that overflow their box, break within a word or had to be shrunk until unreadable.</summary>
public static class TextFit
{
    /// <summary>In reference pixels.</summary>
    private const float SmallestReadable = 12;

    /// <summary>An invisible overlap, because letters have a little space around them.</summary>
    private const float Tolerance = 0.15f;

    public static IEnumerable<string> Check(World world) => ShownNodes.Roots(world).SelectMany(ShownNodes.Texts).Where(HasBox).SelectMany(Faults);

    /// <summary>Texts that scroll in a frame, such as text fields, or set their own size, need no box.</summary>
    private static bool HasBox(Label label) =>
        label.Node.Size != Vector2.Zero && label.Node.Find<TextAutoScroll>() is null && !IsTyped(label);

    private static bool IsTyped(Label label) => label.Node is { Name: "Text", Parent: { } field } && field.Find<TextField>() is not null;

    private static IEnumerable<string> Faults(Label label)
    {
        var over = label.Overrun / label.ShownSize;
        var size = label.ShownSize
            * (label.Node.ToWorldPoint(Vector3.UnitY) - label.Node.ToWorldPoint(Vector3.Zero)).Length()
            * ReferenceScreen.PixelsPerUnit;
        var text = $"\"{label.Text.ReplaceLineEndings(" ")}\" at {label.Node}";
        if (over.X > Tolerance || over.Y > Tolerance)
        {
            yield return string.Create(CultureInfo.InvariantCulture, $"{text} runs over its box by {over.X:0.0} x {over.Y:0.0} letters");
        }
        else if (label.BreaksWords)
        {
            yield return $"{text} breaks within a word";
        }
        else if (size is > 0 and < SmallestReadable) // 0 before its entrance
        {
            yield return string.Create(CultureInfo.InvariantCulture, $"{text} is only {size:0} pixels high");
        }
    }
}
