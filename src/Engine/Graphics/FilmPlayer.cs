namespace Quillmoor.Engine;

/// <summary>Plays a film on its node's <see cref="Picture"/>.</summary>
public sealed class FilmPlayer : Component
{
    private Film? _film;

    /// <summary>All frames are written to the same texture, so the GPU needs space for only one.</summary>
    private Texture? _screen;

    private float _time;
    private int _shown;

    /// <summary>Raised after the last frame.</summary>
    public event Action? Ended;

    public bool IsPlaying { get; private set; }

    /// <summary>Shows the first frame without playing.</summary>
    public void Prepare(Film film)
    {
        (_film, _screen) = (film, film.Picture(0));
        Node.Get<Picture>().Sprite = _screen.Whole;
        Seek(0);
    }

    public void Play() => IsPlaying = _film is not null;

    public void Pause() => IsPlaying = false;

    public void Seek(float seconds)
    {
        (_time, _shown) = (seconds, -1);
        IsPlaying = false;
        Show();
    }

    protected internal override void OnStep()
    {
        if (!IsPlaying)
        {
            return;
        }

        _time += Time.Delta;
        Show();
        if (_time >= _film!.Seconds)
        {
            IsPlaying = false;
            Ended?.Invoke();
        }
    }

    private void Show()
    {
        if (_film is { } film && film.PictureAt(_time) is var number && number != _shown)
        {
            _shown = number;
            film.Picture(number).Pixels.CopyTo(_screen!.Pixels, 0);
            _screen.MarkChanged(0, _screen.Height - 1);
        }
    }
}
