using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The player's emblems, the rarest first; one of them is worn.</summary>
public sealed class Menu_EmblemListWindow : Menu_PopupWindowBase
{
    private const int InRow = 6;
    private const float Step = 88;
    private const float EmblemScale = 56;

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
            SetEmblem(type);
        }
    }

    /// <summary>Adds the emblems of one rarity under their heading.</summary>
    private void SetEmblem(EMBLEM_TYPE type)
    {
        var emblems = M_EMBLEM_LIST.Instance.FindUserList(type);
        if (emblems.Count == 0)
        {
            return;
        }

        var heading = AppManager.Resource.Scene_Prefab("Menu_EmblemIndex");
        Util.SetParentAndLayer(heading, m_ListNode);
        heading.GetBelow<Label>().Text = M_MESSAGE_MULTI_DICT.GetText($"mesEmblem_Type_{type:D}");
        foreach (var row in emblems.Chunk(InRow))
        {
            AddRow(row);
        }
    }

    private void AddRow(M_EMBLEM[] emblems)
    {
        var row = new Node("Row", m_ListNode) { Size = new(InRow * Step, Step), Layer = m_ListNode.Layer };
        for (var i = 0; i < emblems.Length; i++)
        {
            var plate = AppManager.Resource.Scene_Prefab(nameof(Menu_EmblemContent));
            Util.SetParentAndLayer(plate, row);
            plate.LocalPosition = new((i - ((InRow - 1) / 2f)) * Step, 0, 0);
            plate.LocalScale = new(EmblemScale, EmblemScale, 1);
            var emblem = emblems[i].m_EmblemID;
            plate.Get<Menu_EmblemContent>().Setup(emblem);
            plate.Add<PresetAnimButton>();
            plate.GetOrAdd<Taps>().On(PointerEventKind.Click, _ => ClickEmblem(emblem, plate));
            if (emblem == m_Select)
            {
                SetWaku(plate);
            }
        }
    }

    private void ClickEmblem(int emblem, Node plate)
    {
        AppManager.Audio.PlaySE(eResSE.SE_CLICK);
        m_Select = emblem;
        SetWaku(plate);
    }

    private void SetWaku(Node plate)
    {
        m_Waku.SetParent(plate);
        m_Waku.LocalPosition = default;
        m_Waku.ChildIndex = 0;
    }
}
