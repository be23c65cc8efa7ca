using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The home's capsule face, with a booth for each open lottery.</summary>
public sealed class Menu_Gacha : Menu_CubeBase
{
    /// <summary>With fewer lotteries than this, the booths are large.</summary>
    private const int FewestMedium = 3;

    public ShortList m_Booths;
    public ScrollView m_ScrollView;

    private readonly StartTimeMonitoring _startTimeMonitoring = new();
    private List<GACHA_DETAIL> _gachaDetailList;
    private IReadOnlyList<Menu_GachaContent> _booths = [];
    private Menu_GachaPopupWindow _gachaDetail;

    public override void Setup() => LoadRequest();

    public override void CurrentExec()
    {
        if (_gachaDetailList is null)
        {
            LoadRequest();
        }
        else if (_startTimeMonitoring.Check())
        {
            MakeGachaBanner();
        }
    }

    /// <summary>Opens a lottery, and clears its "new" mark.</summary>
    public void Click_Banner(GACHA_DETAIL lottery)
    {
        if (_gachaDetail.IsAlive())
        {
            return;
        }

        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        if (lottery.IsNew)
        {
            lottery.offNew();
            new SERVER_TASK_GACHA_DETAIL().RequestID(lottery.m_GachaData.m_M_GACHA.m_GachaID);
            UpdateGachaBatch();
        }

        _gachaDetail = Scene_MenuCube.Instance.PopupCreate<Menu_GachaPopupWindow>();
        _gachaDetail.Setup(this, lottery);
    }

    /// <summary>Call after a draw has changed a lottery. Removes its booth when there is nothing left to draw.</summary>
    public void CheckUpdateGacha(GACHA_DETAIL lottery)
    {
        var booth = _booths.FirstOrDefault(booth => booth.IsCheckGacha(lottery));
        if (lottery.IsDisp(AppManager.UserData))
        {
            booth?.Refresh();
        }
        else
        {
            _gachaDetail.Node.Destroy();
            booth?.DeleteUpdateGacha(MakeGachaBanner);
        }
    }

    private void LoadRequest()
    {
        if (AssetBundleSystem.IsComplete())
        {
            _gachaDetailList = [];
            var list = new SERVER_TASK_GACHA_LIST();
            list.RequestGacha();
            AppManager.Server.Ask(this, list, Show);
        }
    }

    private void Show(SERVER_TASK_GACHA_LIST answer)
    {
        _gachaDetailList = answer.m_GachaDetailList;
        MakeGachaBanner();
    }

    private void MakeGachaBanner()
    {
        // It would be hidden before its animation has ended. After that, all booths are updated anyway.
        if (_booths.Any(booth => booth.IsClosing))
        {
            return;
        }

        _startTimeMonitoring.Reset();
        _startTimeMonitoring.AddDayReset();
        foreach (var lottery in _gachaDetailList)
        {
            _startTimeMonitoring.Collection(lottery.m_GachaData.m_M_GACHA.m_StartDatetime);
        }

        var open = _gachaDetailList.FindAll(lottery => lottery.IsDisp(AppManager.UserData));
        _booths = m_Booths.Fill(
            open,
            (Menu_GachaContent booth, GACHA_DETAIL lottery) => booth.Setup(lottery, open.Count < FewestMedium, Click_Banner));

        // A few booths are centred vertically.
        var layout = m_Booths.m_Content.Get<VerticalLayout>();
        layout.Padding = default;
        var free = m_ScrollView.Node.Size.Y - layout.PreferredSize.Y;
        layout.Padding = new Vector2(0, Math.Max(layout.Spacing, free / 2));
        m_ScrollView.VerticalPosition = 1;
        UpdateGachaBatch();
    }

    private void UpdateGachaBatch() => Scene_MenuCube.Instance.TagFind_SetActive(
        "BATCH_SHOP_GACHA",
        !AppManager.UserData.m_T_USER_PROFILE.IsInTutorial
            && _gachaDetailList.Exists(lottery => lottery.IsDisp(AppManager.UserData) && lottery.IsNew));
}
