using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>What a product contains, followed by what its pack brings.</summary>
public sealed class Menu_ShopGoods : Component
{
    public ShortList m_Goods;
    public Node m_Arrow;
    public ShortList m_Content;

    public void Setup(IReadOnlyList<(eApplyType Type, int ID, int Num)> goods, IReadOnlyList<(eApplyType Type, int ID, int Num)> content)
    {
        Fill(m_Goods, goods);
        m_Arrow.Active = goods.Count > 0 && content.Count > 0;
        Fill(m_Content, content);
    }

    private static void Fill(ShortList list, IReadOnlyList<(eApplyType Type, int ID, int Num)> goods)
    {
        list.Node.Active = goods.Count > 0;
        list.Fill(goods, (Small_Prize prize, (eApplyType Type, int ID, int Num) good) => prize.Setup(good.Type, good.ID, good.Num));
    }
}
