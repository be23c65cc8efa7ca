using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>An episode's place on the chapter's path.</summary>
[UsesAnimation("Story_Place", Sets = "EP_state wait start")]
public sealed class Story_Place : Component
{
    public Picture btn_episode;
    public Label m_Number;
    public Label m_Text_Title;
    public MessageLabel m_Text_Points;

    /// <summary>Whether the player has reached this episode.</summary>
    public bool IsReached { get; private set; }

    private Animator Look => Get<Animator>();

    /// <summary>Without an episode, the template's texts are kept.</summary>
    public void Setup(Sprite? picture, int number, M_STORY_BATTLE? episode)
    {
        btn_episode.Sprite = picture;
        m_Number.Text = number.ToString(CultureInfo.InvariantCulture);
        if (episode is not null)
        {
            m_Text_Title.Text = episode.GetTitle();
            m_Text_Points.SetLabelValue(episode.m_StoryPoint);
        }
    }

    public void SetLook(eEpisodeLook look)
    {
        IsReached = look is not (eEpisodeLook.Later or eEpisodeLook.Locked);
        Look.SetInt("EP_state", (int)look);
        Look.SetBool("wait", ChapterLook.Waits(look));
        Look.SetBool("start", true);
    }

    /// <summary>Starts the animation of new progress.</summary>
    public void Go() => Look.SetBool("wait", false);
}
