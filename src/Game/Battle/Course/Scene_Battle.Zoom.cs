using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>The field lies far and soft behind the banners, and near and sharp in battle.</content>
public sealed partial class Scene_Battle
{
    private const float CameraSizeStart = 11;
    private const float MaxBlurSize = 5;

    /// <summary>Blur and the like, for players who want them.</summary>
    public Component[] m_PostEffects = [];

    /// <summary>Darkens the field behind the result.</summary>
    public Picture m_RawImage;

    private float _cameraSizeFixed;

    /// <summary>The cameras look a little below the middle in battle, so that the hand covers nothing.</summary>
    private float _cameraHeight;

    private float _blurRate;

    private IEnumerable<Camera> FieldCameras => [m_StageCamera, m_UnitCamera];

    /// <summary>Enables or disables every post-processing component.</summary>
    public void SetPostEffect(bool enable)
    {
        foreach (var effect in m_PostEffects)
        {
            effect.Enabled = enable;
        }
    }

    private void RememberZoom()
    {
        _cameraSizeFixed = m_StageCamera.HalfHeight;
        _cameraHeight = m_StageCamera.Node.LocalPosition.Y;
    }

    /// <param name="near">From 0, the whole land, to 1, the battlefield.</param>
    private void SetZoom(float near)
    {
        foreach (var camera in FieldCameras)
        {
            camera.HalfHeight = CameraSizeStart + (near * (_cameraSizeFixed - CameraSizeStart));
            camera.Node.LocalPosition = camera.Node.LocalPosition with { Y = near * _cameraHeight };
        }
    }

    private void SetBlur(float rate)
    {
        _blurRate = rate;
        foreach (var gauss in m_PostEffects.OfType<Gauss>())
        {
            gauss.maxBlurSize = rate * MaxBlurSize;
        }
    }
}
