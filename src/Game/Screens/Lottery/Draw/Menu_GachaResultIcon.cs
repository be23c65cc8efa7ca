using System.Collections;
using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A copy from a capsule. It flies to its unit's position and is added there; the first copy stays and shows the count.</summary>
public sealed class Menu_GachaResultIcon : Component
{
    private const float MoveSeconds = 0.2f;
    private const float TurnSeconds = 0.3f;
    private const float Rest = 0.2f;

    /// <summary>Scale of the common icon, whose size is in units.</summary>
    private const float Pixels = 100;

    /// <summary>A glow behind the unit in the colour of its class.</summary>
    public Picture m_AuraEffect;

    public Rgba[] m_AuraColours = [];

    /// <summary>Sounds for a unit, and for an item received instead.</summary>
    public SoundClip[] m_MoveSE_List = [];

    private Gacha_Result _won;
    private Menu_GachaResultIcon _root;
    private Menu_IconCommon _iconCommon;
    private Vector3 _toPos;
    private float _toScale;

    /// <summary>Players in a hurry, too, should see which unit a capsule's first item replaces.</summary>
    private bool _takesItsTime;

    public DrawnCopies.Copy Copy { get; private set; }

    /// <summary>Whether everything about this copy has been shown.</summary>
    public bool IsEnd { get; private set; }

    /// <summary>Whether it is flying; the next copy of the capsule may then start.</summary>
    public bool IsMove { get; private set; }

    /// <param name="root">The first copy of the same unit; null if this is the first.</param>
    public void Setup(Gacha_Result window, DrawnCopies.Copy copy, Menu_GachaResultIcon? root, (Vector2 Place, float Size) slot)
    {
        _won = window;
        Copy = copy;
        _root = root ?? this;
        (_toPos, _toScale) = (new Vector3(slot.Place, 0), slot.Size);
        _iconCommon = Menu_IconCommon.Create(Node);
        _iconCommon.Node.LocalScale = new Vector3(Pixels, Pixels, 1);
        _iconCommon.Setup_GACHA(root is null, copy.Reward);
        m_AuraEffect.Node.ChildIndex = 0;
        m_AuraEffect.Node.Active = false;
        Node.Active = false;
    }

    /// <param name="before">The previous copy, which is counted first.</param>
    public IEnumerator Play(Menu_GachaResultIcon? before)
    {
        var (from, size) = (Node.LocalPosition, Node.LocalScale.X);
        Node.Active = true;
        AppManager.Audio.PlaySE(m_MoveSE_List[Copy.IsItem ? 1 : 0]);
        if (Copy.IsItem)
        {
            _takesItsTime = Copy.Number == 1 || !before!.Copy.IsItem;
            yield return Ease(TurnSeconds, TurnOver);
            yield return Wait.Seconds(Lasting(Rest));
            _takesItsTime = false;
        }

        IsMove = true;
        yield return Ease(MoveSeconds, done =>
        {
            Node.LocalPosition = Vector3.Lerp(from, _toPos, done);
            var scale = size + ((_toScale - size) * done);
            Node.LocalScale = new Vector3(scale, scale, 1);
        });
        yield return Wait.Until(() => !before.IsAlive() || before.IsEnd);
        if (_root == this)
        {
            // The player's unit may have risen since it was drawn for the first time.
            SetAuraEffect(Copy.IsItem ? Copy.Unit.m_ClassID : _iconCommon.m_UnitInfo!.Data.m_ClassID);
        }

        if (_root._iconCommon.Push_GACHA(_root == this, gacha: true))
        {
            yield return ClassUp();
        }

        IsEnd = true;
        Node.Active = _root == this;
    }

    /// <summary>Shows the unit's new class in its own window, then updates the icon.</summary>
    private IEnumerator ClassUp()
    {
        var icon = _root._iconCommon;
        yield return Wait.Until(icon.IsEnd_GACHA);
        var window = ScreenCalls.ShowClassUp?.Invoke(icon.m_UnitInfo!);
        yield return Wait.Until(() => !window.IsAlive());
        icon.StartClass_GACHA();
        yield return Wait.Until(icon.IsStartClass_GACHA);
        icon.ChangeClass_GACHA(gacha: true);
        _root.SetAuraEffect(icon.m_UnitInfo!.Data.m_ClassID);
        yield return Wait.Until(icon.IsEnd_GACHA);
    }

    private void SetAuraEffect(int unitClass)
    {
        m_AuraEffect.Node.Active = true;
        m_AuraEffect.Tint = m_AuraColours[Menu_GachaCapsule.Tier(new M_UNIT_PARAM { m_ClassID = unitClass })];
    }

    private void TurnOver(float done)
    {
        if (done >= 0.5f)
        {
            _iconCommon.Change_ItemGACHA(bar: false);
        }

        _iconCommon.Node.LocalScale = new Vector3(Pixels * 2 * MathF.Abs(0.5f - done), Pixels, 1);
    }

    private float Lasting(float seconds) => _takesItsTime ? seconds : seconds / _won.Pace;

    private IEnumerator Ease(float seconds, Action<float> show)
    {
        for (var time = 0f; time < Lasting(seconds); time += Time.Delta)
        {
            show(Util.easeInOutCubic(time / Lasting(seconds), 0, 1, 1));
            yield return null;
        }

        show(1);
    }
}
