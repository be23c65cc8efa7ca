using MessagePack;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The player's current battle, stored with the settings in case the game ends during it.</content>
public sealed partial class RelayConnectManager
{
    /// <summary>Does nothing outside a room.</summary>
    /// <param name="goesOn">Whether others are there, who finish the battle without the player.</param>
    public void SaveRoomData(int stage, bool goesOn = true)
    {
        if (Client?.Room is { } room)
        {
            Keep(azSerializer.Serialize(new RoomParam { enable = goesOn, name = room.Name, stage = stage }));
        }
    }

    public static void DeleteLastRoomData()
    {
        if (AppPlayerPrefs.Data.m_Node_Entering_Room.Length > 0)
        {
            Keep("");
        }
    }

    /// <summary>The battle that was never finished here.</summary>
    public static RoomParam GetLastRoomData() =>
        azSerializer.TryDeserialize<RoomParam>(AppPlayerPrefs.Data.m_Node_Entering_Room, out var room) && room is not null ? room : new RoomParam();

    private static void Keep(string room)
    {
        AppPlayerPrefs.Data.m_Node_Entering_Room = room;
        AppPlayerPrefs.SaveData();
    }

    [MessagePackObject(true)]
    public sealed class RoomParam
    {
        /// <summary>Whether others have fought on.</summary>
        public bool enable;

        public string name = "";
        public int stage;
    }
}
