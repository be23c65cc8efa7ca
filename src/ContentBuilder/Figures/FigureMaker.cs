/*
 * Lists four jobs per figure: walking, attacking, poses and card animation. It is an iterator, so
 * the book is read only when enumeration starts, and the jobs yielded by one enumeration share a
 * painter through the three writers. Each job declares its files up front and writes them when its
 * output runs.
 */
namespace Quillmoor.ContentBuilder;

/// <summary>Makes every picture of every figure.</summary>
/// <param name="projectFolder">Folder of this project's source code.</param>
public sealed class FigureMaker(string projectFolder) : IContentMaker
{
    public IEnumerable<ContentJob> Jobs(ContentFolder content)
    {
        var book = new FigureBook(content);
        var painter = new FigurePainter(book.Materials);
        var sheets = new BattleSheets(painter);
        var portraits = new Portraits(painter);
        var animations = new CardAnimations(painter);
        var common = SourceFingerprint.Of(projectFolder, "Figures", "Painting") + book.MaterialText;
        foreach (var figure in book.Figures)
        {
            // The figure's own number comes first, then its twins; every job declares files for
            // all of them.
            int[] numbers = [figure.Number, .. figure.Twins];
            // All four jobs get the same fingerprint, so a change to the figure's text affects
            // them together.
            var fingerprint = common + figure.Text;
            yield return new ContentJob($"{figure.Name} walks", SheetFiles(numbers, "anim_walk"), fingerprint,
                output => sheets.Write(figure, false, numbers, output));
            yield return new ContentJob($"{figure.Name} attacks", SheetFiles(numbers, "anim_attack"), fingerprint,
                output => sheets.Write(figure, true, numbers, output));
            yield return new ContentJob($"{figure.Name} poses", numbers.SelectMany(Portraits.Files).ToArray(), fingerprint,
                output => portraits.Write(figure, numbers, output));
            yield return new ContentJob($"{figure.Name} shows off", numbers.SelectMany(CardAnimations.Files).ToArray(), fingerprint,
                output => animations.Write(figure, numbers, output));
        }
    }

    /// <summary>
    /// Four files per number, two bundles times two kinds: 7 with "anim_walk" starts with
    /// unit_high/unit_000007_anim_walk.png. Numbers are padded to six digits.
    /// </summary>
    private static string[] SheetFiles(int[] numbers, string animation) =>
        numbers.SelectMany(number => new[] { "unit_high", "unit_low" }
            .SelectMany(bundle => new[] { "png", "sheet" }.Select(kind => $"{bundle}/unit_{number:D6}_{animation}.{kind}"))).ToArray();
}
