using System.Globalization;
using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <summary>Finds pictures and sounds that table rows refer to but that don't exist.</summary>
public sealed class AssetNameCheck(BuildFolder folder, TableFiles tables)
{
    /// <summary>One line for each fault. The tables must be loaded.</summary>
    public IEnumerable<string> Run() =>
        from asset in Stages().Concat(Items()).Concat(Emblems()).Concat(Units()).Concat(Sounds()).Concat(Events()).Concat(Lotteries())
            .Concat(Products()).Concat(Episodes()).Concat(Pages<M_STORY_SCENARIO>("scenario_qm")).Concat(Pages<M_SCENARIO_NX5>("scenario_nx5"))
        where !File.Exists(Path.Combine(folder.Made, asset.Path))
        select $"{asset.Row}: {asset.Path} doesn't exist";

    private static string Number(string format, params object[] numbers) => string.Format(CultureInfo.InvariantCulture, format, numbers);

    private static IEnumerable<(string Row, string Path)> Stages() =>
        M_STAGE_LIST.Instance.GetList().Select(s => ($"M_STAGE {s.m_StageID}", $"stage/{s.m_DataID}.png"));

    private static IEnumerable<(string Row, string Path)> Items() =>
        M_ITEM_DICT.Instance.GetDictionary().Keys.Select(id => ($"M_ITEM {id}", Number("item/item_{0:D5}_00.png", id)));

    private static IEnumerable<(string Row, string Path)> Emblems() =>
        M_EMBLEM_LIST.Instance.GetList().Select(e => ($"M_EMBLEM {e.m_EmblemID}", Number("emblem/emblem_{0:D6}.png", e.m_EmblemID)));

    private static IEnumerable<(string Row, string Path)> Units() =>
        M_UNIT_PARAM_DICT.Instance.GetDictionary().Keys
            .Select(id => ($"M_UNIT_PARAM {id}", Number("unit/unit_{0:D6}_icon.png", M_UNIT_PARAM.GetOriginUnitID(id))));

    private IEnumerable<(string Row, string Path)> Sounds() =>
        from unit in tables.Rows<M_UNIT_ANIM>(nameof(M_UNIT_ANIM))
        from sound in unit.AllSounds().Distinct()
        select ($"M_UNIT_ANIM {unit.m_UnitID}", $"sound/{sound}.ogg");

    /// <summary>An event's banners before, during and after it, and its strip on the home screen.</summary>
    private IEnumerable<(string Row, string Path)> Events() =>
        from banner in tables.Rows<M_EVENT_BANNER>(nameof(M_EVENT_BANNER))
        where banner.m_ID == M_EVENT_BANNER.LimitedBattle
        from shape in "abcs"
        select ($"M_EVENT_BANNER {banner.m_ID}-{banner.m_SubID}", Number("product/eb_{0:D4}_{1:D4}{2}_jp.png", banner.m_ID, banner.m_SubID, shape));

    private IEnumerable<(string Row, string Path)> Lotteries() =>
        from lottery in tables.Rows<M_GACHA>(nameof(M_GACHA))
        from part in new[] { "m_jp", "L_jp", "machine" }
        select ($"M_GACHA {lottery.m_GachaID}", Number("product/gacha_{0:D4}_{1}.png", lottery.m_GachaID, part));

    private IEnumerable<(string Row, string Path)> Products() =>
        from product in tables.Rows<M_SHOP>(nameof(M_SHOP))
        where product.m_IconName != ""
        let bundle = product.m_IconName.Contains("item_", StringComparison.Ordinal) ? "item" : "product"
        select ($"M_SHOP {product.m_ShopID}", $"{bundle}/{product.m_IconName}.png");

    private static IEnumerable<(string Row, string Path)> Episodes() =>
        M_STORY_BATTLE_LIST.Instance.GetList().Select(e => ($"M_STORY_BATTLE {e.m_Chapter}-{e.m_Episode}", $"scenario_qm/{e.m_BG}.png"));

    /// <summary>Pictures and music, which pages may leave out. An @ marks the game's common sounds.</summary>
    private IEnumerable<(string Row, string Path)> Pages<T>(string bundle)
        where T : M_STORY_SCENARIO =>
        from page in tables.Rows<T>(typeof(T).Name)
        from file in new[] { page.m_BG + ".png", page.m_BGM + ".ogg" }
        where file[0] != '.'
        select ($"{typeof(T).Name} {page.m_Chapter}-{page.m_Episode}-{page.m_Page}", file[0] == '@' ? $"sound/{file[1..]}" : $"{bundle}/{file}");
}
