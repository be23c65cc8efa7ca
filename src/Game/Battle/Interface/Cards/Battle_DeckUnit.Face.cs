using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The card's face: its unit, its cost, and the time until the player can pay for it.</content>
[UsesAnimation("Deck_Unit", Sets = "flash")]
public sealed partial class Battle_DeckUnit
{
    private const int GreatClass = 3;

    /// <summary>Seconds for all frames of the selected card's figure.</summary>
    private const float PopTime = 1;

    public Node m_SlotNode;
    public Group m_Look;
    public Image_Change m_Frame;
    public Picture m_IconMask;
    public Picture m_IconMain;
    public Node m_PopNode;
    public Picture m_PopImage;
    public Picture m_IconGauge;
    public Node m_GaugeRoot;
    public Picture m_GaugeDot;
    public Picture m_IconFeature;
    public Label m_PutCount;
    public Picture m_NumCost;
    public Animator m_Animator;

    private Sprite[] _photoAnimDeck;
    private double _photoAnimTime;

    private enum eFrame
    {
        UNIT = 0,
        SKILL = 1,
        SELECTED = 2,
        WAITING = 3,
    }

    /// <summary>The figure's frames while it flies to the field.</summary>
    public Sprite[] EntryFrames { get; private set; }

    private void SetupFace()
    {
        var row = UnitInfo.ParamCalc;
        var resource = AppManager.Resource;
        var feature = (int)row.m_Feature;
        m_IconFeature.Node.Parent!.Active = row.m_Feature != FeatureType.NONE;
        m_IconFeature.Sprite = resource.GetResAtlasSpr(eAtlas.UNIT_ICON_FEATURE, feature);

        // Units without a feature, or with one that the game doesn't know, fill a ring, too.
        var ring = row.m_Feature is > FeatureType.NONE and < FeatureType.NUM ? feature : (int)FeatureType.SHORT_RANGE;
        m_IconMask.Sprite = resource.GetResAtlasSpr(eAtlas.DECK_ICON_MASK, ring);
        m_IconGauge.Sprite = resource.GetResAtlasSpr(eAtlas.DECK_ICON_CIRCLE, ring);
        m_GaugeDot.Sprite = resource.GetResAtlasSpr(eAtlas.DECK_ICON_DOT, ring);
        m_PutCount.Node.Active = row.m_PutCount > 1;
        m_PutCount.FontSize = _deck.m_CountSize;
        m_PutCount.Text = string.Create(CultureInfo.InvariantCulture, $"x{row.m_PutCount}");
        m_NumCost.Sprite = resource.GetResAtlasSpr(eAtlas.NUMBER_G, row.m_Cost);
        m_IconMain.Sprite = resource.LoadUnitIcon(UnitInfo.ID);
        m_Frame.Node.Get<Picture>().IsOpposing = m_IconMain.IsOpposing = m_PopImage.IsOpposing = !_deck.m_IsNear;
        _photoAnimDeck = resource.LoadUnitDeckAnim(UnitInfo.ID, 0);
        EntryFrames = resource.LoadUnitEntryAnim(UnitInfo.ID, 0);
    }

    private void ShowPop(bool isShown)
    {
        _photoAnimTime = Time.Now;
        m_PopImage.Sprite = _photoAnimDeck[0];
        m_PopNode.Active = isShown;
        m_IconMain.Node.Active = !isShown;
        UpdateFrame();
    }

    private void UpdatePop()
    {
        if (m_PopNode.Active)
        {
            var frame = (int)(Time.Since(_photoAnimTime) / PopTime * _photoAnimDeck.Length);
            m_PopImage.Sprite = _photoAnimDeck[frame % _photoAnimDeck.Length];
        }
    }

    /// <summary>The next card shows its unit, not whether the player could pay.</summary>
    private void ShowAsNext()
    {
        ShowUsable(true);
        UpdateFrame();
    }

    private void UpdateActionGauge(bool force)
    {
        var isUsable = IsUsable && TakesTouches;
        var wasUsable = !m_GaugeRoot.Active;
        m_IconGauge.Fill = Math.Min(m_Action, 1);
        m_GaugeRoot.LocalAngle = m_Action * -360;
        if (!force && wasUsable == isUsable)
        {
            return;
        }

        ShowUsable(isUsable);
        UpdateFrame();
        if (isUsable && !force)
        {
            _deck.PlaySE_Once(UnitInfo.Data.m_ClassID > GreatClass ? _deck.m_UsableGreatSound : _deck.m_UsableSound);
            m_Animator.SetTrigger("flash");
        }
    }

    private void ShowUsable(bool isUsable)
    {
        m_GaugeRoot.Active = !isUsable;
        m_IconGauge.Node.Active = !isUsable;
        m_IconMask.Node.Active = !isUsable;
        m_IconMain.Grey = m_PopImage.Grey = isUsable ? 0 : 1;
    }

    private void UpdateFrame() => m_Frame.ChangeIndex((int)(
        m_GaugeRoot.Active ? eFrame.WAITING
        : IsSelected ? eFrame.SELECTED
        : UnitInfo.IsSkillUnit ? eFrame.SKILL
        : eFrame.UNIT));
}
