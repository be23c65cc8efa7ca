using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A character in front of a page's picture. Hops in from the side, and fades out when it is no longer on the page.</summary>
public sealed class StoryActor : Component
{
    private const float Haste = 9;
    private const float Beside = 170;
    private const float HopHeight = 34;

    public Node m_Body;
    public Picture m_Figure;
    public Picture m_Shadow;

    private float _place;
    private float _size = 1;
    private float _shade;
    private float _opacity = 1;
    private float _shadowOpacity;
    private bool _talks;

    public enum eManner
    {
        /// <summary>Nobody on the page speaks.</summary>
        IsThere,
        Listens,
        Speaks,
    }

    /// <param name="place">Pixels from the page's centre.</param>
    public void Enter(Sprite figure, bool isOpposing, float place)
    {
        (m_Figure.Sprite, m_Figure.IsOpposing) = (figure, isOpposing);
        m_Figure.Node.LocalPosition = new Vector3(0, -EmptyBelow(figure) * m_Figure.Node.Size.Y, 0);
        _shadowOpacity = m_Shadow.Tint.A;
        Node.LocalPosition = new Vector3(place + (place < 0 ? -Beside : Beside), 0, 0);
        Node.LocalScale = Vector3.One;
        Fade(0);
    }

    public void Stand(float place, float size, eManner manner)
    {
        const float forward = 1.06f;
        const float back = 0.92f;
        const float shade = 0.38f;
        m_Figure.FlipX = place < 0;
        (_place, _talks) = (place, false);
        (_size, _shade) = manner switch
        {
            eManner.Speaks => (size * forward, 0),
            eManner.Listens => (size * back, shade),
            _ => (size, 0f),
        };
    }

    /// <summary>Animates the speaker while the text is written.</summary>
    public void Talk(bool talks) => _talks = talks;

    public void Leave() => (_opacity, _talks) = (0, false);

    protected override void OnStep()
    {
        var part = Math.Min(AppManager.DeltaTime * Haste, 1);
        var opacity = float.Lerp(m_Figure.Tint.A, _opacity, part);
        if (_opacity == 0 && opacity < 0.01f)
        {
            Node.Destroy();
            return;
        }

        Fade(opacity);
        var way = _place - Node.LocalPosition.X;
        Node.LocalPosition += new Vector3(way * part, 0, 0);
        Node.LocalScale = Vector3.Lerp(Node.LocalScale, new Vector3(_size, _size, 1), part);
        m_Figure.Flash = Style.TextOutline.WithAlpha(float.Lerp(m_Figure.Flash.A, _shade, part));

        const float swing = 0.018f;
        const float speed = 13;
        var stretch = _talks ? (float)Math.Sin(Time.Now * speed) * swing : 0;
        m_Body.LocalScale = new Vector3(1 - stretch, 1 + stretch, 1);
        m_Body.LocalPosition = new Vector3(0, MathF.Abs(MathF.Sin(way / Beside * MathF.PI)) * HopHeight, 0);
    }

    private void Fade(float opacity)
    {
        m_Figure.Tint = m_Figure.Tint.WithAlpha(opacity);
        m_Shadow.Tint = m_Shadow.Tint.WithAlpha(opacity * _shadowOpacity);
    }

    /// <summary>The empty fraction of a picture below the figure's feet: wide figures don't reach the lower edge.</summary>
    private static float EmptyBelow(Sprite figure)
    {
        var texture = figure.Texture;
        return 1 - (texture.Pixels.AsSpan().LastIndexOfAnyExcept((byte)0) / (texture.Width * 4f * texture.Height));
    }
}
