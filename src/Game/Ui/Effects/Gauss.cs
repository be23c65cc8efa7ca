using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Blurs the image of the camera on its node while enabled.</summary>
public sealed partial class Gauss : Component
{
    private float _maxBlurSize = 20;

    /// <summary>Radius of the blur; 0 and less keep the image sharp.</summary>
    public float maxBlurSize
    {
        get => _maxBlurSize;
        set
        {
            _maxBlurSize = value;
            Apply();
        }
    }

    protected override void OnEnable() => Apply();

    protected override void OnDisable() => Apply();

    /// <summary>The camera's blur is logarithmic.</summary>
    private void Apply()
    {
        if (Node?.Find<Camera>() is { } camera)
        {
            camera.Blur = IsRunning ? MathF.Log2(1 + Math.Max(_maxBlurSize, 0)) : 0;
        }
    }
}
