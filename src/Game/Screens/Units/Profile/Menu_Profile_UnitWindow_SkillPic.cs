using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows a unit's tap skill in single pictures for as long as there is no film of it.</summary>
public sealed class Menu_Profile_UnitWindow_SkillPic : Component
{
    private const float HoldTime = 0.8f;

    /// <summary>For the first and the last picture.</summary>
    private const float LongHoldTime = 1;

    public Picture m_Image;
    public Label m_NoText;

    private Sprite[] _frames = [];
    private int _shown;
    private float _time;

    public void Setup(int unitId)
    {
        _frames = AppManager.Resource.LoadUnitSkillAnim(unitId);
        Show(0);
    }

    /// <summary>Shows the first picture of the film in their place.</summary>
    public void SetFilm(Sprite first)
    {
        _frames = [first];
        Show(0);
    }

    protected override void OnStep()
    {
        _time += Time.Delta;
        if (_frames.Length > 1 && _time >= (_shown == 0 || _shown == _frames.Length - 1 ? LongHoldTime : HoldTime))
        {
            Show((_shown + 1) % _frames.Length);
        }
    }

    private void Show(int frame)
    {
        (_shown, _time) = (frame, 0);
        m_Image.Sprite = _frames[frame];
        m_NoText.Text = _frames.Length > 1 ? (frame + 1).ToString(CultureInfo.InvariantCulture) : "";
    }
}
