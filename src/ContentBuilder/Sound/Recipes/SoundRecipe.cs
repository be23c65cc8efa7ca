namespace Quillmoor.ContentBuilder;

/// <summary>A short sound as content/sounds describes it.</summary>
/// <param name="Place">The name of the room it is heard in.</param>
/// <param name="Loudness">Its loudest tenth of a second in LUFS.</param>
/// <param name="Takes">How many different ones the game may choose from.</param>
/// <param name="Echo">How much of the room is heard.</param>
/// <param name="Loop">Seconds after which it starts again, or 0.</param>
public sealed record SoundRecipe(
    string Name, string Folder, string Place, double Loudness, int Takes, double Echo, double Loop, IReadOnlyList<SoundLayer> Layers)
{
    /// <summary>Everything that decides how it sounds, for telling whether it must be made again.</summary>
    public string Text { get; init; } = "";

    public string FileOf(int take) => $"{Folder}/{Name}{(take == 0 ? "" : $".take{take + 1}")}.ogg";
}

/// <param name="Kind">What sounds: a material, an instrument, air.</param>
/// <param name="Pitches">Sounded together, or one after another where the layer says "every".</param>
public sealed record SoundLayer(string Kind, IReadOnlyList<LayerPitch> Pitches, IReadOnlyDictionary<string, double> Options)
{
    public double Option(string name, double otherwise) => Options.GetValueOrDefault(name, otherwise);
}

/// <summary>A glide from one end to the other, or a range to draw from. Those in tune are kept, others differ in each take.</summary>
public readonly record struct LayerPitch(double FromHertz, double ToHertz, bool Drawn, bool InTune);
