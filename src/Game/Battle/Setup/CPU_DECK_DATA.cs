using MessagePack;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A fixed deck for the computer, selected by developers and stored on their device.</summary>
[MessagePackObject(true)]
public sealed class CPU_DECK_DATA
{
    public const int DECK_NUM = 8;

    /// <summary>The units in deck order; 0 for empty slots.</summary>
    public int[] m_ID = [];

    public CPU_DECK_DATA() => DeckInit();

    /// <summary>The stored deck, or the game's first cards if there is no valid one.</summary>
    public static CPU_DECK_DATA Load_DeckData() =>
        azSerializer.TryDeserialize<CPU_DECK_DATA>(AppPlayerPrefs.Data.d_DECK_DATA_KEY, out var deck) && deck?.IsDeckDataCheck() == true
            ? deck
            : new CPU_DECK_DATA();

    public static void Save_DeckData(CPU_DECK_DATA deck)
    {
        AppPlayerPrefs.Data.d_DECK_DATA_KEY = azSerializer.Serialize(deck);
        AppPlayerPrefs.SaveData();
    }

    public void DeckInit()
    {
        m_ID = new int[DECK_NUM];
        var count = 0;
        foreach (var row in M_UNIT_PARAM_DICT.Instance.GetDictionary().Values)
        {
            if (count < DECK_NUM && row.IsStartUnit && row.m_DisposeType == DisposeType.DECK)
            {
                m_ID[count++] = row.m_UnitID;
            }
        }
    }

    public bool IsDeckDataCheck() =>
        m_ID is { Length: DECK_NUM } && Array.TrueForAll(m_ID, id => M_UNIT_PARAM_DICT.Instance.Find(id) is not null);
}
