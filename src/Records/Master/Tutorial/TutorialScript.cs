namespace Quillmoor.Records;

/// <summary>One command of a tutorial battle; each command uses only some of the values.</summary>
public sealed class TutorialScript
{
    /// <summary>Set by the battle: the command has run.</summary>
    [Unread] public bool ExecFlg;

    public string Command = "";
    public eTutorialCommand m_eCommand;
    public int Time;
    public float X;
    public float Y;
    public float Scale;
    public int ID;
    public int MaskNo;
    public int TexNo;
    public int Side = -1;
    public int Deck = -1;
    public int TargetUniqNo = -1;
    public int TargetUniqNo2 = -1;
    public int TargetUniqNo3 = -1;
    public int TargetID = -1;
    public bool TAPEXEC = true;

    /// <summary>Labels of messages.</summary>
    public string Str1 = "";

    public string Str2 = "";
    public int TYPE = -1;
    public int SWMASK;
    [Unread] public int SWTEX1;
    public int SWTEX2;
}
