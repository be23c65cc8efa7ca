using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows a unit walking on the spot, as it does on the field. Items only show their icon.</summary>
public sealed class WalkingUnit : Component
{
    private const float Hundredth = 0.01f;

    /// <summary>First frame of the row facing the player; sheets have a row of eight frames for each direction.</summary>
    private const int RowToUs = 8;

    public Picture m_Image;

    /// <summary>Height of the picture's centre, in pixels.</summary>
    public float m_Height;

    private M_UNIT_ANIM? _unitAnim;
    private Sprite[] _spritesWalk = [];
    private float _animTimer;

    public void Setup(M_UNIT_PARAM unit)
    {
        _unitAnim = unit.m_Feature == FeatureType.ITEM ? null : M_UNIT_ANIM_DICT.Instance.Find(unit.m_UnitID);
        _spritesWalk = _unitAnim is null
            ? [AppManager.Resource.LoadUnitIcon(unit.m_UnitID)]
            : AppManager.Resource.LoadUnitAnims(unit.m_UnitID, "anim_walk");
        OnStep();
    }

    /// <summary>The index of the frame shown at a time, for a loop of frames with individual lengths in hundredths of a second.</summary>
    public static int FrameAt(float seconds, IReadOnlyList<int> lengths)
    {
        var round = lengths.Sum() * Hundredth;
        if (round <= 0)
        {
            return 0;
        }

        var left = seconds % round;
        for (var i = 0; i < lengths.Count; i++)
        {
            left -= lengths[i] * Hundredth;
            if (left <= 0)
            {
                return i;
            }
        }

        return lengths.Count - 1;
    }

    protected override void OnStep()
    {
        var (frame, lift) = (0, 0f);
        if (_spritesWalk.Length > 1 && _unitAnim is not null)
        {
            _animTimer += Time.Delta * _unitAnim.m_AnimSpeed_Move;
            var step = FrameAt(_animTimer, _unitAnim.m_Walk);
            frame = (step + RowToUs) % _spritesWalk.Length;
            lift = LiftAt(_unitAnim, step);
        }

        m_Image.Sprite = _spritesWalk.ElementAtOrDefault(frame);
        m_Image.Node.LocalPosition = m_Image.Node.LocalPosition with { Y = m_Height + lift };
    }

    /// <summary>Floating units bob once per loop; the others move up and down with their steps.</summary>
    private float LiftAt(M_UNIT_ANIM unit, int step)
    {
        if (unit.m_FloatingHeight <= 0)
        {
            return unit.m_WalkOffset.Length > 0 ? unit.m_WalkOffset[step % unit.m_WalkOffset.Length] : 0;
        }

        var round = Math.Max(unit.m_Walk.Sum() * Hundredth, Hundredth);
        return MathF.Sin(_animTimer * MathF.Tau / round) * unit.m_FloatingRange * ReferenceScreen.PixelsPerUnit;
    }
}
