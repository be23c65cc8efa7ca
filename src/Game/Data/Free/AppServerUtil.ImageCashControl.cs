namespace Quillmoor.Game;

/// <content>What makes a new version of a picture on the web another address.</content>
public sealed partial class AppServerUtil
{
    public static string ImageCashControl => $"?{gCASH_CTRL_VER}";
}
