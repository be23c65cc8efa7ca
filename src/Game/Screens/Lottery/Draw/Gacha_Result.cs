using System.Collections;
using System.Globalization;
using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows everything from a draw together, with copies merged into their units.</summary>
public sealed class Gacha_Result : Ceremony
{
    /// <summary>Seconds between the copies of a capsule.</summary>
    private const float BetweenCopies = 0.1f;

    private const float Hurried = 5;

    /// <summary>The parent of the icons.</summary>
    public Node m_Node_IconHome;

    /// <summary>Blocks taps on the icons until all are in place; after that, a tap shows an explanation.</summary>
    public Node m_Node_IconMask;

    /// <summary>Shows how many copies the current capsule contains.</summary>
    public Node m_PickUp_Node;

    public Label m_PickUp_Text;
    public SoundClip m_Jingle;

    /// <summary>Speed of the animation.</summary>
    public float Pace { get; private set; }

    public IEnumerator Play(IEnumerable<M_REWARD_APPLY> rewards)
    {
        Pace = 1;
        Node.Active = m_Node_IconMask.Active = true;
        m_Node_IconHome.DestroyChildren();
        AppManager.Audio.StopJingle();
        AppManager.Audio.PlayJingle(m_Jingle);
        var icons = MakeIcons(DrawnCopies.Of(rewards));
        var playing = Run(PlayIcons(icons));
        yield return Until(() => !playing.IsRunning, () => Pace = Hurried);
        m_Node_IconMask.Active = false;
    }

    private List<Menu_GachaResultIcon> MakeIcons(IReadOnlyCollection<DrawnCopies.Copy> copies)
    {
        var places = new Dictionary<(bool IsItem, int Group), (Vector2 Place, float Size)>();
        Place([.. copies.Where(copy => !copy.IsItem).OrderByDescending(copy => copy.Unit.m_ClassID)], ResultPlaces.For);
        Place([.. copies.Where(copy => copy.IsItem).OrderBy(copy => copy.Group)], ResultPlaces.ForItems);

        var roots = new Dictionary<(bool IsItem, int Group), Menu_GachaResultIcon>();
        var icons = new List<Menu_GachaResultIcon>();
        foreach (var copy in copies)
        {
            var key = (copy.IsItem, copy.Group);
            var icon = Util.Create<Menu_GachaResultIcon>(m_Node_IconHome);
            icon.Setup(this, copy, roots.GetValueOrDefault(key), places[key]);
            icon.Node.ChildIndex = 0;
            roots.TryAdd(key, icon);
            icons.Add(icon);
        }

        return icons;

        void Place(IEnumerable<DrawnCopies.Copy> ordered, Func<int, IReadOnlyList<(Vector2 Place, float Size)>> layout)
        {
            var groups = ordered.Select(copy => (copy.IsItem, copy.Group)).Distinct().ToList();
            foreach (var (group, place) in groups.Zip(groups.Count > 0 ? layout(groups.Count) : []))
            {
                places.Add(group, place);
            }
        }
    }

    private IEnumerator PlayIcons(List<Menu_GachaResultIcon> icons)
    {
        Menu_GachaResultIcon? before = null;
        foreach (var icon in icons)
        {
            if (icon.Copy.Number > 1)
            {
                yield return Wait.Until(() => before is null || before.IsMove || before.IsEnd);
                yield return Wait.Seconds(BetweenCopies / Pace);
            }
            else
            {
                yield return Wait.Until(() => before is null || before.IsEnd);
                m_PickUp_Node.Active = icon.Copy.Count > 1;
                m_PickUp_Text.Text = string.Create(CultureInfo.InvariantCulture, $"x{icon.Copy.Count}");
            }

            Run(icon.Play(before));
            before = icon;
        }

        yield return Wait.Until(() => before is null || before.IsEnd);
        m_PickUp_Node.Active = false;
    }
}
