namespace Osmer.Marks;

/// <summary>One group of a tab of the model library.</summary>
public sealed record ListMenuData(string type_name, IReadOnlyList<MenuData> list)
{
    public string Caption => BrowserText.Pick(type_name, list[0].type_name_en);
}
