using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// A speech balloon of a unit. It stays near the speaker's head and inside the screen, with its tail pointing at the speaker.
/// </summary>
public sealed class BattleFukidashi : Component
{
    private const float Rim = 12;

    /// <summary>How far the tail overlaps the balloon.</summary>
    private const float TailCovers = 13;

    private const float NextFromSide = 26;
    private const float NextFromFoot = 22;

    /// <summary>Seconds before a tap counts, so that players who are busy tapping don't close a line unread.</summary>
    private const float TapsFrom = 0.4f;

    /// <summary>Reference pixels by which the finger slips in a hasty tap.</summary>
    private const float MostSlip = 50;

    public Label m_Text;
    public Node m_Fukidashi;
    public Node m_Toge;

    /// <summary>Prompts for a tap, as the battle is paused until then.</summary>
    public Node m_Next;

    /// <summary>Takes all taps during a speech, so that turning its page doesn't also press what lies below.</summary>
    public Node m_Page;

    /// <summary>Padding around the text.</summary>
    public Vector2 m_Adjusted = new(100, 50);

    private Battle_StageUnit? _unit;
    private eTogeDir _tail;
    private double _opened;
    private bool _isMeant;
    private Vector2 _pressed;

    public enum eTogeDir
    {
        /// <summary>The balloon is below the speaker.</summary>
        Top = 0,

        /// <summary>The balloon is above the speaker.</summary>
        Bottom = 1,
    }

    /// <summary>Whether the player has tapped since the balloon opened.</summary>
    public bool IsClick { get; private set; }

    public void Open(Battle_StageUnit? speaker, string text, eTogeDir tail)
    {
        (_unit, _tail, IsClick, _opened) = (speaker, tail, false, Time.Real);
        AppManager.Audio.PlaySE(eResSE.SE_WIN_OPEN);
        Node.Active = true;
        m_Text.Text = text;
        m_Text.TakeTextSize();
        m_Fukidashi.Size = m_Text.Node.Size + m_Adjusted;
        WindowAdjust();
    }

    public void Close()
    {
        Node.Active = false;
        _unit = null;
    }

    protected override void OnStart()
    {
        var taps = m_Page.GetOrAdd<Taps>();
        taps.On(PointerEventKind.Down, what => (_isMeant, _pressed) = (Time.Real - _opened > TapsFrom, what.Screen));
        taps.On(PointerEventKind.Click, _ => IsClick |= _isMeant);

        // The page takes drags that were meant for a card, as they would be clicks otherwise.
        taps.On(PointerEventKind.Drag, static _ => { });
        taps.On(PointerEventKind.EndDrag, what => IsClick |= _isMeant && Vector2.Distance(what.Screen, _pressed) < MostSlip);
    }

    protected override void OnStep() => WindowAdjust();

    private void WindowAdjust()
    {
        if (_unit is null)
        {
            return;
        }

        var isAbove = _tail == eTogeDir.Bottom;
        var place = Scene_Battle.Instance.ToInterface(isAbove ? _unit.GetPosHead() : new Spot(_unit.m_Pos, 0));
        Node.LocalPosition = new Vector3(place, 0);

        var up = isAbove ? 1 : -1;
        m_Toge.LocalPosition = new Vector3(0, up * m_Toge.Size.Y / 2, 0);
        m_Toge.LocalAngle = isAbove ? 0 : 180;

        var room = (ReferenceScreen.Width - m_Fukidashi.Size.X) / 2 - Rim;
        var x = place.X * ReferenceScreen.PixelsPerUnit;
        // Of a balloon that is wider than the screen, the beginning shows.
        var body = new Vector3(MathF.Max(MathF.Min(x, room), -room) - x, up * (m_Toge.Size.Y - TailCovers + (m_Fukidashi.Size.Y / 2)), 0);
        m_Fukidashi.LocalPosition = body;
        m_Text.Node.LocalPosition = body;
        m_Next.LocalPosition = body + new Vector3((m_Fukidashi.Size.X / 2) - NextFromSide, NextFromFoot - (m_Fukidashi.Size.Y / 2), 0);
    }
}
