using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The player's settings, the transfer to another device, and the game's information pages.</summary>
public sealed partial class Menu_OptionWindow : Menu_PopupWindowBase
{
    public Menu_OptionSwitch m_Opt_BGM;
    public Menu_OptionSwitch m_Opt_SE;

    /// <summary>Quality of the units' images.</summary>
    public Menu_OptionSwitch m_Opt_Unit;
    public Menu_OptionSwitch m_Opt_Post;

    /// <summary>Indexed by <see cref="ePage"/>.</summary>
    public Pages m_Pages;

    /// <summary>Indexed by <see cref="eLanguage"/>.</summary>
    public Image_Change[] m_LanguageButtons = [];

    public Label[] m_LanguageTexts = [];

    private eLanguage _language;

    private enum ePage
    {
        MAIN = 0,
        LANGUAGE = 1,
        TRANSFER = 2,
    }

    public static Rgba TextTint(bool isOn) => isOn ? Rgba.White : new Rgba(0.75f, 0.75f, 0.75f);

    /// <param name="index">The row's number; <see cref="OpenPage"/> handles those that open pages.</param>
    public void ClickBtn_Option(int index)
    {
        var options = AppPlayerPrefs.Data;
        switch (index)
        {
            case 1:
                AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
                options.m_Option_MuteBGM = !AppManager.Audio.IsMute(eVolGroup.VOL_BGM);
                AppPlayerPrefs.SaveData();
                AppManager.Audio.SetMute(eVolGroup.VOL_BGM, options.m_Option_MuteBGM);
                AppManager.Audio.SetMute(eVolGroup.VOL_JINGLE, options.m_Option_MuteBGM);
                break;
            case 2:
                options.m_Option_MuteSE = !AppManager.Audio.IsMute(eVolGroup.VOL_SE);
                AppPlayerPrefs.SaveData();
                AppManager.Audio.SetMute(eVolGroup.VOL_SE, options.m_Option_MuteSE);
                if (!options.m_Option_MuteSE)
                {
                    AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
                }

                break;
            case 3:
                AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
                ShowLanguage(CurrentLanguage);
                m_Pages.Turn((int)ePage.LANGUAGE);
                break;
            case 4:
                AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
                m_Pages.Turn((int)ePage.TRANSFER);
                break;
            case 97:
                ClickGamesService();
                break;
            case 98:
                AskAndSave("mesOption_100_13_notice", () => options.m_Option_UnitBandle = !options.m_Option_UnitBandle, AppManager.Instance.ReStart);
                break;
            case 99:
                AskAndSave(
                    "mesOption_100_14_notice",
                    () => options.m_Option_PostEffect = !options.m_Option_PostEffect,
                    () => Scene_MenuCube.Instance.SetPostEffect(options.m_Option_PostEffect));
                break;
            default:
                OpenPage(index);
                break;
        }
    }

    public void ClickBtn_Language(int language) => ShowLanguage((eLanguage)language);

    public void ClickBtn_LanguageOk()
    {
        if (AppManager.UserData.SendLanguage(_language))
        {
            AppManager.Server.AwaitUserData(this, () =>
            {
                Scene_MenuCube.Instance.ReloadOption();
                AppManager.Instance.ReloadScene();
            });
        }
        else
        {
            m_Pages.Turn((int)ePage.MAIN);
        }
    }

    public void ClickBtn_TransferChange() => Scene_MenuCube.Instance.PopupCreate<Menu_TransferPopup>();

    /// <summary>Returns from a page to the list, or closes the window from the list.</summary>
    public void ClickBackOrClose()
    {
        if (m_Pages.Current == (int)ePage.MAIN)
        {
            ClickClose();
        }
        else
        {
            ClickBack();
        }
    }

    public override bool AndroidBack()
    {
        if (IsMaskBlock())
        {
            return false;
        }

        ClickBackOrClose();
        return true;
    }

    public void ClickBack()
    {
        AppManager.Audio.PlaySE(eResSE.SE_CLICK);
        m_Pages.Turn((int)ePage.MAIN);
    }

    public void ClickCancelBack() => m_Pages.Turn((int)ePage.MAIN);

    protected override void OnCreate()
    {
        base.OnCreate();
        m_Opt_BGM.Setup(() => !AppManager.Audio.IsMute(eVolGroup.VOL_BGM));
        m_Opt_SE.Setup(() => !AppManager.Audio.IsMute(eVolGroup.VOL_SE));
        m_Opt_Unit.Setup(() => AppPlayerPrefs.Data.m_Option_UnitBandle);
        m_Opt_Post.Setup(() => AppPlayerPrefs.Data.m_Option_PostEffect);
        OutsidePages.ShowButtons(m_OutsideRows);
        ShowTransfer();
        ShowAccount();
    }

    private static eLanguage CurrentLanguage => (eLanguage)AppManager.UserData.m_T_USER_PROFILE.m_Language;

    private static void AskAndSave(string question, Action change, Action then) => AppManager.Instance.PopupMessage(
        Menu_MessagePopup.eMode.YES_NO,
        M_MESSAGE_MULTI_DICT.GetText(question),
        () =>
        {
            change();
            AppPlayerPrefs.SaveData();
            then();
        });

    private void ShowLanguage(eLanguage language)
    {
        _language = language;
        for (var i = 0; i < m_LanguageButtons.Length; i++)
        {
            m_LanguageButtons[i].ChangeIndex(i == (int)language ? 0 : 1);
            m_LanguageTexts[i].Tint = TextTint(i == (int)language);
        }
    }
}
