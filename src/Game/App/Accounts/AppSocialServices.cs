using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Signs the player in to the platform's games service. The game continues whatever the result.</summary>
public sealed partial class AppSocialServices : Component
{
    private eState _state;

    public enum eState
    {
        NONE = 0,
        LOGIN_REQ = 1,
        LOGIN_OK = 2,
        LOGIN_ERROR = 3,
    }

    public IGamesService Service { get; set; } = new GamesAccount();

    public bool LoggedIn => _state == eState.LOGIN_OK;

    public bool IsLoggedProcessEnd => _state != eState.LOGIN_REQ;

    public string UserID => Service.UserID ?? "-----";

    public string UserName => Service.UserName ?? LoginStateStr;

    public string LoginStateStr => _state switch
    {
        eState.NONE => "-NONE-",
        eState.LOGIN_REQ => "-REQ-",
        eState.LOGIN_OK => "-LOGIN-",
        _ => "-ERROR-",
    };

    /// <summary>
    /// Tries to sign in silently first. The game asks only once unprompted, since that opens the browser; later the player has to start it.
    /// </summary>
    /// <param name="callback">Receives the result of the sign-in, if one took place; may be null.</param>
    public void Login(bool isForceLogin, Action<bool>? callback)
    {
        _state = eState.LOGIN_REQ;
        Service.Authenticate(asks: false, known =>
        {
            if (known)
            {
                _state = eState.LOGIN_OK;
                callback?.Invoke(true);
            }
            else if (isForceLogin || (Service.IsThere && AppPlayerPrefs.IsRequestSocialLogin))
            {
                Service.Authenticate(asks: true, success => EndQuestion(isForceLogin, success, callback));
            }
            else
            {
                _state = Service.UserID is null ? eState.LOGIN_ERROR : eState.LOGIN_OK;
            }
        });
    }

    public void SignOut() => Service.SignOut();

    private void EndQuestion(bool isForceLogin, bool success, Action<bool>? callback)
    {
        _state = success || Service.UserID is not null ? eState.LOGIN_OK : eState.LOGIN_ERROR;
        if (!isForceLogin)
        {
            AppPlayerPrefs.IsRequestSocialLogin = false;
            AppPlayerPrefs.SaveData();
        }

        callback?.Invoke(success);
    }
}
