using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The stamps that friends can send each other.</summary>
public sealed class Menu_FriendPop_ChatMenu : Menu_PopupWindowBase
{
    private const int MostStamps = 99;

    public Label m_TargetName;
    public ShortList m_Stamps;

    /// <summary>The index of the battle sticker shown with each text; any further texts get the first one.</summary>
    public int[] m_Faces = [];

    /// <summary>One stamp for each text, up to the first number without one.</summary>
    private static IEnumerable<(int Number, string Text)> Stamps => Enumerable.Range(1, MostStamps)
        .Select(number => (number, string.Create(CultureInfo.InvariantCulture, $"mesFriend_TimeLine_Chat_{number:D2}")))
        .TakeWhile(stamp => M_MESSAGE_MULTI_DICT.IsText(stamp.Item2))
        .Select(stamp => (stamp.number, M_MESSAGE_MULTI_DICT.GetText(stamp.Item2)));

    /// <param name="act">Called with the stamp's number.</param>
    public void Open(string name, Action<int> act)
    {
        m_TargetName.Text = name;
        m_Stamps.Fill(Stamps, (Menu_FriendPop_Row row, (int Number, string Text) stamp) => row.Setup(stamp.Text, Face(stamp.Number), () =>
        {
            act(stamp.Number);
            AnimClose(eResSE.SE_SELECT_SIMPLE);
        }));
    }

    private Sprite? Face(int stamp) => AppManager.Resource.LoadStampAnims(m_Faces.ElementAtOrDefault(stamp - 1)).FirstOrDefault();
}
