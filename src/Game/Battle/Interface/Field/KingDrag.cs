using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The line from the king to the point where the player sends it.</summary>
public sealed class KingDrag : Component
{
    private const float StepLength = 0.5f;

    /// <summary>Speed of the line's signs in world units per second.</summary>
    private const float StepSpeed = 0.8f;

    /// <summary>Signs that move along the line; there are enough for the whole field.</summary>
    public Picture[] m_Player_Line = [];

    /// <summary>Marks the point under the pointer.</summary>
    public Picture m_Target;

    /// <summary>Everything shown during the drag.</summary>
    public FieldGuide m_Guides;

    public Rgba m_Allowed = Rgba.White;
    public Rgba m_Forbidden = new(1, 0, 0);

    private Battle_StageUnit? _playerDragKing;
    private SoundPlay? _lineLoopSound;

    private static Scene_Battle Scene => Scene_Battle.Instance;

    public bool IsDragging => _playerDragKing is not null;

    public void Begin(Battle_StageUnit king)
    {
        if (!Scene.Context.IsBattle)
        {
            return;
        }

        Scene.m_CardDrag.Cancel();
        _playerDragKing = king;
        king.SetColorAnim(ColorAnim.TAP_KING_EXECUTE_ON);
        king.PlayBTSE(eBTSEID.SE_BT_skill_tap_000001);
    }

    /// <summary>Called once it is clear that this isn't only a tap.</summary>
    public void ShowWay()
    {
        if (m_Guides.IsShown)
        {
            return;
        }

        var clip = AppManager.Resource.LoadAudioClip("sound/" + eBTSEID.SE_BT_skill_line_000001);
        _lineLoopSound = new Node("LineSound", Node).Add<SoundPlay>();
        _lineLoopSound.PlayLoop(clip);
        Follow();
        m_Guides.IsShown = true;
    }

    /// <summary>Sends the king to the pointer's position.</summary>
    public void End()
    {
        var king = _playerDragKing;
        Cancel();
        if (king.IsAlive() && Scene.IsHandFree)
        {
            Scene.m_MyPlayer!.KingMove(king, Scene.GetInputToStagePos());
            king.PlayBTSE(eBTSEID.SE_BT_skill_decision_000001);
        }
    }

    /// <summary>Leaves the king where it is.</summary>
    public void Cancel()
    {
        if (_playerDragKing is null)
        {
            return;
        }

        _playerDragKing.SetColorAnim(ColorAnim.TAP_KING_EXECUTE_OFF);
        _playerDragKing = null;
        m_Guides.IsShown = false;
        if (_lineLoopSound.IsAlive())
        {
            _lineLoopSound.Stop();
        }
    }

    protected override void OnStep()
    {
        if (_playerDragKing is null)
        {
            return;
        }

        if (_playerDragKing.IsAlive() && Scene.IsHandFree)
        {
            Follow();
        }
        else
        {
            Cancel();
        }
    }

    private void Follow()
    {
        var finger = Scene.GetInputToStagePos();
        var nearest = Scene.Context.Tuning.m_KingMoveAreaHalf
            ? Scene.Context.OnStageMyFieldLocalPosCalc(Scene.m_MyPlayer!.GetFieldSide(), finger, 0)
            : Scene.Context.OnStageLocalPosCalc(finger, 0);
        var tint = nearest == finger ? m_Allowed : m_Forbidden;
        var end = Scene.ToView(finger);
        m_Target.Node.LocalPosition = new Vector3(end, 0);
        m_Target.Tint = tint;
        DrawLine(Scene.ToView(_playerDragKing!.m_Pos), end, tint);
    }

    private void DrawLine(Vector2 from, Vector2 to, Rgba tint)
    {
        var way = to - from;
        var length = way.Length();
        var angle = MathF.Atan2(-way.X, way.Y) * (180 / MathF.PI);
        for (var i = 0; i < m_Player_Line.Length; i++)
        {
            var distance = i * StepLength + (float)(Time.Now * StepSpeed % StepLength);
            var node = m_Player_Line[i].Node;
            node.Active = distance < length;
            node.LocalPosition = new Vector3(from + way * (distance / MathF.Max(length, StepLength)), 0);
            node.LocalAngle = angle;
            m_Player_Line[i].Tint = tint;
        }
    }
}
