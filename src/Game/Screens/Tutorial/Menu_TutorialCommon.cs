using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// The layer that lessons and hints put over the home: a dark overlay, a guide who speaks, and a mask that allows taps in only one place.
/// While it is active, the home's windows open below the overlay.
/// </summary>
public sealed class Menu_TutorialCommon : Component
{
    /// <summary>The overlay's number for a rectangular hole.</summary>
    private const int BoxShape = 3;

    /// <summary>
    /// Space around the content of a hole: a fixed part, and a fraction of its size, because large holes have softer corners.
    /// </summary>
    private const float Air = 0.2f;
    private const float Softness = 0.08f;

    /// <summary>The parent of the home's windows while this layer is active.</summary>
    public Node m_PopNode;

    public TutorialMask2D m_BlackMask;

    /// <summary>Block taps to the left, to the right, below and above.</summary>
    public Node[] m_EventMask = [];

    private readonly Queue<string> _messageLabels = [];
    private eMess _messageState;

    private enum eMess
    {
        NONE = 0,
        LOOP = 2,
        OUT = 3,
    }

    /// <summary>There from the layer's start to its end.</summary>
    public Event_Battle_Guide m_EventGuide { get; private set; }

    public void Setup()
    {
        Scene_MenuCube.Instance.SetPopupNode(m_PopNode);
        SetEventMask_All();
    }

    /// <param name="skip">Null when there is nothing to skip.</param>
    public void StartCommon(Action? skip)
    {
        SetEventMask_All();
        SetBlackMask(true);

        // Above the home and all its windows, but below messages, unless this layer is among them.
        var messages = AppManager.GetPopupNode;
        var isAmongMessages = Node.IsWithin(messages);
        m_EventGuide = Util.Create<Event_Battle_Guide>(isAmongMessages ? messages : messages.Parent!);
        if (!isAmongMessages)
        {
            m_EventGuide.Node.ChildIndex = 0;
        }

        m_EventGuide.SetClickSkipFunc(skip);
    }

    public void EndCommon()
    {
        if (m_EventGuide.IsAlive())
        {
            m_EventGuide.Node.Destroy();
        }
    }

    /// <summary>Removes the whole layer.</summary>
    public void Leave()
    {
        EndCommon();
        m_BlackMask.Leave();
        Node.Destroy();
    }

    /// <summary>Blocks all taps.</summary>
    public void SetEventMask_All() => SetEventMask_Rect(default, Vector2.Zero);

    /// <summary>Only allows taps inside a rectangle.</summary>
    public void SetEventMask_Rect(Vector2 place, Vector2 size)
    {
        const float far = 40;
        var (min, max) = (place - (size / 2), place + (size / 2));
        Cover(0, new Vector2(-far, -far), new Vector2(min.X, far));
        Cover(1, new Vector2(max.X, -far), new Vector2(far, far));
        Cover(2, new Vector2(min.X, -far), new Vector2(max.X, min.Y));
        Cover(3, new Vector2(min.X, max.Y), new Vector2(max.X, far));
    }

    /// <summary>Darkens the whole screen, or removes the overlay with its hole.</summary>
    public void SetBlackMask(bool enable)
    {
        m_BlackMask.Show(enable);
        if (enable)
        {
            m_BlackMask.SetHole(0, -1, default, Vector2.Zero);
        }
    }

    /// <summary>Leaves a hole in the overlay for the subject of a message.</summary>
    public void SetBlackMask_Layer(ShownPlace shown)
    {
        var size = (shown.Size * (1 + Softness)) + new Vector2(Air);
        m_BlackMask.SetHole(0, BoxShape, shown.Place, size.X, size.Y);
        m_EventGuide.MakeRoom(shown.Place.Y + (shown.Size.Y / 2));
    }

    /// <param name="keys">Keys of the messages to show one after another, separated by commas.</param>
    public void PlayMessage(string keys)
    {
        foreach (var key in keys.Split(','))
        {
            _messageLabels.Enqueue(key);
        }

        _messageState = eMess.LOOP;
        m_EventGuide.PlayHisoWindow(_messageLabels.Dequeue());
    }

    /// <summary>Call every frame; returns true while the guide is speaking.</summary>
    public bool IsDispMessage()
    {
        if (_messageState == eMess.LOOP && m_EventGuide.IsHISO_MESSAGE_Click)
        {
            if (_messageLabels.TryDequeue(out var next))
            {
                m_EventGuide.MessageChange(next, 0);
            }
            else
            {
                m_EventGuide.Close();
                AppManager.Audio.PlaySE(eResSE.SE_WIN_CLOSE);
                _messageState = eMess.OUT;
            }
        }
        else if (_messageState == eMess.OUT && m_EventGuide.IsEnd)
        {
            _messageState = eMess.NONE;
        }

        return _messageState != eMess.NONE;
    }

    protected override void OnDestroy() => EndCommon();

    private void Cover(int side, Vector2 min, Vector2 max)
    {
        m_EventMask[side].Position = new Vector3((min + max) / 2, 0);
        m_EventMask[side].Size = max - min;
    }
}
