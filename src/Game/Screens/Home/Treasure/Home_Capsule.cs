using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A slot for a won treasure capsule.</summary>
public sealed class Home_Capsule : Component
{
    /// <summary>Shown while a capsule is there.</summary>
    public Node m_Held;

    public Picture m_Capsule;

    /// <summary>The rank in which it was won.</summary>
    public Picture m_Rank;

    /// <summary>The number of stars that opens it.</summary>
    public Label m_Price;

    public void Setup(M_ITEM? capsule, int rank)
    {
        m_Held.Active = capsule is not null;
        if (capsule is not null)
        {
            m_Capsule.Sprite = AppManager.Resource.LoadItemIcon(capsule.m_ItemID, 0);
            m_Rank.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, rank);
            m_Price.Text = capsule.m_TypeValue.ToString(CultureInfo.InvariantCulture);
        }
    }
}
