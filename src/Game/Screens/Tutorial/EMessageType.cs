namespace Quillmoor.Game;

/// <summary>Hints that each player sees once. The value is the bit in which the server stores that.</summary>
public enum EMessageType
{
    eTeam001 = 0,
    eTeam002 = 1,
    eTeam003 = 2,
    eStory001 = 3,
    eGacha001 = 4,
    eShop001 = 5,
    eFriend001 = 6,
    eFriend002 = 7,
    eRanking001 = 8,
    eQuest001 = 9,
    eSpecial001 = 10,
    eChara001 = 11,
    eEmblem001 = 12,
    eProfile001 = 13,
    eProfile002 = 14,
    eProfile003 = 15,
    eCorrelation001 = 16,
    ePresentBox001 = 17,
    eOption001 = 18,
    eRankUp001 = 19,
    eRankUp002 = 20,
}
