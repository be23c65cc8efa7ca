using System.Globalization;
using System.Text;

namespace Quillmoor.Game;

/// <summary>
/// The list of all bundles, "ablist.ini": ASCII lines with name, version, checksum, size, dependencies and recipe, and one with the
/// revision. Its names become file names, so a list with anything unexpected is rejected as a whole.
/// </summary>
public sealed class BundleCatalogue
{
    public const string FileName = "ablist.ini";

    private BundleCatalogue(int revision, IReadOnlyList<Line> lines)
    {
        Revision = revision;
        Lines = lines;
    }

    public int Revision { get; }

    /// <summary>In the order of download: unit pictures first.</summary>
    public IReadOnlyList<Line> Lines { get; }

    /// <exception cref="FormatException">The text isn't a catalogue, but an error page for example.</exception>
    public static BundleCatalogue Parse(byte[] file)
    {
        int? revision = null;
        var lines = new List<Line>();
        foreach (var text in Encoding.ASCII.GetString(file).Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            var fields = text.Split(',');
            if (fields[0] == "revision")
            {
                revision = fields.Length > 1 && int.TryParse(fields[1], CultureInfo.InvariantCulture, out var number) ? number : 0;
                continue;
            }

            var line = Line.Parse(fields);
            if (lines.Exists(l => l.Name == line.Name))
            {
                throw new FormatException($"The catalogue names {line.Name} twice.");
            }

            lines.Insert(line.Name == AppConfig.ASSET_BUNDLE_UNIT ? 0 : lines.Count, line);
        }

        return lines.Count == 0 && revision is null ? throw new FormatException("The catalogue is empty.")
            : new BundleCatalogue(revision ?? 0, lines);
    }

    public sealed record Line(string Name, int Version, uint Checksum, long Size, string Dependencies, string Recipe)
    {
        internal static Line Parse(string[] fields)
        {
            if (fields.Length < 4
                || !IsFileName(fields[0])
                || !int.TryParse(fields[1], NumberStyles.None, CultureInfo.InvariantCulture, out var version)
                || !uint.TryParse(fields[2], NumberStyles.None, CultureInfo.InvariantCulture, out var checksum))
            {
                throw new FormatException("The catalogue has a line that describes no bundle.");
            }

            return long.TryParse(fields[3], NumberStyles.None, CultureInfo.InvariantCulture, out var size)
                ? new Line(fields[0], version, checksum, size, fields.ElementAtOrDefault(4) ?? "", fields.ElementAtOrDefault(5) ?? "")
                : new Line(fields[0], version, checksum, 0, fields[3], "");
        }

        /// <summary>
        /// Whether both have the same content. Versions count how often a machine has packed a bundle, and machines of different kinds paint
        /// the same recipe with a few different bits.
        /// </summary>
        public bool IsSame(Line other) =>
            (Checksum, Size) == (other.Checksum, other.Size) || (Recipe.Length > 0 && Recipe == other.Recipe);

        private static bool IsFileName(string name) =>
            name.Length > 0 && name.All(c => char.IsAsciiLetterOrDigit(c) || c is '_' or '-');
    }
}
