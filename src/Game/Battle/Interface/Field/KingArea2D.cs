using System.Numerics;
using Quillmoor.Battle;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Shows where the selected card may be played: around the kings of the player's side, or anywhere.</summary>
public sealed class KingArea2D : Component
{
    /// <summary>How much shorter a king's area is vertically than horizontally, in world units.</summary>
    private const float Flatness = 0.65f;

    /// <summary>Fraction of the ring's image up to its line.</summary>
    private const float RingWidth = 0.84f;

    /// <summary>Covers everything outside the areas.</summary>
    public HoleMask m_Mask;

    public FieldGuide m_KingArea;

    /// <summary>One for each possible king.</summary>
    public Node[] m_Rings = [];

    /// <summary>For cards that can be played anywhere.</summary>
    public FieldGuide m_ItemArea;

    private void ShowKings(Battle_Player player)
    {
        var scene = Scene_Battle.Instance;
        var reach = scene.Context.Tuning.m_Battle2KingAreaRange * player.m_KingAreaRangeScaleNow * Measure.OneGridSize;
        var size = new Vector2(reach, reach - Flatness) * 2;
        var count = 0;
        foreach (var unit in player.GetMyTeam().GetBattleUnitList())
        {
            if (unit.IsKing && count < m_Rings.Length)
            {
                var hole = m_Mask.Holes[count];
                hole.Place = scene.ToView(unit.m_Pos);
                hole.Scale = size / (hole.Shape!.FullSize / hole.Shape.PixelsPerUnit);
                m_Rings[count].LocalPosition = new Vector3(hole.Place, 0);
                m_Rings[count].Size = size / RingWidth;
                count++;
            }
        }

        for (var i = 0; i < m_Rings.Length; i++)
        {
            m_Rings[i].Active = i < count;
            m_Mask.Holes[i].Scale = i < count ? m_Mask.Holes[i].Scale : Vector2.Zero;
        }
    }

    protected override void OnStep()
    {
        var scene = Scene_Battle.Instance;
        var card = scene.Context is { IsBattle: true } && scene.m_MyPlayer is { IsDeckSelected: true } && !scene.m_StageTouch.IsAreaShown
            ? scene.m_PlayerDeck.Selected
            : null;
        var isNearKings = card.IsAlive() && Battle_Player.IsPlayedNearKing(card.UnitInfo);
        m_KingArea.IsShown = isNearKings;
        m_ItemArea.IsShown = card.IsAlive() && !isNearKings;
        if (isNearKings)
        {
            ShowKings(scene.m_MyPlayer!);
        }
    }
}
