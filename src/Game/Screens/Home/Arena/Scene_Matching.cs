using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Looks for opponents; until the battle begins the player can still turn back. So far nobody else can be reached: when the search has
/// taken its time, the computer plays the others.
/// </summary>
[UsesAnimation(Sets = "start")]
public sealed class Scene_Matching : SingletonSceneBase<Scene_Matching>
{
    public Picture m_King;
    public Menu_EmblemContent m_Emblem;
    public Label m_Name;
    public MessageLabel m_Search;
    public MessageTips m_MessageTips;
    public Animator m_Animator;

    private eState m_State;
    private float m_TimeOutTimer;

    private enum eState
    {
        INIT,
        MAIN,
        END,
    }

    public override bool InitScene()
    {
        if (!base.InitScene())
        {
            return false;
        }

        var user = AppManager.UserData;
        m_King.Sprite = AppManager.Resource.LoadUnitPict(user.GetMainUnitID(eMainUnit.King), 0);
        m_Emblem.SetupNoResponse(user.m_T_USER_PROFILE.m_Emblem);
        m_Name.Text = AppManager.GameData.PlayerName;
        m_Search.SetLabelWaitFont("mesMatching_Search");
        m_MessageTips.PushMessage();
        return true;
    }

    public override void ExecScene()
    {
        switch (m_State)
        {
            case eState.INIT:
                var settings = M_SYSTEM.Setting;
                m_TimeOutTimer = settings.MATCH_TIMEOUT_BASETIME + (Util.Chance.NextSingle() * settings.MATCH_TIMEOUT_RANDTIME);
                m_Animator.SetBool("start", true);
                AppManager.Instance.m_MatchingStartTime = AppDateTime.GetNow();

                // What every battle needs loads while the player waits.
                ResourcePreload.SetPreloadGlobal_BattleCommonCache(true);
                m_State = eState.MAIN;
                break;
            case eState.MAIN when !CheckUpdateCashCtrl():
                m_TimeOutTimer -= Time.Delta;
                if (m_TimeOutTimer <= 0)
                {
                    Leave(AppManager.eScene.Battle);
                }

                break;
        }
    }

    public override bool AndroidBack()
    {
        var canCancel = m_State == eState.MAIN;
        OnClickCancel();
        return canCancel;
    }

    public void OnClickCancel()
    {
        if (m_State == eState.MAIN)
        {
            AppManager.Audio.PlaySE(eResSE.SE_CANCEL);
            AppManager.Instance.m_MatchingStartTime = null;
            Leave(AppManager.eScene.MenuCube);
        }
    }

    private void Leave(AppManager.eScene scene)
    {
        m_State = eState.END;
        AppManager.Instance.ChangeScene(scene.ToString(), loadingInfo: true);
    }
}
