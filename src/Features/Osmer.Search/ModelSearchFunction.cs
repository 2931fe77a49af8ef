namespace Osmer.Search;

/// <summary>Finds parts in the open view. Being the last function to get ready, it also tells the host that the view stands.</summary>
public class ModelSearchFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : BaseNoUIModelFuction(mv, fid, defaultEventActive)
{
    public override bool TellsTitle => true;

    public override void WaitForUIInstanceAndDataLoad() => ModelView.SendEndTitleMsg();
}
