using System.Globalization;
using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows a tip while something loads; changes it after 8 seconds or a tap.</summary>
public sealed class MessageTips : Component
{
    private const float NextTimer = 8;

    private static int _labelIndex;

    public Label m_Text;

    private float _nextTimer;

    public void PushMessage()
    {
        if (!Node.Active && NextMessage())
        {
            Node.Active = true;
        }
    }

    public void PopMessage() => Node.Active = false;

    public void Click_Next()
    {
        if (Node.Active)
        {
            NextMessage();
        }
    }

    protected override void OnStep()
    {
        _nextTimer += Time.Delta;
        if (_nextTimer > NextTimer)
        {
            Click_Next();
        }
    }

    /// <summary>Picks any tip at first, then mostly another one; occasionally the same again.</summary>
    private bool NextMessage()
    {
        _nextTimer = 0;
        const string countKey = "mesTips_000";
        var count = M_MESSAGE_MULTI_DICT.IsText(countKey) ? Util.IntTryParseDef(M_MESSAGE_MULTI_DICT.GetText(countKey), 0) : 0;
        if (count <= 0)
        {
            return false;
        }

        _labelIndex = _labelIndex == 0 ? RecordContext.Chance.Next(count) + 1 : ((_labelIndex - 1 + RecordContext.Chance.Next(count)) % count) + 1;
        m_Text.Text = M_MESSAGE_MULTI_DICT.GetText(
            string.Create(CultureInfo.InvariantCulture, $"mesTips_{_labelIndex:D3}"),
            AppDateTime.GetDuration((int)BattleContext.DoublePowerTime));
        return true;
    }
}
