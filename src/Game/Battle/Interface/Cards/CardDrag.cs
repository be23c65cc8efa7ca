using System.Globalization;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Drags a card to the field. Over the hand it follows the pointer; over the field it shows where its units would be placed, and
/// which units they would reach.
/// </summary>
public sealed class CardDrag : Component
{
    private const float TooDear = 0.45f;
    private const float AboveHead = 0.35f;

    /// <summary>Copied for each unit of the card.</summary>
    public Node m_Figure;

    /// <summary>Positioned at the drop point.</summary>
    public Node m_Group;

    public Node m_Figures;

    /// <summary>Transparent while the player can't pay for the card.</summary>
    public Group m_Payable;

    public Lines m_Range;

    /// <summary>Colour of a skill's range.</summary>
    public Rgba m_SkillTint = Rgba.White;

    /// <summary>For developers.</summary>
    public Node m_Grid;

    public Label m_Name;

    /// <summary>The unit's class.</summary>
    public Picture m_Class;

    /// <summary>Name and class, above the first unit's head.</summary>
    public Node m_Plate;

    private readonly HashSet<Battle_StageUnit> _targets = [];
    private Battle_DeckUnit? _card;
    private Vec2 _dropPos;
    private bool _isOnStage;

    private static Battle_Player Player => Scene_Battle.Instance.m_MyPlayer!;

    public void Begin(Battle_DeckUnit card)
    {
        End();
        _card = card;
        Devices.Pointer.IsCarrying = true;
        Player.IsDragDeckUnit = true;
        ShowFigures(card.UnitInfo);
        ShowRange(card.UnitInfo.ParamCalc);
        m_Grid.Active = AppGlobalParam.m_GridEnable;
    }

    /// <summary>Stops dragging and leaves the card in the hand.</summary>
    public void Cancel()
    {
        if (_card is null)
        {
            return;
        }

        _card.LetGo();
        _card = null;
        Player.IsDragDeckUnit = false;
        m_Figures.DestroyChildren();
        m_Group.Active = m_Grid.Active = false;
        SetTargets([]);
    }

    /// <summary>Minimising the window cancels the drag without playing the card.</summary>
    protected override void OnPause(bool paused) => Cancel();

    protected override void OnStep()
    {
        if (_card is null)
        {
            return;
        }

        if (!_card.IsInHand || !Scene_Battle.Instance.IsHandFree || !AppManager.Input.IsOn)
        {
            Cancel();
        }
        else
        {
            // Also in the frame of the release: a quick finger has moved on since the last one.
            Follow(_card);
            if (AppManager.Input.IsTouch)
            {
                End();
            }
        }
    }

    /// <summary>Plays the card at the drop point. Released too early or outside the field, it stays selected.</summary>
    private void End()
    {
        var card = _card;
        Cancel();
        if (card is null || !card.IsInHand)
        {
            return;
        }

        if (!card.IsUsable)
        {
            // In auto battle the computer plays no card while one is selected.
            if (Scene_Battle.Instance.Context.IsAutoBattle)
            {
                Scene_Battle.Instance.m_PlayerDeck.SetSelected(null);
            }

            return;
        }

        NoteUse(card.UnitInfo.ParamBase);
        if (_isOnStage)
        {
            Player.SetStageUnit(card.UnitInfo, _dropPos);
        }
    }

    private void Follow(Battle_DeckUnit card)
    {
        var scene = Scene_Battle.Instance;
        var finger = scene.GetInputToStagePos();
        var inside = scene.Context.OnStageLocalPosCalc(finger, 0);

        // Dragged back to the hand, the card leaves the field; at the other edges it stays on it.
        _isOnStage = scene.ToView(finger).Y >= scene.ToView(inside).Y;
        m_Group.Active = _isOnStage;
        m_Payable.Opacity = card.IsUsable ? 1 : TooDear;
        card.Follow(AppManager.Input.GetPos_UI(), _isOnStage);
        if (!_isOnStage)
        {
            SetTargets([]);
            return;
        }

        _dropPos = Player.GetDropPos(card.UnitInfo, inside);
        m_Group.LocalPosition = scene.ToView(_dropPos, nearer: 0);
        SetTargets(Player.FindCardTargets(card.UnitInfo.ParamCalc, _dropPos));
    }

    private void ShowFigures(UNIT_INFO card)
    {
        // Skills have no units on the field and show their own figure.
        foreach (var (place, unitID) in Player.GetPutPositionInfo(card).m_Pos.DefaultIfEmpty(new PutPosition(Vec2.Zero, card.ID)))
        {
            var figure = m_Figure.Copy(m_Figures);
            figure.LocalPosition = Scene_Battle.Instance.ToView(place, nearer: 0);
            figure.Active = true;
            figure.Get<CardFigure>().Show(unitID);
        }

        ShowPlate(card);
    }

    private void ShowPlate(UNIT_INFO card)
    {
        var head = m_Figures.Children[0].Get<CardFigure>().Head;
        var name = card.ParamBase.GetName();
        m_Name.Text = card.Level <= UNIT_INFO.HighestShownLevel ? string.Create(CultureInfo.InvariantCulture, $"{name} Lv{card.Level}") : name;
        m_Class.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, card.Data.m_ClassID);
        m_Plate.LocalPosition = m_Plate.LocalPosition with { Y = head + AboveHead };
    }

    private void ShowRange(M_UNIT_PARAM row)
    {
        m_Range.Node.Active = row.IsSkillUnit || row.m_TowerUnit == 1;
        m_Range.Tint = row.IsSkillUnit ? m_SkillTint : Rgba.White;
        m_Range.SetCircle(Battle_Player.GetCardRange(row));
    }

    private void SetTargets(List<Battle_StageUnit> targets)
    {
        foreach (var unit in _targets.Except(targets).ToArray())
        {
            _targets.Remove(unit);
            unit.SetColorAnim(ColorAnim.TARGET_OFF);
        }

        foreach (var unit in targets.Where(_targets.Add))
        {
            unit.SetColorAnim(ColorAnim.TARGET_ON);
        }
    }

    private static void NoteUse(M_UNIT_PARAM row)
    {
        var plan = Scene_Battle.Instance.Plan;
        Analytics.LogEvent(AppConfig.ANALYTICS_EVENT_CHARACTER_USE, ("id", row.m_UnitID), ("name", row.m_Name_JP));
        if (plan.BattleType == eBattleType.STORY)
        {
            var route = string.Create(CultureInfo.InvariantCulture, $"{plan.StoryChapter}_{plan.StoryEpisode}");
            Analytics.LogEvent(AppConfig.ANALYTICS_EVENT_CHARACTER_USE_STORY, ("id", row.m_UnitID), ("name", row.m_Name_JP), ("route", route));
        }
    }
}
