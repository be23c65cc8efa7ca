using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Opens a capsule and reveals its content. Lists of rewards also use it to present new units.</summary>
[UsesAnimation(Sets = "pattern skip falloff", Awaits = "end", States = "loop")]
public sealed class Menu_GachaUnit : Component, IUnitReveal
{
    /// <summary>Background of the revealed unit, with a colour for each class.</summary>
    public Picture m_Sky;

    public Rgba[] m_Skies = [];
    public Image_Change[] m_Capsule = [];

    /// <summary>First the white figure, then the coloured one.</summary>
    public Picture[] m_Figures = [];

    public Picture m_Unit_Name_Plate;
    public Picture m_Icon_Class;
    public Label m_Text_Name;
    public Node m_New;
    public Node m_NumStamp;
    public Label m_NumText;
    public Animator m_Animator;

    /// <summary>Jingles for each class.</summary>
    public SoundClip[] m_UnitAudios = [];

    private int _class = 1;

    public bool IsAnimLoop => m_Animator.State().Name == "loop";

    public bool IsAnimOut => m_Animator.GetBool("end");

    /// <param name="rewardMode">Whether it is part of a list of rewards, which shows the number of copies itself.</param>
    public static Menu_GachaUnit Create(Node parent, M_REWARD_APPLY reward, bool rewardMode)
    {
        var reveal = Util.Create<Menu_GachaUnit>(parent);
        reveal.Setup(reward, rewardMode);
        return reveal;
    }

    public void Setup(M_REWARD_APPLY reward, bool rewardMode)
    {
        var unit = reward.GetUnitParam();
        _class = Math.Max(unit?.m_ClassID ?? 1, 1);
        var images = AppManager.Resource;
        var picture = unit is not null ? images.LoadUnitPict(unit.m_UnitID, 0)
            : reward.m_ApplyType == eApplyType.EMBLEM ? images.LoadEmblemIcon(reward.m_ApplyID)
            : images.LoadItemIcon(reward.m_ApplyID, 0);
        foreach (var figure in m_Figures)
        {
            figure.Sprite = picture;
        }

        foreach (var part in m_Capsule)
        {
            part.ChangeIndex(Menu_GachaCapsule.Tier(unit));
        }

        var copies = reward.GetTotalNum();
        m_Sky.Tint = m_Skies[Math.Min(_class, m_Skies.Length) - 1];
        m_Unit_Name_Plate.Sprite = images.GetResAtlasSpr(eAtlas.UNIT_PLATE_CLASS, _class);
        m_Icon_Class.Sprite = images.GetResAtlasSpr(eAtlas.UNIT_ICON_CLASS, _class);
        m_Text_Name.Text = unit?.GetName() ?? reward.GetName();
        m_New.Active = reward.IsUnit_New;
        m_NumStamp.Active = copies > 1 && !rewardMode;
        m_NumText.Text = string.Create(CultureInfo.InvariantCulture, $"x{copies}");
        m_Animator.SetInt("pattern", _class switch { >= 4 => 2, 3 => 1, _ => 0 });
    }

    public void SetAnimSkip() => m_Animator.SetBool("skip", true);

    public void SetAnimOut() => m_Animator.SetBool("falloff", true);

    /// <summary>Called when the figure is coloured, so that the jingle doesn't reveal the unit too early.</summary>
    public void Land()
    {
        if (m_Animator.GetBool("skip"))
        {
            // The capsule would still be heard shaking or opening.
            AppManager.Audio.StopSE();
        }

        AppManager.Audio.StopJingle();
        AppManager.Audio.PlayJingle(m_UnitAudios[Math.Min(_class, m_UnitAudios.Length) - 1]);
    }
}
