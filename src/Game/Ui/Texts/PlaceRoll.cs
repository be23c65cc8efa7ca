using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Rolls the digits of a place in a ranking, in the text on its node, until they stop one by one. An animation sets the progress.
/// </summary>
public sealed class PlaceRoll : Component
{
    private const int FewestDigits = 3;

    /// <summary>How often the digits change in total.</summary>
    private const int Changes = 40;

    private int _place;

    /// <summary>1 when all digits have stopped.</summary>
    public float Done { get; set; } = 1;

    public void Setup(int place) => _place = place;

    /// <summary>The number shown at a progress between 0 and 1. The first digits stop first.</summary>
    public static int At(int place, float done)
    {
        var digits = place.ToString(CultureInfo.InvariantCulture).PadLeft(FewestDigits, '0').ToCharArray();
        var standing = (int)(Math.Clamp(done, 0, 1) * digits.Length);
        for (var i = standing; i < digits.Length; i++)
        {
            digits[i] = (char)('0' + (9 - ((int)(done * Changes * (i + 1)) % 10)));
        }

        return int.Parse(digits, CultureInfo.InvariantCulture);
    }

    protected override void OnStep()
    {
        if (_place > 0)
        {
            Node.Get<Label>().Text = M_MESSAGE_MULTI_DICT.GetRankingString(At(_place, Done));
        }
    }
}
