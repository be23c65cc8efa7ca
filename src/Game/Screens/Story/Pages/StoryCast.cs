using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The characters in front of a page's picture, from left to right in the order of the page's tags. The speaker is in front, above a plate
/// with the name; the others are darker. Characters that are also on the next page stay.
/// </summary>
public sealed class StoryCast : Component
{
    private const float Width = 690;

    /// <summary>More characters than this are drawn smaller.</summary>
    private const float RoomyNumber = 2.5f;

    public TextFX m_Text;

    /// <summary>Has an image for each side's colours.</summary>
    public Image_Change m_Plate;

    public Label m_Name;

    /// <summary>Shown instead of the name when nobody speaks.</summary>
    public Node m_Knot;

    private readonly Dictionary<(int, bool), StoryActor> _actors = [];

    private StoryActor? _speaker;

    public void Show(List<StoryRole> roles)
    {
        foreach (var (who, actor) in _actors.Where(pair => !roles.Any(role => role.Who == pair.Key)).ToArray())
        {
            actor.Leave();
            _actors.Remove(who);
        }

        _speaker = null;
        var someoneSpeaks = roles.Any(role => role.Speaks);
        for (var i = 0; i < roles.Count; i++)
        {
            var role = roles[i];
            var x = (i + 0.5f - (roles.Count / 2f)) * Width / roles.Count;
            var size = role.Scale * Math.Min(1, RoomyNumber / roles.Count);
            if (!_actors.TryGetValue(role.Who, out var actor))
            {
                actor = _actors[role.Who] = Enter(role, x);
            }

            actor.Stand(x, size, role.Speaks ? StoryActor.eManner.Speaks : someoneSpeaks ? StoryActor.eManner.Listens : StoryActor.eManner.IsThere);
            if (role.Speaks)
            {
                _speaker = actor;
                ShowName(role, x);
            }
        }

        _speaker?.Node.ChildIndex = int.MaxValue;
        m_Plate.Node.Active = someoneSpeaks;
        m_Knot.Active = !someoneSpeaks;
    }

    protected override void OnStep() => _speaker?.Talk(m_Text.isPlaying && m_Text.IsPlaying());

    private StoryActor Enter(StoryRole role, float x)
    {
        var node = AppManager.Resource.Scene_Prefab("Story_Actor");
        node.SetParent(Node);
        var actor = node.Get<StoryActor>();
        actor.Enter(AppManager.Resource.LoadUnitPict(role.Unit, 0), role.IsOpposing, x);
        return actor;
    }

    private void ShowName(StoryRole role, float x)
    {
        const float furthest = 170;
        m_Plate.Node.LocalPosition = m_Plate.Node.LocalPosition with { X = Math.Clamp(x, -furthest, furthest) };
        m_Plate.ChangeIndex(role.IsOpposing ? 1 : 0);
        m_Name.Text = role.Name is null
            ? M_UNIT_PARAM_DICT.Instance.Find(role.Unit)?.GetName() ?? ""
            : M_MESSAGE_MULTI_DICT.GetText("mesSpeaker_" + role.Name);
    }
}
