using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;

namespace Quillmoor.Workbench;

/// <summary>Fills the shared pieces in the template "Pieces", each kind with a row of examples.</summary>
internal static class PieceSamples
{
    public const string Template = "Pieces";

    public static void Fill(Node node)
    {
        Fill<UnitFace>(
            node,
            face => face.Setup(new T_UNIT_DATA { m_UnitID = 10, m_ClassID = 3, m_Level = 13 }),
            face => face.Setup(new T_UNIT_DATA { m_UnitID = 1, m_ClassID = 5, m_Level = 9 }),
            face => face.Setup(new T_UNIT_DATA { m_UnitID = 35, m_ClassID = 4, m_Level = 20 }),
            face => face.Setup(new T_UNIT_DATA { m_UnitID = 71 }));
        Fill<PlayerMark>(node, mark => mark.Setup(13, "Marigold"), mark => mark.Setup(2, "Sir Longname of Dale"));
        Fill<CostBox>(node, box => box.Setup(ITEM_ID.COIN, 1), box => box.Setup(10010, 24), box => box.Setup(30000, 3));
        Fill<Small_Prize>(
            node,
            prize => prize.Setup(eApplyType.ITEM, ITEM_ID.COIN, 1500),
            prize => prize.Setup(eApplyType.UNIT, 35, 1),
            prize => prize.Setup(eApplyType.EMBLEM, 3, 1),
            prize => prize.Setup(eApplyType.ITEM, 50101, 1));
        Fill<Stepper>(node, stepper => stepper.Setup(["8", "16", "32"], 0), stepper => stepper.Setup(["3,000", "5,000", "10,000"], 1));
        Fill<Price_Turn>(node, button => button.Setup(ITEM_ID.COIN, 60), button =>
        {
            button.Setup(ITEM_ID.ENERGY, 27);
            button.SetOpen(false);
        });
    }

    private static void Fill<T>(Node node, params Action<T>[] samples)
        where T : Component
    {
        foreach (var (piece, fill) in node.AllBelow<T>().Zip(samples))
        {
            fill(piece);
        }
    }
}
