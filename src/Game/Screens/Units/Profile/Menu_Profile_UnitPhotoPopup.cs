using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows a unit walking or fighting. Items only have the first animation.</summary>
public sealed class Menu_Profile_UnitPhotoPopup : Menu_PopupWindowBase
{
    private const float FramesPerSecond = 8;

    public Picture m_Photo;

    /// <summary>Indexed by animation.</summary>
    public Node[] m_BtnAnim = [];

    /// <summary>Marker that slides to the selected button.</summary>
    public Node m_BtnWaku;

    private Sprite[][] _anim = [];
    private int _animNo;
    private float _animTime;

    public void Setup(M_UNIT_PARAM unit, int animation)
    {
        var isItem = unit.m_Feature == FeatureType.ITEM;
        _anim = [.. Enumerable.Range(0, isItem ? 1 : 2).Select(i => AppManager.Resource.LoadUnitPhotoAnim(unit.m_UnitID, i))];
        m_BtnAnim[1].Active = !isItem;
        m_BtnWaku.LocalPosition = m_BtnAnim[0].LocalPosition;
        ChangeAnim(animation);
    }

    public void ClickChangeAnim(int animation) => ChangeAnim(animation);

    /// <summary>The index of the frame shown at a time.</summary>
    public static int FrameAt(float seconds, int frames) => (int)(seconds * FramesPerSecond) % frames;

    protected override void OnStep()
    {
        const float partOfWay = 0.2f;
        const float frame = 1 / 60f;
        _animTime += Time.Delta;
        m_Photo.Sprite = _anim[_animNo][FrameAt(_animTime, _anim[_animNo].Length)];
        var part = MathF.Pow(partOfWay, frame / Math.Max(Time.Delta, 1e-3f));
        m_BtnWaku.LocalPosition = Vector3.Lerp(m_BtnWaku.LocalPosition, m_BtnAnim[_animNo].LocalPosition, part);
    }

    private void ChangeAnim(int animation)
    {
        (_animNo, _animTime) = (animation, 0);
        m_Photo.Sprite = _anim[animation][0];
        for (var i = 0; i < m_BtnAnim.Length; i++)
        {
            m_BtnAnim[i].Get<Picture>().TakesTaps = i != animation;
        }
    }
}
