using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Pictures by what they show: items, emblems, units, banners. Anything without a picture gets that of number 0, or an empty one.</content>
public sealed partial class AppResource
{
    /// <summary>One sprite; "_XX" in its name is replaced by the player's language, with Japanese as the fallback.</summary>
    public Sprite? LoadSprite_Single(eCacheType type, string path) =>
        Localized(path, (bundle, item) => AssetBundleSystem.LoadBlock_Single<Sprite>(type, bundle, item));

    public Sprite? LoadSprite_Single(eCacheType type, string bundle, string file) => LoadSprite_Single(type, bundle + "/" + file);

    /// <summary>All sprites of a sheet; empty when it doesn't exist.</summary>
    public Sprite[] LoadSprite_Multi(eCacheType type, string path) =>
        Localized(path, (bundle, item) => AssetBundleSystem.LoadBlock_Multi<Sprite>(type, bundle, item) is { Length: > 0 } all ? all : null)
        ?? [];

    public Sprite[] LoadSprite_Multi(eCacheType type, string bundle, string file) => LoadSprite_Multi(type, bundle + "/" + file);

    public Sprite LoadItemIcon(int itemId, int subId) =>
        Single(eCacheType.Global, AppConfig.ASSET_BUNDLE_ITEM, "item_{0:D5}_{1:D2}", itemId, subId)
            ?? (itemId != 0 ? LoadItemIcon(0, 0) : _empty);

    public Sprite? LoadItemName(string name) => LoadSprite_Single(eCacheType.Global, AppConfig.ASSET_BUNDLE_ITEM, name);

    public Sprite? LoadShopIcon(string name) => name.Contains("item_") ? LoadItemName(name) : LoadProductName(name);

    public Sprite LoadEmblemIcon(int emblemId) =>
        Single(eCacheType.Global, AppConfig.ASSET_BUNDLE_EMBLEM, "emblem_{0:D6}", emblemId) ?? (emblemId != 0 ? LoadEmblemIcon(0) : _empty);

    public Sprite LoadUnitIcon(int unitId) =>
        Single(eCacheType.Global, AppConfig.ASSET_BUNDLE_UNIT, "unit_{0:D6}_icon", Origin(unitId))
        ?? (Origin(unitId) != 0 ? LoadUnitIcon(0) : _empty);

    public Sprite LoadUnitPict(int unitId, int pattern) => UnitPicture("unit_{0:D6}_pict_{1:D2}", unitId, pattern);

    /// <summary>The unit's own picture; null if it hasn't been painted yet.</summary>
    public Sprite? FindUnitPict(int unitId) => Single(eCacheType.None, AppConfig.ASSET_BUNDLE_UNIT, "unit_{0:D6}_pict_00", Origin(unitId));

    public Sprite LoadUnitDesign(int unitId, int pattern) => UnitPicture("unit_{0:D6}_design{1:D2}", unitId, pattern);

    public Sprite[] LoadUnitPhotoAnim(int unitId, int pattern) =>
        UnitFrames(eCacheType.None, "unit_{0:D6}_anim_photo_{1:D2}", unitId, pattern) ?? [LoadUnitPict(unitId, 0)];

    /// <summary>Units without pictures of their skill show how they fight.</summary>
    public Sprite[] LoadUnitSkillAnim(int unitId) => UnitFrames(eCacheType.None, "unit_{0:D6}_skill", unitId) ?? LoadUnitPhotoAnim(unitId, 1);

    public Sprite[] LoadUnitEntryAnim(int unitId, int pattern) =>
        UnitFrames(eCacheType.Temp, "unit_{0:D6}_anim_entry_{1:D2}", unitId, pattern) ?? [LoadUnitPict(unitId, 0)];

    public Sprite[] LoadUnitDeckAnim(int unitId, int pattern) =>
        UnitFrames(eCacheType.Temp, "unit_{0:D6}_anim_deck_{1:D2}", unitId, pattern) ?? [LoadUnitPict(unitId, 0)];

    /// <param name="animation">"anim_walk" or "anim_attack".</param>
    public Sprite[] LoadUnitAnims(int unitId, string animation) =>
        Frames(eCacheType.Temp, AppConfig.ASSET_BUNDLE_UNIT_SWITCH, "unit_{0:D6}_{1}", Origin(unitId), animation) ?? [LoadUnitIcon(unitId)];

    public Sprite[] LoadStampAnims(int stamp) =>
        Frames(eCacheType.Temp, AppConfig.ASSET_BUNDLE_STAMP, "chat_stamp{0:D2}", stamp) ?? (stamp != 0 ? LoadStampAnims(0) : []);

