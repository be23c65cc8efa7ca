using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Players' changes to their profile. Each call's mode is the name of the member to change.</summary>
public sealed class ProfileCalls(PlayerStore players, NameCheck names, Tutorial tutorial, TimeLine timeLine, FriendRules friends)
{
    private const int HighestBit = 31;

    public void AddTo(CallDesk desk)
    {
        desk.Add("UserProfile", nameof(T_USER_PROFILE.m_DisplayName), DisplayName);
        desk.Add("UserProfile", nameof(T_USER_PROFILE.m_Language), Language);
        desk.Add("UserProfile", nameof(T_USER_PROFILE.m_DeckSelected), DeckSelected);
        desk.Add("UserProfile", nameof(T_USER_PROFILE.m_Emblem), Emblem);
        desk.Add("UserProfile", nameof(T_USER_PROFILE.m_TutorialFlag), TutorialFlag);
        desk.Add("UserProfile", nameof(T_USER_PROFILE.m_OneshotTutorialFlag), OneshotTutorialFlag);
        desk.Add("UserProfile", nameof(T_USER_PROFILE.m_NewsFlag), NewsFlag);
        desk.Add("UserProfile", nameof(T_USER_PROFILE.m_StatusFlag), StatusFlag);
        desk.Add("UserProfile", nameof(T_USER_PROFILE.m_TwitterProfileImageURL), ProfileImage);
        desk.Add("UserProfile", nameof(T_USER_DATA.m_FirebaseTokenID), PushToken);
        desk.Add("UserProfile", nameof(T_USER_DATA.m_DynamicLink), InvitationLink);
        desk.Add("UserProfile", nameof(T_USER_DATA.m_DynamicLink_ChanceBattle), ChanceBattleLink);
        desk.Add("UserProfile", "m_IntroducerID", Introducer);
    }

    private static Answer Profile(Player player) => new Answer().WithProfile(player);

    /// <summary>If a name is refused, the answer contains the old one, which the client then shows again.</summary>
    private Answer DisplayName(ApiCall call, Player player)
    {
        var name = call.Typed(AppConfigParam.ID).Trim();
        var verdict = names.Check(name);
        if (verdict == eNameCheck.SUCCESS)
        {
            player.Profile.m_DisplayName = name;
        }

        return new Answer { [nameof(T_USER_DATA.m_NGWordCode)] = (int)verdict }.WithProfile(player);
    }

    private static Answer Language(ApiCall call, Player player)
    {
        player.Profile.m_Language = (int)call.Language(AppConfigParam.ID);
        return Profile(player);
    }

    private static Answer DeckSelected(ApiCall call, Player player)
    {
        player.Profile.m_DeckSelected = DeckCalls.Slot(player, call.Number(AppConfigParam.ID)).m_DeckID;
        return Profile(player);
    }

    private static Answer Emblem(ApiCall call, Player player)
    {
        var id = call.Number(AppConfigParam.ID);
        if (M_EMBLEM_LIST.Instance.FindID(id) is not { } emblem
            || (emblem.m_InitProFlag != 1 && !Holdings.HasEmblem(player, id)))
        {
            throw new Refusal(eRefusal.NOT_NOW, $"emblem {id} isn't the player's");
        }

        player.Profile.m_Emblem = id;
        return Profile(player);
    }

    private Answer TutorialFlag(ApiCall call, Player player)
    {
        var given = tutorial.Enter(player, (eTutorial)call.Number(AppConfigParam.ID));
        return new Answer { [nameof(TUTORIAL_REWARD_TASK.m_RewardList)] = given }.WithProfile(player).WithHoldings(player);
    }

    private static Answer OneshotTutorialFlag(ApiCall call, Player player)
    {
        player.Profile.m_OneshotTutorialFlag |= 1 << Bit(call);
        return Profile(player);
    }

    private static Answer NewsFlag(ApiCall call, Player player)
    {
        player.Data.SetNewsFlag(Bit(call), call.Flag(AppConfigParam.TYPE));
        return Profile(player);
    }

