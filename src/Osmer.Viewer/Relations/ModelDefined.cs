namespace Osmer.Viewer.Relations;

/// <summary>Tells a structure's note to whoever has no access to the relations of his own.</summary>
[Offered]
public sealed class ModelDefined
{
    private readonly ResRelationDao relations = new ResRelationDaoImpl();

    public static ModelDefined GetInstance() => ViewerContext.Current.Shared<ModelDefined>();

    public string getModelNote(string smName) => relations.getModelNote(smName);
}
