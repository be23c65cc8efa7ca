using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The balloon that explains what was tapped. There is only one in the game; the next touch anywhere closes it.</summary>
public sealed class HelpWindow : Component
{
    /// <summary>How much larger than its text the balloon is, in reference pixels.</summary>
    private const float Rim = 50;

    private const float WidestText = 660;

    /// <summary>Half the reference screen: balloons stay within it, and open above nodes in its lowest part.</summary>
    private static readonly Vector2 GuiScreenSize = new(384, 680);

    public Label m_Text;

    /// <summary>Opens next to a node.</summary>
    /// <param name="title">A label, see <see cref="HelpLabel"/>.</param>
    /// <param name="offsetY">Distance in units.</param>
    public void OpenWindow(Node target, string title, string body, float offsetY)
    {
        AppManager.Audio.PlaySE(eResSE.SE_WIN_OPEN);
        Node.Active = true;
        var (head, text) = (HelpLabel.Title(title), HelpLabel.Info(body));
        m_Text.Text = (head.Length == 0 ? "" : $"<color=#eba102>{head}</color>{(text.Length == 0 ? "" : "\n")}") + text;
        FitText();
        Node.Size = m_Text.Node.Size + new Vector2(Rim);
        Node.Position = PlaceBeside(target, Node.Size / ReferenceScreen.PixelsPerUnit, offsetY);
    }

    public void CloseWindow() => Node.Active = false;

    protected override void OnStep()
    {
        if (AppManager.Input.IsStart)
        {
            CloseWindow();
        }
    }

    /// <summary>As wide as the longest line, but no wider than the screen.</summary>
    private void FitText()
    {
        m_Text.Wraps = false;
        m_Text.TakeTextSize();
        if (m_Text.Node.Size.X > WidestText)
        {
            m_Text.Wraps = true;
            m_Text.Node.Size = new Vector2(WidestText, 0);
            m_Text.Node.Size = new Vector2(WidestText, m_Text.PreferredHeight);
        }
    }

    private static Vector3 PlaceBeside(Node target, Vector2 size, float offsetY)
    {
        var place = target.Position;
        for (var above = target; above.Parent is not null; above = above.Parent)
        {
            if (above.Find<Camera>() is not null)
            {
                place -= above.Position;
                break;
            }
        }

        var limit = GuiScreenSize / ReferenceScreen.PixelsPerUnit;
        var reach = target.Size * target.Pivot * new Vector2(target.WorldScale.X, target.WorldScale.Y);
        var x = Math.Min(place.X + (size.X / 2) - reach.X, limit.X - (size.X / 2));
        var y = place.Y + offsetY;
        var distance = (size.Y / 2) + reach.Y;
        var edge = limit.Y - (size.Y / 2);
        return new Vector3(x, y > -0.25f * limit.Y ? Math.Max(y - distance, -edge) : Math.Min(y + distance, edge), 0);
    }
}
