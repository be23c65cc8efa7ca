using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The quill that writes a page. Its tip follows the last letter; when the text is complete, it dips and waits.</summary>
public sealed class StoryQuill : Component
{
    private const float Scratches = 0.24f;

    public TextFX m_Text;

    private double _scratched;

    protected override void OnStep()
    {
        var letter = m_Text.LastWritten;
        var picture = Get<Picture>();
        picture.Tint = picture.Tint.WithAlpha(letter is null ? 0 : m_Text.alpha);
        if (letter is null)
        {
            return;
        }

        var isWriting = m_Text.IsPlaying();
        var (swing, speed) = isWriting ? (5, 26) : (6, 3.5f);
        var tip = letter.ofs + new Vector2(letter.fontSize, (float)Math.Sin(Time.Now * speed) * swing);
        var place = new Vector3(tip, 0) + m_Text.Node.LocalPosition;
        const float partOfWay = 0.35f;
        Node.LocalPosition = Vector3.Lerp(Node.LocalPosition, place, partOfWay);

        // Near the paper's edge it is upright, or its feather would leave the screen.
        const float leansUntil = 240;
        const float upright = 345;
        const float lean = 42;
        Node.LocalAngle = -lean * Math.Clamp((Node.LocalPosition.X - leansUntil) / (upright - leansUntil), 0, 1);
        if (isWriting && Time.Since(_scratched) > Scratches)
        {
            _scratched = Time.Now;
            Get<SoundPlayer>().Play(overlapping: true);
        }
    }
}