    private static Answer StatusFlag(ApiCall call, Player player)
    {
        player.Data.SetStatusFlag(Bit(call), call.Flag(AppConfigParam.TYPE));
        return Profile(player);
    }

    /// <summary>
    /// Stores only safe web addresses, and an empty one otherwise; clients load images only from the service itself. The emblem that shows
    /// the image is given and taken with it.
    /// </summary>
    private static Answer ProfileImage(ApiCall call, Player player)
    {
        var address = call.Typed(AppConfigParam.ID);
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme != Uri.UriSchemeHttps)
        {
            address = "";
        }

        player.Profile.m_TwitterProfileImageURL = address;
        var others = player.Data.m_T_EMBLEM.Where(emblem => emblem.m_EmblemID != M_EMBLEM.ProfilePicture);
        player.Data.m_T_EMBLEM = address == "" ? [.. others] : [.. others, new T_EMBLEM { m_EmblemID = M_EMBLEM.ProfilePicture }];
        if (address == "" && player.Profile.m_Emblem == M_EMBLEM.ProfilePicture)
        {
            player.Profile.m_Emblem = M_EMBLEM_LIST.Instance.GetList().Find(emblem => emblem.m_InitProFlag == 1)?.m_EmblemID ?? 0;
        }

        return Profile(player).WithHoldings(player);
    }

    private static Answer PushToken(ApiCall call, Player player)
    {
        player.Data.m_FirebaseTokenID = call.Text(AppConfigParam.ID);
        return [];
    }

    private Answer InvitationLink(ApiCall call, Player player)
    {
        if (player.Data.m_DynamicLink == "")
        {
            player.Data.m_DynamicLink = DynamicLink.Make(DynamicLink.Invite, player.Data.m_UserCode);
            timeLine.Add(new T_TIME_LINE { m_UserID = player.ID, m_Action = T_TIME_LINE.eAction.INVITE_POST });
        }

        return new Answer { [nameof(T_USER_DATA.m_DynamicLink)] = player.Data.m_DynamicLink };
    }

    private static Answer ChanceBattleLink(ApiCall call, Player player)
    {
        player.Data.m_DynamicLink_ChanceBattle = DynamicLink.Make(DynamicLink.Invite, player.Data.m_UserCode);
        return new Answer { [nameof(T_USER_DATA.m_DynamicLink_ChanceBattle)] = player.Data.m_DynamicLink_ChanceBattle };
    }

    /// <summary>
    /// Sets, only once, who invited the player, and asks them for friendship. An empty profile means that the code doesn't exist.
    /// </summary>
    private Answer Introducer(ApiCall call, Player player)
    {
        var introducer = players.FindCode(call.Typed(AppConfigParam.ID));
        if (introducer is null || introducer.ID == player.ID || player.Data.m_IntroducerUserCode != "")
        {
            return new Answer { [nameof(INTRODUCER_TASK.m_IntroducerUSER)] = new T_USER_PROFILE() };
        }

        player.Data.m_IntroducerUserCode = introducer.Data.m_UserCode;
        introducer.Data.m_InviteCount++;
        players.Save(introducer);
        timeLine.Add(new T_TIME_LINE { m_UserID = player.ID, m_ToUserID = introducer.ID, m_Action = T_TIME_LINE.eAction.INVITE_OK });
        friends.Push(player, introducer.ID);
        return new Answer
        {
            [nameof(INTRODUCER_TASK.m_IntroducerUserCode)] = introducer.Data.m_UserCode,
            [nameof(INTRODUCER_TASK.m_IntroducerUSER)] = introducer.Profile
        };
    }

    private static int Bit(ApiCall call) => call.Number(AppConfigParam.ID) is >= 0 and <= HighestBit and var bit
        ? bit
        : throw new Refusal(eRefusal.UNVERIFIED, "there is no such flag");
}
