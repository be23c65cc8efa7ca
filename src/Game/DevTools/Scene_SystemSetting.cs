using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Settings of the program and its battles, page by page. Battles read their values when they start.</summary>
public sealed class Scene_SystemSetting : SingletonSceneBase<Scene_SystemSetting>
{
    public DevPanel m_Panel;

    private eState _state = eState.INIT;
    private CPU_DECK_DATA _cpuDeck;

    public enum eState
    {
        INIT = 0,
        MAIN = 1,
        LOAD = 2,
        END = 3,
    }

    public override void ExecScene()
    {
        switch (_state)
        {
            case eState.INIT:
                _cpuDeck = CPU_DECK_DATA.Load_DeckData();
                m_Panel.Show(
                    new DevPage(Say("システム", "System"), SystemRows),
                    new DevPage(Say("バトル", "Battle"), () => new FieldRows(typeof(AppGlobalParam)).All()),
                    new DevPage(Say("CPUデッキ", "Computer's deck"), DeckRows),
                    new DevPage(Say("保存データ", "Stored settings"), StoredRows));
                _state = eState.MAIN;
                break;
            case eState.LOAD when AppManager.Server.IsTaskEnd():
                AppManager.Instance.ChangeScene(nameof(AppManager.eScene.MenuCube), loadingInfo: true);
                _state = eState.END;
                break;
        }
    }

    public override bool AndroidBack()
    {
        Leave();
        return true;
    }

    public void Leave()
    {
        if (_state == eState.MAIN)
        {
            _state = eState.LOAD;
        }
    }

    private static string Say(string japanese, string english) => RecordContext.Localized(japanese, english);

    private static IEnumerable<DevRow> SystemRows()
    {
        var manager = AppManager.Instance;
        return
        [
            DevRow.Choice(
                Say("言語", "Language"), () => (int)manager.Language, language => manager.Language = (eLanguage)language,
                Say("日本語", "Japanese"), Say("英語", "English")),
            DevRow.Switch("FPS", () => manager.m_fps.Active, _ => manager.Click_FPS()),
            DevRow.Switch(Say("オートプレイ", "Computer plays for me"), () => manager.isAutoPlayMode, value => manager.isAutoPlayMode = value),
        ];
    }

    private IEnumerable<DevRow> DeckRows()
    {
        var cards = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values.Where(row => row.m_DisposeType == DisposeType.DECK).ToList();
        string[] names = [.. cards.Select(card => card.GetName())];
        return
        [
            DevRow.Press((Say("保存", "Save"), () => CPU_DECK_DATA.Save_DeckData(_cpuDeck))),
            .. _cpuDeck.m_ID.Select((_, place) => DevRow.Choice(
                DevRow.Written(place + 1),
                () => cards.FindIndex(card => card.m_UnitID == _cpuDeck.m_ID[place]),
                card => _cpuDeck.m_ID[place] = cards[card].m_UnitID,
                names)),
        ];
    }

    /// <summary>Only numbers and switches: the player's credentials stay hidden.</summary>
    private static IEnumerable<DevRow> StoredRows() =>
    [
        DevRow.Press((Say("保存", "Save"), AppPlayerPrefs.SaveData)),
        .. new FieldRows(typeof(PlayerPrefsData), () => AppPlayerPrefs.Data).All().Where(row => row.Name != nameof(PlayerPrefsData.m_UserID)),
    ];
}
