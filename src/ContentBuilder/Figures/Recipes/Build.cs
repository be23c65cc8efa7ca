namespace Quillmoor.ContentBuilder;

/// <summary>The proportions of a body. A person is 1.65 high, just under two heads.</summary>
public sealed record Build
{
    /// <summary>Height of the body's origin above the ground.</summary>
    public float Hip { get; init; } = .36f;

    /// <summary>Half the distance between the shoulders, and their height above the hip.</summary>
    public float Shoulder { get; init; } = .25f;

    public float ShoulderHeight { get; init; } = .36f;

    /// <summary>Length of each of the two bones of an arm.</summary>
    public float Arm { get; init; } = .26f;

    public float ArmThickness { get; init; } = .088f;

    public float LegThickness { get; init; } = .115f;

    public float Hand { get; init; } = .125f;

    public float Foot { get; init; } = 1;

    public float Head { get; init; } = .47f;

    /// <summary>Position of the head, above and in front of the hip.</summary>
    public float Neck { get; init; } = .46f;

    public float NeckForward { get; init; } = .02f;

    /// <summary>How far the face tilts up towards a camera that looks down.</summary>
    public float LookUp { get; init; } = .30f;

    public static Build Read(RecipeLine line)
    {
        var usual = new Build();
        var build = new Build
        {
            Hip = line.Number("hip", usual.Hip),
            Shoulder = line.Number("shoulder", usual.Shoulder),
            ShoulderHeight = line.Number("shoulder-height", usual.ShoulderHeight),
            Arm = line.Number("arm", usual.Arm),
            ArmThickness = line.Number("arm-thickness", usual.ArmThickness),
            LegThickness = line.Number("leg-thickness", usual.LegThickness),
            Hand = line.Number("hand", usual.Hand),
            Foot = line.Number("foot", usual.Foot),
            Head = line.Number("head", usual.Head),
            Neck = line.Number("neck", usual.Neck),
            NeckForward = line.Number("neck-forward", usual.NeckForward),
            LookUp = line.Number("look-up", usual.LookUp),
        };
        line.CheckAllRead();
        return build;
    }
}
