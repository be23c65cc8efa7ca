using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// A small text at the node, for developers: always upright and of the same size, however the node is rotated and scaled.
/// </summary>
public sealed class Label_Script : Component
{
    private Label _label;

    public void SetString(string text)
    {
        if (!_label.IsAlive())
        {
            _label = new Node("Label_Script", Node) { Size = new Vector2(100, 20) }.Add<Label>();
            _label.FontSize = 14;
            _label.Outline = 2;
            Straighten();
        }

        _label.Text = text;
    }

    protected override void OnLateStep()
    {
        if (_label.IsAlive())
        {
            Straighten();
        }
    }

    private void Straighten()
    {
        _label.Node.WorldScale = new Vector3(1 / ReferenceScreen.PixelsPerUnit);
        _label.Node.WorldAngle = 0;
    }
}
