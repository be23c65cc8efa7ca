using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows an explanation when its node is tapped.</summary>
public sealed partial class PresetHelpWindow : Component
{
    public string m_TitleLabel = "";
    public string m_InfoLabel = "";

    /// <summary>Distance of the balloon in units.</summary>
    public float m_OffsetY = 0.2f;

    public void SetMessage(string title, string body) => (m_TitleLabel, m_InfoLabel) = (title, body);

    public void SetDirectMessage(string title, string body) => SetMessage(HelpLabel.Direct(title), HelpLabel.Direct(body));

    public void SetItemMessage(int id) => SetBoth(HelpLabel.Item(id));

    public void SetEnergyMessage(int bought, int won) => SetMessage(HelpLabel.Item(ITEM_ID.ENERGY), HelpLabel.Energy(bought, won));

    public void SetEmblemMessage(int id) => SetBoth(HelpLabel.Emblem(id));

    public void SetRankMessage(int id, HelpLabel.RankTypeBitFlag rules) => SetBoth(HelpLabel.Rank(id, rules));

    public void SetFeatureMessage(int feature) => SetBoth(HelpLabel.Feature(feature));

    public void SetStatusMessage(int status) => SetBoth(HelpLabel.Status(status));

    protected override void OnEnable() => Node.GetOrAdd<Taps>().On(PointerEventKind.Click, OnMouseClick);

    /// <summary>Lets taps through to the nodes above.</summary>
    protected override void OnDisable() => Node.Get<Taps>().Off(PointerEventKind.Click, OnMouseClick);

    private void OnMouseClick(PointerEvent tap) =>
        AppManager.GetHelpWindow.Get<HelpWindow>().OpenWindow(Node, m_TitleLabel, m_InfoLabel, m_OffsetY);

    private void SetBoth(string label) => SetMessage(label, label);
}
