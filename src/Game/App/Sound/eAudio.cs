namespace Quillmoor.Game;

public enum eAudio
{
    AUDIO_BGM = 0,
    AUDIO_JINGLE = 1,
    AUDIO_SE = 2,
    AUDIO_NUM = 3,
}
