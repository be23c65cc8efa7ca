using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// The mask of a lesson: it darkens the screen except for up to four holes. A rim marks a hole where the player should do something.
/// </summary>
public sealed class TutorialMask2D : Component
{
    /// <summary>Units covered by the picture of every shape; some shapes have an offset in it.</summary>
    public const float Covered = 20.48f;

    private const float FadeTime = 0.2f;

    public HoleMask m_Veil;

    /// <summary>One per hole.</summary>
    public Picture[] m_Rims = [];

    /// <summary>By the numbers that lessons use.</summary>
    public MaskShape[] m_Shapes = [];

    private float _darkest;

    /// <summary>The opacity to which it is fading.</summary>
    private float? _end;
    private bool _isLeaving;

    /// <summary>Opacity of the mask, from 0 to 1.</summary>
    public float _Alpha
    {
        get;
        set
        {
            field = value;
            m_Veil.Tint = m_Veil.Tint.WithAlpha(_darkest * value);
            foreach (var rim in m_Rims)
            {
                rim.Tint = rim.Tint.WithAlpha(value);
            }
        }
    }

    /// <summary>Fades in or out.</summary>
    public void Show(bool shown)
    {
        _end = shown ? 1 : 0;
        Node.Active |= shown;
    }

    /// <summary>Fades out, although the lesson's node is about to go.</summary>
    public void Leave()
    {
        Util.SetParentAndLayer(Node, Node.Parent!.Parent!);
        _isLeaving = true;
        Show(false);
    }

    /// <param name="shape">A number without a shape closes the hole, and so does a scale of 0.</param>
    /// <param name="place">In interface coordinates.</param>
    public void SetHole(int hole, int shape, Vector2 place, Vector2 scale)
    {
        var look = shape >= 0 && shape < m_Shapes.Length ? m_Shapes[shape] : null;
        var cut = m_Veil.Holes[hole];
        cut.Shape = look?.Hole;
        cut.Place = place;
        cut.Scale = look is null ? Vector2.Zero : scale * Covered / (look.Hole.FullSize / look.Hole.PixelsPerUnit);
        var rim = m_Rims[hole];
        rim.Enabled = look?.Rim is not null && scale.X * scale.Y != 0;
        if (look is not null && rim.Enabled)
        {
            rim.Sprite = look.Rim;
            rim.Node.Position = new Vector3(place, 0);
            rim.Node.Size = look.Size * scale * ReferenceScreen.PixelsPerUnit;
        }
    }

    /// <summary>Opens a hole over something of the given size.</summary>
    public void SetHole(int hole, int shape, Vector2 place, float width, float height) =>
        SetHole(hole, shape, place, new Vector2(width, height) / m_Shapes[shape].Size);

    protected override void OnStep()
    {
        if (_end is not { } end)
        {
            return;
        }

        _Alpha = end > _Alpha ? MathF.Min(_Alpha + (Time.Delta / FadeTime), end) : MathF.Max(_Alpha - (Time.Delta / FadeTime), end);
        if (_Alpha != end)
        {
            return;
        }

        _end = null;
        Node.Active = end > 0;
        if (_isLeaving)
        {
            Node.Destroy();
        }
    }

    protected override void OnCreate()
    {
        _darkest = m_Veil.Tint.A;
        _Alpha = 0;
        for (var i = 0; i < m_Rims.Length; i++)
        {
            SetHole(i, -1, default, Vector2.Zero);
        }
    }
}
