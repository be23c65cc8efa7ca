namespace Quillmoor.Records;

/// <summary>
/// Base of every master table. A table's holder keeps its rows and is at the same time the call that can load it.
/// </summary>
public abstract class DB_TASK_TEMPLATE : AppServerTask
{
    protected DB_TASK_TEMPLATE(string table) : base("LoadData")
    {
        SetParam("mod", table);
    }

    public bool Load_End => IsStateOK;

    /// <summary>Reads the table from JSON text that isn't the answer of this call.</summary>
    public virtual void ResourceJson(string json)
    {
    }

    /// <summary>Reads a table that is packaged with the game; its path is the parameter "mod".</summary>
    public bool Load_Resource(string json)
    {
        ResourceJson(json);
        SetStateOK();
        return true;
    }
}
