namespace Quillmoor.Records;

/// <summary>Base of all master tables. The object that holds a table's rows is also the call that can load them.</summary>
public abstract class DB_TASK_TEMPLATE : AppServerTask
{
    protected DB_TASK_TEMPLATE(string table) : base("LoadData")
    {
        SetParam("mod", table);
    }

    public bool Load_End => IsStateOK;

    /// <summary>Reads the table from JSON that isn't the answer to this call.</summary>
    public virtual void ResourceJson(string json)
    {
    }

    /// <summary>Reads a table shipped with the game; its path is the parameter "mod".</summary>
    public bool Load_Resource(string json)
    {
        ResourceJson(json);
        SetStateOK();
        return true;
    }
}
