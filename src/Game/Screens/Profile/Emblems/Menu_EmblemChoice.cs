using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>An emblem that can be selected.</summary>
public sealed class Menu_EmblemChoice : Component
{
    public Menu_EmblemContent m_Emblem;

    /// <summary>The frame around the selected emblem.</summary>
    public Node m_Waku;

    private Action _select;

    public void Setup(int emblem, int selected, Action<int> select)
    {
        m_Emblem.SetupNoResponse(emblem, AppManager.UserData.m_T_USER_PROFILE.m_TwitterProfileImageURL);
        m_Waku.Active = emblem == selected;
        _select = () => select(emblem);
    }

    public void Click() => _select();
}
