namespace Quillmoor.Engine;

public enum SoundGroup
{
    Music,
    Jingle,
    Effects,
}
