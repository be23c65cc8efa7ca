using System.Globalization;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Starts loading, ahead of a battle, everything it will need: the common sounds and effects, and each unit with its frames, sounds, skills
/// and the units it can summon. The caller waits until the bundle system is idle.
/// </summary>
public sealed class ResourcePreload
{
    private static readonly string[] CommonSounds =
    [
        .. Enum.GetNames<eBTSEID>(),
        "SE_BT_skill_731_bar",
        "SE_BT_skill_731_launch",
        "SE_BT_skill_731",
        "SE_BT_skill_728",
        "SE_BT_skill_719",
        "SE_BT_attack_020009",
        "SE_BT_attack_020009_damage",
        "SE_BT_hgready",
        "SE_BT_king_hurt",
        "SE_BT_dash",
    ];

    private static readonly string[] CommonEffects =
    [
        "UI_star_fly01b",
        "UI_star_fly01a",
        "appear_aura01a",
        "damage_king01a",
        "dead_aura05a",
        "dead_aura04a",
        "dead_aura04b",
        "dead_aura02a",
        "dead_aura02b",
        "dead_aura02c",
        "dead_aura02d",
        "tap_impact01a",
        "tap_hit_impact01a",
        "siga_heal_miss01a",
        "unit_daiza_koware01a",
        "unit_daiza_koware01b",
    ];

    private static bool _keepsBattleCommonCache;

    private readonly SoundDataXml _soundList = new();
    private readonly HashSet<int> _preloadUnit = [];
    private eCacheType _cacheType = eCacheType.Temp;

    /// <summary>Loads the common assets once per boot, while the flag is set.</summary>
    public static void SetPreloadGlobal_BattleCommonCache(bool enable)
    {
        if (_keepsBattleCommonCache == enable)
        {
            return;
        }

        _keepsBattleCommonCache = enable;
        if (enable)
        {
            new ResourcePreload().PreloadGlobal_BattleCommon();
        }
    }

    public void PreloadGlobal_BattleCommon()
    {
        _cacheType = eCacheType.Global;
        _soundList.PreloadSoundClipList(_cacheType, CommonSounds);
        foreach (var unitId in new[] { 1, 3, 5 })
        {
            PreloadUnit(unitId);
        }

        foreach (var effect in CommonEffects)
        {
            PreloadEffect(effect);
        }

        _cacheType = eCacheType.Temp;
    }

    /// <summary>1 if the unit was handled now, 0 if it has no row or was handled before.</summary>
    public int PreloadUnit(int unitId)
    {
        if (PreloadUnit_Sub(unitId) is not { } row)
        {
            return 0;
        }

        foreach (var pose in new[] { "deck", "entry" })
        {
            PreloadSprites(AppConfig.ASSET_BUNDLE_UNIT, string.Create(CultureInfo.InvariantCulture, $"{Unit(unitId)}_anim_{pose}_00"));
        }

        foreach (var called in new[] { row.m_SubUnitID, row.m_TapSkillSubUnitID, row.m_SecondAttackSubUnitID, row.m_DeadSkillSubUnitID })
        {
            PreloadUnit_Sub(called);
        }

        return 1;
    }

    /// <summary>Loads the appearance of a unit on the field.</summary>
    public void PreloadFigure(int unitId)
    {
        PreloadSprites(AppConfig.ASSET_BUNDLE_UNIT_SWITCH, Unit(unitId) + "_anim_walk");
        PreloadSprites(AppConfig.ASSET_BUNDLE_UNIT_SWITCH, Unit(unitId) + "_anim_attack");
    }

    public void PreloadEffect(string name) => AssetBundleSystem.Preload_Single<Template>(_cacheType, AppConfig.ASSET_BUNDLE_EFFECT, name);

    public SoundDataXml GetSoundList() => _soundList;

    /// <summary>Variants of a unit use the pictures of the original.</summary>
    private static string Unit(int unitId) =>
        string.Create(CultureInfo.InvariantCulture, $"unit_{M_UNIT_PARAM.GetOriginUnitID(unitId):D6}");

    private void PreloadSprites(string bundle, string item)
    {
        if (AssetBundleSystem.IsExistsAssetBundle(bundle))
        {
            AssetBundleSystem.Preload_Multi<Sprite>(_cacheType, bundle, item);
        }
    }

    private M_UNIT_PARAM? PreloadUnit_Sub(int unitId)
    {
        if (unitId <= 0 || M_UNIT_PARAM_DICT.Instance.Find(unitId) is not { } row || !_preloadUnit.Add(unitId))
        {
            return null;
        }

        PreloadFigure(unitId);
        if (AssetBundleSystem.IsExistsAssetBundle(AppConfig.ASSET_BUNDLE_SOUND) && M_UNIT_ANIM_DICT.Instance.Find(unitId) is { } sounds)
        {
            _soundList.PreloadSoundClipList(_cacheType, sounds.AllSounds());
        }

        PreloadUnit_Skill(row.m_SkillType);
        if (unitId is 3 or 4)
        {
            PreloadUnit_Skill(SkillType.HEALER);
        }
        else if (unitId is 5 or 6)
        {
            PreloadUnit_Skill(SkillType.GUARD);
        }

        if (row.m_TapSkillType != 0 && Enum.TryParse<SkillType>("EF_" + row.m_TapSkillType, out var tapSkill))
        {
            PreloadUnit_Skill(tapSkill);
        }

        return row;
    }

    private void PreloadUnit_Skill(SkillType skill)
    {
        // Some tap skills have no entry for the field.
        if (M_SKILL_DATA_DICT.Instance.IsID(skill))
        {
            var row = M_SKILL_DATA_DICT.Instance.Get(skill);
            foreach (var effect in row.m_StartEffect.Concat(row.m_HitEffect).Concat(row.m_StartHitEffect).Concat(row.m_LandingEffect)
                .Concat(row.m_ExtEffect))
            {
                PreloadEffect(effect.name);
            }
        }
    }
}
