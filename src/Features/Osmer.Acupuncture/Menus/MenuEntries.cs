namespace Osmer.Acupuncture;

/// <summary>Reads what the lists of a view hold, in the language of the moment.</summary>
internal static class MenuEntries
{
    /// <summary>Lines by their ids or points by their spheres, each once and with its caption.</summary>
    public static List<(string Key, string Title)> Of(ACUModelView view) =>
    [
        .. NameLists.Split((OsmerAcuNounDefined.GetInstance().GetAcuNounByNoun(view.AcuNoun.NounNo) ?? view.AcuNoun).MenuList)
            .Select(entry => entry.Split('#')).Where(pieces => pieces.Length > 1).Select(pieces => (Key: pieces[0], Title: pieces[1])).DistinctBy(entry => entry.Key),
    ];

    public static List<OsmerAcuJlBuweiDefinition> LinesOf(ACUModelView view) => OsmerAcuJlBuweiDefined.GetInstance().GetJlListByIds(view.AcuNoun.JlList);

    public static string CodeOf(string sphere) => OsmerAcuSubmodelDefined.GetSubModelByQiu(sphere)?.code ?? "";
}
