namespace Osmer.Special;

/// <summary>The joints, in the order of the table of views.</summary>
public sealed class JGCSDefined
{
    /// <summary>Read anew each time: they are few, and so they follow the language and every update.</summary>
    public List<JGCSDefinition> list =>
    [
        .. DBUtils._DBInstance().ExecuteQuery($"SELECT nounNo, nounName, cameraDistance, sceneType FROM veva_noun WHERE sceneType ='JGCS'")
            .Select(row => new JGCSDefinition(row["nounNo"], row["nounName"], row["sceneType"], row["cameraDistance"])),
    ];

    public static JGCSDefined GetInstance() => ViewerContext.Current.Shared<JGCSDefined>();
}
