using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

public static partial class Util
{
    /// <summary>Draws an index; one with twice the weight is drawn twice as often.</summary>
    public static int LotteryList(IReadOnlyList<int> weights)
    {
        var left = RecordContext.Chance.Next(Math.Max(1, weights.Sum()));
        for (var i = 0; i < weights.Count; i++)
        {
            if (left < weights[i])
            {
                return i;
            }

            left -= weights[i];
        }

        Log.Error("LotteryList NG");
        return 0;
    }
}
