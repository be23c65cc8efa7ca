using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A bend on the way up, with a capsule for whoever gets there.</summary>
public sealed class EventStep : Component
{
    /// <summary>Shines where the player is headed.</summary>
    public Node m_Light;

    /// <summary>Where there is room to tell what it holds.</summary>
    public Node m_BubblePlace;

    public Picture m_Capsule;
    public Picture m_Opened;
    public Node m_Received;

    public void Setup(bool isReceived, bool isNext)
    {
        m_Light.Active = isNext;
        m_Capsule.Sprite = AppManager.Resource.LoadItemIcon(ITEM_ID.EVENT_CAPSULE, 0);
        m_Capsule.Node.Active = !isReceived;
        m_Opened.Sprite = AppManager.Resource.LoadItemIcon(ITEM_ID.EVENT_CAPSULE, 1);
        m_Received.Active = isReceived;
    }
}
