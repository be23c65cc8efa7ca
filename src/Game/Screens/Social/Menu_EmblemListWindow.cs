using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The player's emblems, the rarest first; one of them is worn.</summary>
public sealed class Menu_EmblemListWindow : Menu_PopupWindowBase
{
    private const int InRow = 5;
    private const float Step = 104;
    private const float RowHeight = 104;
    private const float EmblemScale = 62;

    private static readonly EMBLEM_TYPE[] Order =
        [EMBLEM_TYPE.EXTRA, EMBLEM_TYPE.RARE_4, EMBLEM_TYPE.RARE_3, EMBLEM_TYPE.RARE_2, EMBLEM_TYPE.RARE_1];

    public Node m_ListNode;

    /// <summary>The frame around the chosen emblem.</summary>
    public Node m_Waku;

    private int m_Select;

    public void ClickOk()
    {
        if (AppManager.UserData.SendEmblem(m_Select))
        {
            Scene_MenuCube.Instance.UpdateUserInfo();
        }

        AnimClose(eResSE.SE_OK);
    }

    protected override void OnStart()
    {
        m_Select = AppManager.UserData.m_T_USER_PROFILE.m_Emblem;
        foreach (var type in Order)
        {
            var emblems = M_EMBLEM_LIST.Instance.FindUserList(type);
            if (emblems.Count > 0)
            {
                AddHeading(type);
            }

            foreach (var row in emblems.Chunk(InRow))
            {
                AddRow(row);
            }
        }
    }

    private void AddHeading(EMBLEM_TYPE type)
    {
        var heading = AppManager.Resource.Scene_Prefab("Menu_EmblemIndex");
        Util.SetParentAndLayer(heading, m_ListNode);
        heading.GetBelow<Label>().Text = M_MESSAGE_MULTI_DICT.GetText($"mesEmblem_Type_{type:D}");
    }

    private void AddRow(M_EMBLEM[] emblems)
    {
        var row = new Node("Row", m_ListNode) { Size = new(InRow * Step, RowHeight), Layer = m_ListNode.Layer };
        for (var i = 0; i < emblems.Length; i++)
        {
            var (id, node) = (emblems[i].m_EmblemID, AppManager.Resource.Scene_Prefab(nameof(Menu_EmblemContent)));
            Util.SetParentAndLayer(node, row);
            node.LocalPosition = new((i - ((InRow - 1) / 2f)) * Step, 0, 0);
            node.LocalScale = new(EmblemScale, EmblemScale, 1);
            node.Get<Menu_EmblemContent>().Setup(id);
            node.GetOrAdd<Taps>().On(PointerEventKind.Click, _ => Choose(id, node));
            if (id == m_Select)
            {
                Frame(node);
            }
        }
    }

    private void Choose(int id, Node node)
    {
        AppManager.Audio.PlaySE(eResSE.SE_CLICK);
        m_Select = id;
        Frame(node);
    }

    private void Frame(Node node)
    {
        m_Waku.SetParent(node);
        m_Waku.LocalPosition = default;
        m_Waku.ChildIndex = 0;
    }
}
