namespace Quillmoor.Game;

/// <summary>Shows one sprite of a sheet that is loaded when first needed.</summary>
public sealed class Image_Change_Multi : Image_Change
{
    public string m_FileName = "";

    private bool _load;

    public override void ChangeIndex(int index)
    {
        if (!_load)
        {
            _load = true;
            m_sprite = AppManager.Resource.LoadSprite_Multi(eCacheType.Temp, m_FileName);
        }

        base.ChangeIndex(index);
    }
}
