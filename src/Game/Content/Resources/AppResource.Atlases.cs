using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>The sheets that stay loaded. Most are numbered from 1, so their index 0 is an empty picture.</content>
public sealed partial class AppResource
{
    private const string AtlasFolder = "ResTexture/Atlas/";

    private static readonly (eAtlas Atlas, string Sheet, int Offset)[] ResidentAtlases =
    [
        (eAtlas.NUMBER_C, "number_c", 0),
        (eAtlas.NUMBER_L_B, "number_l", 0),
        (eAtlas.NUMBER_L_R, "number_l_r", 0),
        (eAtlas.NUMBER_G, "number_g", 0),
        (eAtlas.NUMBER_LV, "number_LV", 0),
        (eAtlas.NUMBER_LV_ENEMY, "number_LV_enemy", 0),
        (eAtlas.NUMBER_M, "number_m_1", 0),
        (eAtlas.ARENA_RANK, "arena_rank_icon", 1),
        (eAtlas.UNIT_ICON_FEATURE, "unit_icon_feature", 1),
        (eAtlas.UNIT_ICON_MAGIC, "unit_icon_magic", 1),
        (eAtlas.UNIT_ICON_WEAPON, "unit_icon_weapon", 1),
        (eAtlas.UNIT_ICON_CLASS, "unit_icon_class", 1),
        (eAtlas.UNIT_PLATE_CLASS, "unit_plate_class", 1),
        (eAtlas.UNIT_CLASS_00_FRAME, "unit_icon_frame01b", 1),
        (eAtlas.UNIT_CLASS_FRAME, "unit_icon_frame01a", 1),
        (eAtlas.UNIT_CLASS_PLATE, "unit_icon_plate01a", 1),
        (eAtlas.UNIT_ICON_STATUS, "unit_icon_status", 1),
        (eAtlas.DECK_ICON_CIRCLE, "battle_deck_unit_circle_all", 1),
        (eAtlas.DECK_ICON_DOT, "battle_deck_unit_dot_all", 1),
        (eAtlas.DECK_ICON_MASK, "battle_deck_unit_mask_all", 1),
    ];

    private readonly Dictionary<eAtlas, (Sprite[] Sprites, int Offset)> _residentAtlas = [];
    private Sprite _empty;

    public void LoadResAtlas()
    {
        _empty = Util.LoadSprite("ResTexture/empty") ?? throw new InvalidOperationException("The game's pictures are missing.");
        var sheets = ResidentAtlases.AsParallel().AsOrdered().Select(a => Util.LoadSpriteAll(AtlasFolder + a.Sheet) ?? []).ToArray();
        for (var i = 0; i < sheets.Length; i++)
        {
            _residentAtlas[ResidentAtlases[i].Atlas] = (sheets[i], ResidentAtlases[i].Offset);
        }
    }

    /// <summary>Returns the empty picture for any index outside the sheet.</summary>
    public Sprite GetResAtlasSpr(eAtlas atlas, int index)
    {
        var (sprites, offset) = _residentAtlas[atlas];
        return sprites.ElementAtOrDefault(index - offset) ?? _empty;
    }

    /// <param name="isLeader">Kings, healers and guards of the upper classes have separate frames.</param>
    public Sprite GetClassFrame(int unitClass, bool isLeader)
    {
        const int firstLeaderFrame = 4;
        return isLeader && unitClass >= firstLeaderFrame
            ? GetResAtlasSpr(eAtlas.UNIT_CLASS_00_FRAME, unitClass - firstLeaderFrame + 1)
            : GetResAtlasSpr(eAtlas.UNIT_CLASS_FRAME, unitClass);
    }

    public void SetResAtlasSpr(Node node, eAtlas atlas, int index)
    {
        if (node.Find<Picture>() is { } picture)
        {
            picture.Sprite = GetResAtlasSpr(atlas, index);
        }
    }
}
