namespace Quillmoor.Game;

/// <content>Whether signing in has begun.</content>
public sealed partial class AppSocialServices
{
    public bool IsLoggedProcessStart => _state != eState.NONE;
}
