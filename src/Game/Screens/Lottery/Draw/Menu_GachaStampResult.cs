using System.Collections;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Shows the stamp earned by a draw being put on the player's card, and its reward. A full card is replaced by the next one.
/// </summary>
[UsesAnimation(Sets = "stamp turn leave", Awaits = "ready stamped turned end")]
public sealed class Menu_GachaStampResult : Ceremony
{
    public Menu_GachaStampCard m_StampCard;
    public Menu_GachaStampCard m_NextCard;

    /// <summary>The card's final position.</summary>
    public Node m_Cards;

    /// <summary>The stamp, which hovers over the next place and is pressed down there.</summary>
    public Node m_Tool;

    public Node m_ItemNode;
    public Label m_TextName;
    public Node m_RewardNode;
    public Animator m_Animator;

    public IEnumerator Play(GACHA_DATA lottery, IReadOnlyList<M_GACHA_STAMP> cards, IReadOnlyList<M_REWARD_APPLY> rewards)
    {
        Node.Active = true;
        m_Animator.Speed = 1;
        m_RewardNode.DestroyChildren();
        m_ItemNode.Active = false;
        var (card, before, isFull) = StampCards.LastStamp(lottery, cards);
        var places = m_StampCard.Setup(card, cards.Count, before, isCurrent: true);
        m_NextCard.Node.Active = isFull;
        m_NextCard.Setup(lottery, StampCards.Current(lottery, cards), cards.Count);

        // The card's layout positions its rewards at the end of the frame.
        yield return Wait.EndOfFrame;
        yield return null;

        // A card may have more rewards than places.
        var place = places[Math.Min(before, places.Count - 1)];
        m_Tool.LocalPosition = m_Cards.LocalPosition + m_StampCard.Node.ToLocal(place.Node.Position);
        yield return Reach("ready");
        m_Animator.SetBool("stamp", true);
        yield return Reach("stamped");
        place.SetStamped(true);
        foreach (var reward in rewards.SelectMany(RewardOrder.Parts).DefaultIfEmpty())
        {
            yield return ShowReward(reward);
            yield return UntilTap();
            m_RewardNode.DestroyChildren();
            m_ItemNode.Active = false;
        }

        if (isFull)
        {
            m_Animator.SetBool("turn", true);
            yield return Reach("turned");
            yield return UntilTap();
        }

        m_Animator.SetBool("leave", true);
        yield return Reach("end");
        Node.Active = false;
    }

    private IEnumerator Reach(string moment) => Until(() => m_Animator.GetBool(moment), () => m_Animator.Speed = 3);

    private IEnumerator ShowReward(M_REWARD_APPLY? reward)
    {
        if (reward is null)
        {
            yield break;
        }

        var content = Battle_ResultRewardContent.CreateSetup(m_RewardNode);
        content.SetupStampMode();
        content.Setup(reward, 0, 1, dataFlag: true, isEnableHelp: true);
        content.m_TextName.Enabled = false;
        m_ItemNode.Active = true;
        m_TextName.Text = reward.IsUnit ? reward.GetName() : $"{reward.GetName()} x{reward.GetTotalNum()}";
        yield return Until(() => content.IsNext, () => content.Tap(true));
    }
}
