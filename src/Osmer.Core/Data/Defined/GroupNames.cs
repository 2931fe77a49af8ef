using Newtonsoft.Json.Linq;

namespace Osmer.Core.Data;

/// <summary>Hosts, views and marks may name a group, such as all intervertebral discs, where a part is expected: it stands for its members.</summary>
public static class GroupNames
{
    /// <summary>The names with the members of each group in its place.</summary>
    /// <param name="isPart">Tells the names that stay: a group that has been cut as a whole is a part under its own name.</param>
    public static List<string> Resolve(IEnumerable<string> names, Predicate<string>? isPart = null) =>
        [.. names.SelectMany(name => isPart?.Invoke(name) != true && MembersOf(name) is [_, ..] members ? members : [name]).Distinct()];

    /// <summary>The same for the parts of a view's row. A member that is named itself keeps its own state.</summary>
    public static string ResolveInView(string submodelList)
    {
        if (Json.ParseObject(submodelList) is not { } parts) return submodelList;
        List<JProperty> groups = [.. parts.Properties().Where(entry => MembersOf(entry.Name).Length > 0)];
        foreach (var group in groups)
        {
            group.Remove();
            foreach (var member in MembersOf(group.Name)) parts.TryAdd(member, group.Value);
        }

        return groups.Count > 0 ? Json.TextOf(parts) : submodelList;
    }

    /// <summary>The same for the entries of a snapshot. The place of a group tells nothing about that of a member, but they are pulled together.</summary>
    public static List<modelState> Resolve(List<modelState> states)
    {
        var named = states.Select(state => state.N).ToHashSet();
        return [.. states.SelectMany(state => MembersOf(state.N) is [_, ..] members
            ? members.Where(named.Add).Select(member => new modelState { N = member, T = state.T, Way = state.Way })
            : [state])];
    }

    private static string[] MembersOf(string? name) => VevaSubmodeParentDefined.GetInstance(false).GetChildModelListByParentName(name ?? "");
}
