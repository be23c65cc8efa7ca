using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The icon of a kind of unit, with an explanation when it is tapped.</summary>
public sealed class FeatureSign : Component
{
    public int m_Feature = 1;
    public Picture m_Sign;

    protected override void OnCreate()
    {
        m_Sign.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_FEATURE, m_Feature);
        Node.Get<PresetHelpWindow>().SetFeatureMessage(m_Feature);
    }
}
