using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Fades its node's picture in, shows it, fades it out and hides it, for the same time each.</summary>
public sealed class Menu_BgAnim : Component
{
    private const int Steps = 4;

    public float m_Intarval = 1.5f;

    private int _step;
    private float _time;

    protected override void OnStep()
    {
        _time += AppManager.DeltaTime;
        while (_time > m_Intarval)
        {
            _time -= m_Intarval;
            _step = (_step + 1) % Steps;
        }

        var done = _time / m_Intarval;
        var picture = Node.Get<Picture>();
        picture.Tint = picture.Tint.WithAlpha(_step switch { 0 => done, 1 => 1, 2 => 1 - done, _ => 0 });
    }
}
