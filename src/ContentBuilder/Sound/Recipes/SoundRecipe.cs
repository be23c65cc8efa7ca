namespace Quillmoor.ContentBuilder;

/// <summary>A short sound as described in content/sounds.</summary>
/// <param name="Place">The name of the room whose reverb it has.</param>
/// <param name="Loudness">Its loudest tenth of a second in LUFS.</param>
/// <param name="Takes">The number of variants that the game can choose from.</param>
/// <param name="Echo">The amount of reverb.</param>
/// <param name="Loop">Seconds after which it repeats, or 0.</param>
public sealed record SoundRecipe(
    string Name, string Folder, string Place, double Loudness, int Takes, double Echo, double Loop, IReadOnlyList<SoundLayer> Layers)
{
    /// <summary>Everything that affects the sound, to detect whether it must be rebuilt.</summary>
    public string Text { get; init; } = "";

    public string FileOf(int take) => $"{Folder}/{Name}{(take == 0 ? "" : $".take{take + 1}")}.ogg";
}

/// <param name="Kind">The source of the sound: a material, an instrument, air.</param>
/// <param name="Pitches">Played together, or one after another if the layer says "every".</param>
public sealed record SoundLayer(string Kind, IReadOnlyList<LayerPitch> Pitches, IReadOnlyDictionary<string, double> Options)
{
    public double Option(string name, double otherwise) => Options.GetValueOrDefault(name, otherwise);
}

/// <summary>A glide between two frequencies, or a range to choose from. Pitches in tune hardly vary between takes, others do.</summary>
public readonly record struct LayerPitch(double FromHertz, double ToHertz, bool Drawn, bool InTune);
