namespace Quillmoor.Game;

/// <content>The key to the player's micro-blogging account.</content>
public static partial class AppPlayerPrefs
{
    public static string AccsessTokenTwitter
    {
        get => Decipher(Data.m_AccessToken_Twitter);
        set => Data.m_AccessToken_Twitter = _crypt.EncryptPrefs(value);
    }

    public static string AccessTokenSecretTwitter
    {
        get => Decipher(Data.m_AccessTokenSecret_Twitter);
        set => Data.m_AccessTokenSecret_Twitter = _crypt.EncryptPrefs(value);
    }
}
