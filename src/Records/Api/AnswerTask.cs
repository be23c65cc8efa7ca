namespace Quillmoor.Records;

/// <summary>A call whose answer is read into the public fields of its class.</summary>
public abstract class AnswerTask : AppServerTask
{
    protected AnswerTask(string api, string? mode = null) : base(api)
    {
        if (mode != null)
        {
            SetParam(AppConfigParam.MODE, mode);
        }
    }

    public override void ResponseJson(string json) => JsonOverlay.Apply(json, this);
}
