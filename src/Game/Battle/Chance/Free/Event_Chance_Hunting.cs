using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The units that the player has to find in chance battles, and which of them this battle brings.</summary>
[UsesAnimation("UI_event_wanted02a", Sets = "select end check")]
[UsesAnimation("HuntedUnit", Sets = "state select", States = "anim_target_02_clear")]
public sealed class Event_Chance_Hunting : Component
{
    /// <summary>One for each unit; the others are hidden.</summary>
    public Animator[] m_UnitAnimator = [];

    private int[] _unitList;
    private int[] _unitFrom;
    private int[] _unitMeet;

    /// <summary>The unit that is being found.</summary>
    private Animator? _found;

    private Animator MainAnimator => Node.Get<Animator>();

    /// <summary>Null when the battle brings none of the units.</summary>
    public static Event_Chance_Hunting? Create(Node root, CHANCE_DATA chance)
    {
        if (chance.m_ChanceDataFrom == "")
        {
            return null;
        }

        var panel = Scene_Battle.Open("UI_event_wanted02a", root).Get<Event_Chance_Hunting>();
        panel.Setup(chance);
        panel.Node.Active = false;
        return panel;
    }

    public void Setup(CHANCE_DATA chance)
    {
        _unitList = JsonHelper.ArryFromJson(chance.m_M_CHANCE_SYSTEM.m_ChanceData);
        _unitFrom = JsonHelper.ArryFromJson(chance.m_ChanceDataFrom);
        _unitMeet = JsonHelper.ArryFromJson(chance.m_T_CHANCE_SYSTEM.m_ChanceData);
        foreach (var (place, unit) in m_UnitAnimator.Index())
        {
            unit.Node.Active = place < _unitList.Length;
            if (unit.Node.Active)
            {
                ShowPhoto(unit.Node.Part("unit_mask/unit_photo"), _unitList[place]);
            }
        }
    }

    public void PlayStart() => Play(0);

    public void PlayResult(GameData.eBattleResult result)
    {
        if (result == GameData.eBattleResult.WIN)
        {
            Play(1);
            _found = m_UnitAnimator.Zip(_unitList).LastOrDefault(unit => IsHere(unit.Second)).First;
        }
    }

    protected override void OnStep()
    {
        if (_found is not null && _found.State() is { Name: "anim_target_02_clear", Time: >= 1 })
        {
            _found = null;
            MainAnimator.SetInt("end", Array.TrueForAll(_unitList, unitID => IsOwned(unitID) || IsHere(unitID)) ? 1 : 0);
            MainAnimator.SetBool("check", true);
        }
    }

    private static bool IsOwned(int unitID) => AppManager.UserData.IsHaveUnitID(unitID);

    private bool IsHere(int unitID) => !IsOwned(unitID) && _unitFrom.Contains(unitID);

    private void Play(int part)
    {
        Node.Active = true;
        MainAnimator.SetInt("select", part);
        foreach (var (unit, unitID) in m_UnitAnimator.Zip(_unitList))
        {
            unit.SetInt("state", IsOwned(unitID) ? 3 : IsHere(unitID) ? 2 : _unitMeet.Contains(unitID) ? 1 : 0);
            unit.SetInt("select", IsHere(unitID) ? part : 0);
        }
    }

    private void ShowPhoto(Node photo, int unitID)
    {
        photo.Get<Picture>().Sprite = AppManager.Resource.LoadUnitPict(unitID, 0);
        if (M_UNIT_ANIM_DICT.Instance.Find(unitID) is { } row)
        {
            var (place, scale) = IsHere(unitID) ? (row.m_ChanceUp_Pos, row.m_ChanceUp_Scl) : (row.m_ChanceDef_Pos, row.m_ChanceDef_Scl);
            photo.LocalPosition = new Vector3(place.x, place.y, 0);
            photo.LocalScale = new Vector3(scale.x, scale.y, 1);
        }
    }
}