    public Sprite? LoadProductName(string name) => LoadSprite_Single(eCacheType.Temp, AppConfig.ASSET_BUNDLE_PRODUCT, name);

    /// <summary>The picture of what comes every year: that of the first time, unless this time has its own.</summary>
    public Sprite? LoadYearly(int number, Func<int, string> name) =>
        LoadProductName(name(number)) ?? LoadProductName(name(YearlyNumber.First(number)));

    public Sprite? LoadGachaImage(int lotteryId, string suffix = "") => LoadYearly(lotteryId, number => Name("gacha_{0:D4}", number) + suffix);

    /// <summary>Offers without a picture for their state show their usual one, or that of the home's faces.</summary>
    /// <param name="type">3 and 2 have separate shapes, others use the common one.</param>
    public Sprite? LoadEventBannerImage(int contentId, int subId, int type) =>
        LoadEventBanner(contentId, subId, type switch { 3 => "c", 2 => "b", _ => "a" }, "b", "s");

    /// <summary>The flat version for the home's faces. Offers without one show their usual picture.</summary>
    public Sprite? LoadEventBannerStrip(M_EVENT_BANNER banner) => LoadEventBanner(banner.m_ID, banner.m_SubID, "s", "b");

    public Sprite[] LoadStoryEpisodes(int chapter) =>
        Frames(eCacheType.None, AppConfig.ASSET_BUNDLE_SCENARIO_QM, "chapter{0:D2}_episode_btn", chapter)
        ?? Frames(eCacheType.Temp, AppConfig.ASSET_BUNDLE_SCENARIO_QM, "chapter{0:D2}_episode_btn", 1)
        ?? [];

    public Sprite? LoadScenarioSprite_QM(string file) => LoadScenarioSprite(AppConfig.ASSET_BUNDLE_SCENARIO_QM, file);

    public Sprite? LoadScenarioSprite_NX5(string file) => LoadScenarioSprite(AppConfig.ASSET_BUNDLE_SCENARIO_NX5, file);

    public Sprite? LoadScenarioSprite(string bundle, string file) => LoadSprite_Single(eCacheType.Temp, bundle, file);

    /// <summary>Looks for the shapes in this order, then for those of number 0, which suits all offers of its kind.</summary>
    private Sprite? LoadEventBanner(int contentId, int subId, params string[] shapes) =>
        shapes.Select(shape => LoadYearly(subId, number => Name("eb_{0:D4}_{1:D4}", contentId, number) + shape + AppManager.LanguagePlace))
            .FirstOrDefault(picture => picture is not null)
        ?? (subId == 0 ? null : LoadEventBanner(contentId, 0, shapes));

    private static int Origin(int unitId) => M_UNIT_PARAM.GetOriginUnitID(unitId);

    private static string Name(string format, params object[] numbers) => string.Format(CultureInfo.InvariantCulture, format, numbers);

    private static T? Localized<T>(string path, Func<string, string, T?> load)
        where T : class
    {
        var (bundle, item) = Split(path, lowerCase: false);
        if (!AssetBundleSystem.IsExistsAssetBundle(bundle))
        {
            return null;
        }

        if (!AppManager.IsLanguageFile(item))
        {
            return load(bundle, item);
        }

        var found = load(bundle, AppManager.GetLanguageFile(item));
        return found is null && AppManager.Instance.Language != eLanguage.JP
            ? load(bundle, AppManager.GetLanguageFileReplace(eLanguage.JP, item))
            : found;
    }

    private Sprite? Single(eCacheType type, string bundle, string format, params object[] numbers) =>
        LoadSprite_Single(type, bundle, Name(format, numbers));

    private Sprite[]? Frames(eCacheType type, string bundle, string format, params object[] numbers) =>
        LoadSprite_Multi(type, bundle, Name(format, numbers)) is { Length: > 0 } frames ? frames : null;

    private Sprite[]? UnitFrames(eCacheType type, string format, int unitId, int pattern = 0) =>
        Frames(type, AppConfig.ASSET_BUNDLE_UNIT, format, Origin(unitId), pattern);

    private Sprite UnitPicture(string format, int unitId, int pattern) =>
        Single(eCacheType.None, AppConfig.ASSET_BUNDLE_UNIT, format, Origin(unitId), pattern)
        ?? Single(eCacheType.Temp, AppConfig.ASSET_BUNDLE_UNIT, format, 0, 0)
        ?? _empty;
}
