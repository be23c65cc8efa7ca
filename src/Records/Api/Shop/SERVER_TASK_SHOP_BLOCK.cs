namespace Quillmoor.Records;

/// <summary>Resets the purchase limit of a product.</summary>
public sealed class SERVER_TASK_SHOP_BLOCK() : AnswerTask("Shop")
{
    public T_BLOCK m_T_SHOP_BLOCK = new();
    public T_ITEM m_T_ITEM_ENERGY_PAY = new();
    public T_ITEM m_T_ITEM_ENERGY_FREE = new();

    public bool Request(int shopID)
    {
        SetParam(AppConfigParam.MODE, "Reset");
        SetParam(AppConfigParam.ID, shopID);
        return Request();
    }
}
