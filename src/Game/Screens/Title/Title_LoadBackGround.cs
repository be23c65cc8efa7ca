using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Introduces units, one after another, while the player waits for the download.</summary>
public sealed class Title_LoadBackGround : Component
{
    private const float FirstWait = 5;
    private const float UnitTime = 10;

    /// <summary>The unit and its shadow, which use the same picture.</summary>
    public Picture[] m_UnitSprite = [];

    public Label m_UnitNameText;
    public Label m_UnitInfoText;
    public CanvasGroupChange m_CanvasGroupChange;
    public Group m_CanvasGroup;

    private eStep _step;
    private M_UNIT_BOOT_LIST _unitProfileBoot;
    private int _unitProfileIndex = -1;
    private double _unitProfileTime;

    private enum eStep
    {
        NONE = 0,
        BUNDLE_WAIT = 2,
        UNIT = 3,
        END = 4,
    }

    /// <param name="change_off">True if the player won't wait long enough for this.</param>
    public void Start_First(bool change_off)
    {
        if (AssetBundleSystem.GetNotExistFileNum() == 0 || change_off)
        {
            return;
        }

        Node.Active = true;
        Hide();
        if (_unitProfileBoot is null)
        {
            // The download doesn't need them, so nobody has to wait for them or hear that they can't come.
            AppManager.Server.Ask(this, new M_UNIT_BOOT_LIST { m_MaskOn = false }, list =>
            {
                AppManager.Server.NetwarkCheckTimeCall(1);
                _unitProfileBoot = list;
            });
        }

        _unitProfileTime = Time.Now;
        _step = eStep.BUNDLE_WAIT;
    }

    public void Stop()
    {
        _step = eStep.NONE;
        Hide();
        Node.Active = false;
    }

    public void Click_Unit()
    {
        if (_step == eStep.UNIT)
        {
            ShowNextUnit();
        }
    }

    protected override void OnStep()
    {
        switch (_step)
        {
            case eStep.BUNDLE_WAIT when _unitProfileBoot?.GetCount() > 0
                && Time.Since(_unitProfileTime) > FirstWait
                && AssetBundleSystem.IsExistsAssetBundle(AppConfig.ASSET_BUNDLE_UNIT):
                ShowNextUnit();
                m_CanvasGroupChange.ChangeStart(null, m_CanvasGroup);
                _step = eStep.UNIT;
                break;
            case eStep.UNIT:
                _unitProfileTime -= Time.Delta;
                if (_unitProfileTime < 0)
                {
                    ShowNextUnit();
                }

                break;
        }
    }

    private void Hide()
    {
        m_CanvasGroupChange.Reset();
        m_CanvasGroup.Opacity = 0;
        m_CanvasGroup.TakesTaps = false;
    }

    /// <summary>In the table's order.</summary>
    private void ShowNextUnit()
    {
        _unitProfileIndex = (_unitProfileIndex + 1) % _unitProfileBoot.GetCount();
        _unitProfileTime = UnitTime;
        var unit = _unitProfileBoot.FindIndex(_unitProfileIndex)!;
        m_UnitNameText.Text = unit.GetName();
        m_UnitInfoText.Text = unit.GetText();
        var picture = AppManager.Resource.LoadUnitPict(unit.m_UnitID, 0);
        foreach (var image in m_UnitSprite)
        {
            image.Sprite = picture;
        }
    }
}
