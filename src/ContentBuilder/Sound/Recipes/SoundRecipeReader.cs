/*
 * Turns the text of a sound file into recipes, line by line. "folder" and "place" hold for the
 * sounds after them, "sound" begins a recipe, and any other first word must name a kind in
 * SoundLayers and adds a layer to the current recipe. Read passes the words to ReadSound or
 * ReadLayer, which share Options for the name=value part. Format errors from any of these come
 * back to Read, which adds the file and line.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Quillmoor.ContentBuilder;

/// <summary>Reads the format described in content/sounds/README.md.</summary>
public static partial class SoundRecipeReader
{
    private static readonly string[] SoundOptions = ["loud", "takes", "echo", "loop"];

    private static readonly string[] LayerOptions =
    [
        "at", "level", "pan", "panto", "spread", "times", "every", "over", "loose", "swell",
        "force", "ring", "length", "rise", "fall", "narrow", "rough", "slide", "edge", "shake", "shakehz", "vowel", "vowelto",
    ];

    public static IReadOnlyList<SoundRecipe> Read(string file, string text)
    {
        string folder = "sound", place = "field";
        var recipes = new List<SoundRecipe>();
        var layers = new List<SoundLayer>();
        var number = 0;
        foreach (var raw in text.Split('\n'))
        {
            number++;
            var line = raw.Split("//")[0].Trim();
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
            {
                continue;
            }

            try
            {
                switch (words[0])
                {
                    case "folder": folder = words[1]; break;
                    // The guard catches only unknown places; a known one goes on to the next case.
                    case "place" when !SoundRenderer.Rooms.ContainsKey(words[1]):
                        throw new FormatException($"there is no place '{words[1]}'");
                    case "place": place = words[1]; break;
                    case "sound":
                        // The recipe holds this very list, so layers read later still reach it. It
                        // must be a new list for each sound: clearing the old one would empty the
                        // previous recipe.
                        layers = [];
                        recipes.Add(ReadSound(words, folder, place, layers));
                        break;
                    default:
                        layers.Add(ReadLayer(words));
                        break;
                }
            }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException)
            {
                throw new FormatException($"{file}, line {number}: {e.Message}", e);
            }

            if (recipes.Count > 0)
            {
                // The line is added without its comment, and blank lines don't get here, so
                // editing either leaves Text unchanged. The copy made by "with" keeps the same
                // list of layers.
                recipes[^1] = recipes[^1] with { Text = recipes[^1].Text + "\n" + line };
            }
        }

        return recipes;
    }

    private static SoundRecipe ReadSound(string[] words, string folder, string place, IReadOnlyList<SoundLayer> layers)
    {
        var options = Options(words[2..], SoundOptions);
        double Option(string name, double otherwise) => options.GetValueOrDefault(name, otherwise);
        // Text begins with folder and place because they may be set far above the sound, yet a
        // change to them must count.
        return new SoundRecipe(
            words[1], folder, place, Option("loud", -15.5), (int)Option("takes", 1), Option("echo", 0.1), Option("loop", 0), layers)
        {
            Text = $"{folder} {place}",
        };
    }

    private static SoundLayer ReadLayer(string[] words)
    {
        if (!SoundLayers.Kinds.ContainsKey(words[0]))
        {
            throw new FormatException($"there is no sound source '{words[0]}'");
        }

        // Pitches end at the first word with '='. In "wood A5 C6 level=2" there are two, so
        // options start at the fourth word; a pitch after an option is refused by Options.
        var pitches = words.Skip(1).TakeWhile(w => !w.Contains('=')).Select(ReadPitch).ToArray();
        return new SoundLayer(words[0], pitches, Options(words[(1 + pitches.Length)..], LayerOptions));
    }

    private static Dictionary<string, double> Options(string[] words, string[] known)
    {
        var options = new Dictionary<string, double>();
        foreach (var word in words)
        {
            var parts = word.Split('=');
            if (parts.Length != 2 || !known.Contains(parts[0]))
            {
                throw new FormatException($"can't read '{word}'");
            }

            // A vowel is stored as its index in VowelNames, so that all options can be numbers. If
            // an option is repeated, the last value wins.
            var vowel = Array.IndexOf(Throat.VowelNames, parts[1]);
            options[parts[0]] = vowel >= 0 ? vowel : double.Parse(parts[1], CultureInfo.InvariantCulture);
        }

        return options;
    }

    /// <summary>
    /// A5, or A5..D7 for any tone of the common scale between; 170hz, 190>95hz for a glide, 500..900hz for any in between.
    /// </summary>
    private static LayerPitch ReadPitch(string word)
    {
        // One "hz" at the end covers both numbers, so a range can't mix a tone name with a
        // frequency.
        var match = PitchPattern().Match(word);
        if (!match.Success)
        {
            throw new FormatException($"can't read pitch '{word}'");
        }

        var inTune = !match.Groups["hz"].Success;
        var from = Hertz(match.Groups["from"].Value, inTune);
        // Without a second pitch both ends are equal, so the tone doesn't glide.
        var to = match.Groups["to"].Success ? Hertz(match.Groups["to"].Value, inTune) : from;
        return new LayerPitch(from, to, match.Groups["between"].Value == "..", inTune);
    }

    private static double Hertz(string word, bool inTune)
        => inTune ? Acoustics.Hertz(ScoreReader.Semitone(word.ToLowerInvariant())) : double.Parse(word, CultureInfo.InvariantCulture);

    /// <summary>
    /// Whitespace in the pattern is ignored, which permits the line break; it also makes a bare #
    /// start a comment, hence the backslash. Capitals matter: "a5" and "170Hz" don't match.
    /// </summary>
    [GeneratedRegex(@"^(?<from>[A-G][\#b]?\d)((?<between>>|\.\.)(?<to>[A-G][\#b]?\d))?$
        |^(?<from>\d+)((?<between>>|\.\.)(?<to>\d+))?(?<hz>hz)$", RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex PitchPattern();
}
