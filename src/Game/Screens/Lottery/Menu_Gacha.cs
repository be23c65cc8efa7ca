using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The capsule fair: the home's face with a booth for each lottery that is open.</summary>
public sealed class Menu_Gacha : Menu_CubeBase
{
    /// <summary>With fewer lotteries the booths are large.</summary>
    private const int FewestMedium = 3;

    /// <summary>Above, between and below the booths. Few of them stand in the middle.</summary>
    private const float Between = 10;

    public ShortList m_Booths;
    public ScrollView m_ScrollView;

    private readonly StartTimeMonitoring m_StartTimeMonitoring = new();
    private List<GACHA_DETAIL> m_GachaDetailList;
    private Menu_GachaPopupWindow m_GachaDetail;

    public override void Setup() => LoadRequest();

    public override void CurrentExec()
    {
        if (m_GachaDetailList is null)
        {
            LoadRequest();
        }
        else if (m_StartTimeMonitoring.Check())
        {
            MakeGachaBanner();
        }
    }

    /// <summary>Opens a lottery; from then on it isn't new any more.</summary>
    public void Click_Banner(GACHA_DETAIL lottery)
    {
        if (m_GachaDetail.IsAlive())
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

        m_GachaDetail = Scene_MenuCube.Instance.PopupCreate<Menu_GachaPopupWindow>();
        m_GachaDetail.Setup(this, lottery);
    }

    /// <summary>A draw has changed a lottery. One that has nothing more to draw loses its booth.</summary>
    public void CheckUpdateGacha(GACHA_DETAIL lottery)
    {
        var booth = m_Booths.Node.AllBelow<Menu_GachaContent>().FirstOrDefault(booth => booth.IsCheckGacha(lottery));
        if (lottery.IsDisp(AppManager.UserData))
        {
            booth?.Refresh();
        }
        else
        {
            m_GachaDetail.Node.Destroy();
            booth?.DeleteUpdateGacha(MakeGachaBanner);
        }
    }

    private void LoadRequest()
    {
        if (AssetBundleSystem.IsComplete())
        {
            m_GachaDetailList = [];
            var list = new SERVER_TASK_GACHA_LIST();
            list.RequestGacha();
            AppManager.Server.Ask(this, list, Show);
        }
    }

    private void Show(SERVER_TASK_GACHA_LIST answer)
    {
        m_GachaDetailList = answer.m_GachaDetailList;
        MakeGachaBanner();
    }

    private void MakeGachaBanner()
    {
        m_StartTimeMonitoring.Reset();
        m_StartTimeMonitoring.AddDayReset();
        foreach (var lottery in m_GachaDetailList)
        {
            m_StartTimeMonitoring.Collection(lottery.m_GachaData.m_M_GACHA.m_StartDatetime);
        }

        var open = m_GachaDetailList.FindAll(lottery => lottery.IsDisp(AppManager.UserData));
        var height = open.Count * (open.Count < FewestMedium ? Menu_GachaContent.LargeHeight : Menu_GachaContent.MediumHeight);
        var free = m_ScrollView.Node.Size.Y - height - (open.Count * Between);
        m_Booths.m_Content.Get<VerticalLayout>().Padding = new Vector2(0, Math.Max(Between, free / 2));
        m_Booths.Fill(open, (Menu_GachaContent booth, GACHA_DETAIL lottery) => booth.Setup(lottery, open.Count < FewestMedium, Click_Banner));
        m_ScrollView.VerticalPosition = 1;
        UpdateGachaBatch();
    }

    private void UpdateGachaBatch() => Scene_MenuCube.Instance.TagFind_SetActive(
        "BATCH_SHOP_GACHA",
        !AppManager.UserData.m_T_USER_PROFILE.IsInTutorial && m_GachaDetailList.Exists(lottery => lottery.IsDisp(AppManager.UserData) && lottery.IsNew));
}
