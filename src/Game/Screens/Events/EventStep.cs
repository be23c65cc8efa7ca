using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A step on the path up the mountain, with a capsule as its reward.</summary>
public sealed class EventStep : Component
{
    /// <summary>Marks the player's next step.</summary>
    public Node m_Light;

    /// <summary>Position of the bubble that shows the step's rewards.</summary>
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
