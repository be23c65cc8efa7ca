using System.Globalization;
using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Game;

namespace Quillmoor.Workbench;

/// <summary>Finds texts that run over their box, break within a word or had to be made too small to be read, among all that show.</summary>
public static class TextFit
{
    /// <summary>In reference pixels.</summary>
    private const float SmallestReadable = 12;

    /// <summary>What nobody sees: letters have a little air of their own.</summary>
    private const float Tolerance = 0.15f;

    public static IEnumerable<string> Check(World world) => ShownNodes.Roots(world).SelectMany(ShownNodes.Texts).Where(HasBox).SelectMany(Faults);

    /// <summary>Texts that move through a frame, as what somebody types does, or bring their own size, need no box.</summary>
    private static bool HasBox(Label label) =>
        label.Node.Size != Vector2.Zero && label.Node.Get<TextAutoScroll>() is null && !IsTyped(label);

    private static bool IsTyped(Label label) => label.Node is { Name: "Text", Parent: { } field } && field.Get<TextField>() is not null;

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
        else if (size < SmallestReadable)
        {
            yield return string.Create(CultureInfo.InvariantCulture, $"{text} is only {size:0} pixels high");
        }
    }
}
