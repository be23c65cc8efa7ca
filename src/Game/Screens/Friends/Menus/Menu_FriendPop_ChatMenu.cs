using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>What friends can say to each other.</summary>
public sealed class Menu_FriendPop_ChatMenu : Menu_PopupWindowBase
{
    private const int MostStamps = 99;

    public Label m_TargetName;
    public ShortList m_Stamps;

    /// <summary>Which of the battles' stickers goes with each text; those beyond get the first one.</summary>
    public int[] m_Faces = [];

    /// <summary>There are as many as there are texts, up to the first number that has none.</summary>
    private static IEnumerable<(int Number, string Text)> Stamps => Enumerable.Range(1, MostStamps)
        .Select(number => (number, string.Create(CultureInfo.InvariantCulture, $"mesFriend_TimeLine_Chat_{number:D2}")))
        .TakeWhile(stamp => M_MESSAGE_MULTI_DICT.IsText(stamp.Item2))
        .Select(stamp => (stamp.number, M_MESSAGE_MULTI_DICT.GetText(stamp.Item2)));

    /// <param name="act">Gets the number of the stamp.</param>
    public void Open(string name, Action<int> act)
    {
        m_TargetName.Text = name;
        m_Stamps.Fill(Stamps, (Menu_FriendPop_Row row, (int Number, string Text) stamp) => row.Setup(stamp.Text, Face(stamp.Number), () =>
        {
            act(stamp.Number);
            AnimClose(eResSE.SE_SELECT_SIMPLE);
        }));
    }

    private Sprite Face(int stamp) => AppManager.Resource.LoadStampAnims(m_Faces.ElementAtOrDefault(stamp - 1)).FirstOrDefault();
}
