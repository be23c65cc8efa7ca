using System.Globalization;
using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The players of a side, and how many of the other side's leaders they have defeated.</summary>
[UsesAnimation("SideHeader", Sets = "count star")]
public sealed class SideHeader : Component, IBattleShow
{
    private const float HalfPlate = 107;
    private const float BesideEmblem = 66;
    private const float BesideStar = 59;

    /// <summary>Whether it belongs to the side shown in front.</summary>
    public bool m_IsOwn;

    public Label m_TextPlayerName;

    /// <summary>Only shown in battles between players.</summary>
    public Menu_EmblemContent m_Emblem;

    /// <summary>Replace name and emblem for two players on one side.</summary>
    public Node[] m_Partners;

    /// <summary>The opponent's arena points.</summary>
    public Label m_WinPoint;

    public Node m_StarCountObj;

    /// <summary>The slots for the stars that decide the battle.</summary>
    public Node[] m_StarsOfTwo = [];
    public Node[] m_StarsOfThree = [];

    public Animator m_Animator;
    public SoundClip m_StarSound;

    /// <summary>Parent of the flying stars.</summary>
    public Node m_Flights;

    private Node[] _slots = [];
    private int _starCountNum;
    private int _starsOnTheWay;

    /// <summary>The frame in which the last star chimed, as several leaders can fall at once.</summary>
    private int _chimeFrame;

    /// <summary>Defeats on the other side count for this one.</summary>
    public void TitleUnitDefeated(Battle_StageUnit unit)
    {
        var scene = Scene_Battle.Instance;
        if (scene.IsOwnSide(unit) == m_IsOwn || !m_StarCountObj.Active)
        {
            return;
        }

        if (scene.IsCatchingUp)
        {
            _starsOnTheWay++;
            AddStarCount();
            return;
        }

        var star = scene.PopupEffect(m_IsOwn ? "UI_star_fly01a" : "UI_star_fly01b", m_Flights);
        star?.Add<Battle_StarFly>().Setup(scene.ToInterface(unit.GetPosHead()), TakeSlot(), AddStarCount);
        if (_chimeFrame != Time.Frame)
        {
            _chimeFrame = Time.Frame;
            new Node(m_StarSound.Name, Node).Add<SoundPlay>().Play(m_StarSound);
        }
    }

    protected override void OnStep()
    {
        if (Scene_Battle.Instance.IsStepExec)
        {
            ShowPlayers(Scene_Battle.Instance);
            Enabled = false;
        }
    }

    private void ShowPlayers(Scene_Battle scene)
    {
        var team = m_IsOwn ? scene.m_DefTeam : scene.m_DefTeam.GetOpponentTeam();
        var boss = m_IsOwn ? null : scene.Plan.TagMatch?.Bosses.FirstOrDefault();
        List<BattleSeat> seats = boss is null
            ? team.m_PlayerList.ConvertAll(player => scene.Plan.Seats[player.m_PlayerNo])
            : [new BattleSeat { Name = M_UNIT_PARAM_DICT.Instance.Get(boss.ID).GetName() }];
        m_StarCountObj.Active = scene.Plan.BattleType is not (eBattleType.STORY or eBattleType.EVENT_DURN);
        SetStarCountMax(scene.Plan.TagMatch is not null && !m_IsOwn ? m_StarsOfTwo : m_StarsOfThree);
        var isAmongPlayers = m_StarCountObj.Active && scene.Plan.BattleType is not (eBattleType.PRACTICE or eBattleType.TUTORIAL);
        isAmongPlayers &= boss is null;

        // Two players on one side don't play for points.
        m_WinPoint.Node.Parent!.Active = isAmongPlayers && !m_IsOwn && seats.Count == 1;
        m_WinPoint.Text = seats.Sum(seat => seat.WinPoint).ToString(CultureInfo.InvariantCulture);
        m_TextPlayerName.Node.Active = seats.Count == 1;
        m_Emblem.Node.Active = isAmongPlayers && seats.Count == 1;
        if (seats.Count > 1)
        {
            ShowPartners(scene, team.m_PlayerList, seats);
            return;
        }

        m_TextPlayerName.Text = seats[0].Name;
        m_Emblem.SetupNoResponse(seats[0].EmblemID, seats[0].PictureURL);
        PlaceName();
    }

    private void ShowPartners(Scene_Battle scene, List<Battle_Player> team, List<BattleSeat> seats)
    {
        for (var i = 0; i < m_Partners.Length; i++)
        {
            m_Partners[i].Active = true;
            var name = m_Partners[i].Part<Label>("Name");
            name.Text = seats[i].Name;
            name.Tint = PlayerPlates.NameTint(scene, team[i]);
            m_Partners[i].Part<Menu_EmblemContent>("Emblem/Menu_EmblemContent").SetupNoResponse(seats[i].EmblemID, seats[i].PictureURL);
        }
    }

    /// <summary>Between the emblem at the screen's edge and the star.</summary>
    private void PlaceName()
    {
        var outwards = m_Emblem.Node.Active ? BesideEmblem : HalfPlate;
        var inwards = m_StarCountObj.Active ? BesideStar : HalfPlate;
        var name = m_TextPlayerName.Node;
        name.Size = name.Size with { X = outwards + inwards };
        name.LocalPosition = name.LocalPosition with { X = (outwards - inwards) / 2 * (m_IsOwn ? -1 : 1) };
    }

    private void SetStarCountMax(Node[] slots)
    {
        _slots = slots;
        m_Animator.SetInt("count", slots.Length);
    }

    /// <summary>The next free slot; any further star lands in the last one.</summary>
    private Vector3 TakeSlot() => _slots[Math.Min(_starsOnTheWay++, _slots.Length - 1)].Position;

    private void AddStarCount()
    {
        _starCountNum++;
        m_Animator.SetInt("star", _starCountNum);
        Scene_Battle.Instance.m_Voices.StarLanded(m_IsOwn, _starCountNum);
    }
}
