namespace Quillmoor.Battle;

/// <summary>Effects and sounds of the unit.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Whether its steps are audible.</summary>
    public bool m_WalkSE { get; private set; } = true;

    /// <summary>An empty name plays nothing.</summary>
    public void PlaySE(string soundName)
    {
        if (!string.IsNullOrEmpty(soundName))
        {
            Context.Show.PlaySE(soundName);
        }
    }

    public void PlayBTSE(eBTSEID id) => Context.Show.PlaySE(id.ToString());

    public void CreateEffectOneShot(string effectName, Spot at, float? facing = null) =>
        Context.Show.CreateEffectOneShot(effectName, at, facing);

    public void SetColorAnim(ColorAnim anim) => Context.Show.SetColorAnim(this, anim);
}
