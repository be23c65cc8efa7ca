using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>The field is distant and blurred behind the banners, and close and sharp during the battle.</content>
public sealed partial class Scene_Battle
{
    private const float CameraSizeStart = 11;
    private const float MaxBlurSize = 5;

    /// <summary>Blur and similar effects, for players who enable them.</summary>
    public Component[] m_PostEffects = [];

    /// <summary>Darkens the field behind the result.</summary>
    public Picture m_RawImage;

    private float _cameraSizeFixed;

    /// <summary>During the battle the cameras look slightly below the centre, so that the cards cover nothing.</summary>
    private float _cameraHeight;

    private float _blurRate;

    private IEnumerable<Camera> FieldCameras => [m_StageCamera, m_UnitCamera];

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

    /// <param name="near">From 0, showing the whole landscape, to 1, showing the battlefield.</param>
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
