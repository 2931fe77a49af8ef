namespace Osmer.Core.Data;

/// <summary>Tells the menu lists of a view from the view rows in memory.</summary>
public sealed class RightMenuRmListDefined
{
    public static RightMenuRmListDefined GetInstance() => ViewerContext.Current.Shared<RightMenuRmListDefined>();

    public RightMenuRmListDefinition? GetRmList(string? nounNo) =>
        !string.IsNullOrEmpty(nounNo) && VevaNounDefined.GetInstance().GetNounDBData(nounNo) is { } view
            ? new(view.nounNo, view.rm_list, view.rm_layerlist_list)
            : null;

    public bool IsHaveCurrentNoun(string? nounNo) => GetRmList(nounNo) is not null;
}
