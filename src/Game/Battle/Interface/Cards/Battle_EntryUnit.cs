using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows a played card's figure on its way from the hand to the field: it takes off, flies there and shrinks.</summary>
public sealed class Battle_EntryUnit : Component
{
    private const float EndScale = 0.2f;
    private const float FadedBy = 0.7f;

    public Picture m_SprChara;
    public SoundClip m_TakeOffSound;
    public SoundClip m_FlightSound;
    public SoundClip m_LandingSound;

    /// <summary>The units of the card.</summary>
    public int[] UnitIDs = [];

    private Battle_PlayerDeck _deck;
    private Sprite[] _sprites;
    private Vector3 _pos;
    private Vector3 _targetPos;
    private float _timer;
    private bool _isFlying;

    /// <summary>Both positions are in interface coordinates.</summary>
    public void Setup(Battle_PlayerDeck deck, Vector3 start, Vector2 target, Sprite[] frames)
    {
        _deck = deck;
        _sprites = frames;
        _pos = Node.Position = start;
        _targetPos = new Vector3(target, start.Z);
        m_SprChara.Sprite = frames[0];
        m_SprChara.IsOpposing = !deck.m_IsNear;
        _deck.PlaySE_Once(m_TakeOffSound);
    }

    protected override void OnStep()
    {
        // Its units wait with the battle.
        _timer += Time.Delta * Scene_Battle.Instance.m_Node_Field.Pace;
        var takeOff = Battle.AppGlobalParam.m_BattleEntry_RotateTime;
        if (_timer < takeOff)
        {
            m_SprChara.Sprite = _sprites[(int)(_timer / takeOff * _sprites.Length)];
            return;
        }

        if (!_isFlying)
        {
            _isFlying = true;
            m_SprChara.Sprite = _sprites[^1];
            _deck.PlaySE_Once(m_FlightSound);
        }

        var way = (_timer - takeOff) / Battle.AppGlobalParam.m_BattleEntry_MovingTime;
        if (way >= 1)
        {
            _deck.PlaySE_Once(m_LandingSound);
            Node.Destroy();
            return;
        }

        var late = Util.easeInQuint(way, 0, 1, 1);
        Node.Position = Vector3.Lerp(_pos, _targetPos, way);
        var scale = float.Lerp(1, EndScale, late);
        m_SprChara.Node.LocalScale = new Vector3(scale, scale, 1);
        m_SprChara.Tint = Rgba.White.WithAlpha(1 - FadedBy * late);
    }
}
