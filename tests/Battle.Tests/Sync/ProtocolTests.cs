using System.Reflection;
using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

public sealed class ProtocolTests
{
    private static readonly Type[] Said =
    [
        typeof(IRelay), typeof(IRelayListener), typeof(RelayMember), typeof(RelayRoomInfo), typeof(RelayRoomState), typeof(RoomProperties),
        typeof(SceneEvent), typeof(SyncEvents), typeof(eSyncCommand)
    ];

    /// <summary>
    /// Games that say other things to each other would begin battles that can't go on. After a change, raise the protocol and update the
    /// expected value here.
    /// </summary>
    [Fact]
    public void Changed_messages_between_players_need_a_new_protocol()
    {
        var all = Said.SelectMany(type => type.GetMembers().Where(member => member is FieldInfo || type.IsInterface).Select(Write)).Order(StringComparer.Ordinal);
        Assert.Equal("protocol 5, messages 7A521E84", $"protocol {VersionManager.Protocol}, messages {AppCrypt.GetMd5Hash(string.Join('\n', all))[..8]}");
    }

    private static string Write(MemberInfo member) =>
        $"{member.DeclaringType} {member} {(member is FieldInfo { IsLiteral: true } constant ? constant.GetRawConstantValue() : "")}";
}
