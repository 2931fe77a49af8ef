namespace Osmer.Search;

/// <summary>What the host's commands do with named parts of the view in front; names that it lacks are passed over.</summary>
internal interface IFoundParts
{
    /// <summary>Calls back when the sets of these parts are there.</summary>
    void Load(List<string> names, Action loaded);

    /// <summary>Selects the parts in place of the selection, or beside it, and returns those that were found.</summary>
    List<Model> Select(List<string> names, bool adds);

    /// <summary>Brings found parts to the middle and keeps them as one group.</summary>
    void Centre(List<Model> found);

    void TellHostAbout(Model part);

    void ToggleHidden(List<string> names);

    /// <summary>Shows the parts alone and not lit.</summary>
    void Isolate(List<string> names);

    void Release(List<string> names);
}
