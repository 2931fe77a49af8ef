namespace Osmer.Special;

/// <summary>Keeps the group of trigger points that the user chose last, for the scene that shows one of them.</summary>
public sealed class CFDDefined
{
    public trigger_relation? CurrentRelation { get; private set; }

    public static CFDDefined GetInstance() => ViewerContext.Current.Shared<CFDDefined>();

    public trigger_relation? GetRelationBypifuNo(string pifuNo) =>
        ChangeTriggerRelation(CFDRelationDefined.GetInstance().GetTriggerRelationInfoByName(pifuNo, CfdType.pifu));

    /// <summary>A part of the body or a complaint begins with its first point, a piece of skin with none.</summary>
    public trigger_relation? ChangeTriggerRelation(trigger_relation? relation)
    {
        if (relation is null) return null;
        relation.triggerSubmodelList = CFDSubmodelDefined.GetInstance().GetTriggerSubmodels(relation.trigger_no_list.Split(','));
        relation.currentSubmodel = relation.type switch
        {
            nameof(CfdType.pifu) => null,
            nameof(CfdType.area) or nameof(CfdType.scheme) => relation.triggerSubmodelList.FirstOrDefault(),
            _ => relation.currentSubmodel,
        };
        return CurrentRelation = relation;
    }

    /// <summary>Reads the current relation and its point again, in the language that is set now.</summary>
    public void TakeLanguage()
    {
        if (CurrentRelation is not { currentSubmodel: var point } before) return;
        ChangeTriggerRelation(CFDRelationDefined.GetInstance().Renewed(before))?.currentSubmodel =
            point is null ? null : CFDSubmodelDefined.GetInstance().GetTriggerSubmodel(point.trigger_no);
    }

    public void Exit() => CurrentRelation = null;
}
