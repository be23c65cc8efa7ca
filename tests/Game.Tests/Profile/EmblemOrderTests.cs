using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

public sealed class EmblemOrderTests
{
    [Fact]
    public void The_rarest_emblems_come_first_and_rarities_without_any_are_left_out()
    {
        var rare = M_EMBLEM_LIST.Instance.FindList(EMBLEM_TYPE.RARE_3)[0];
        var special = M_EMBLEM_LIST.Instance.FindList(EMBLEM_TYPE.EXTRA)[0];
        var player = new T_USER_DATA
        {
            m_T_EMBLEM = [new T_EMBLEM { m_EmblemID = rare.m_EmblemID }, new T_EMBLEM { m_EmblemID = special.m_EmblemID }],
        };

        Assert.Equal([EMBLEM_TYPE.EXTRA, EMBLEM_TYPE.RARE_3, EMBLEM_TYPE.RARE_1], EmblemOrder.GroupsOf(player).Select(group => group.Type));
        Assert.Same(rare, Assert.Single(EmblemOrder.GroupsOf(player).ElementAt(1).Emblems));
    }
}
