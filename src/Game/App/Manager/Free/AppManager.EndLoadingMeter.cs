namespace Quillmoor.Game;

/// <content>Ends the meter before the curtain rises.</content>
public sealed partial class AppManager
{
    public void EndLoadingMeter() => m_LoadingMater.Active = false;
}
