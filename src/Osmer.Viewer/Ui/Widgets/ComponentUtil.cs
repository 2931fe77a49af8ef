/*
 * Each method sets the patterns on a new time component before adding it to the entity, so its
 * first update already writes in them.
 */
namespace Osmer.Viewer.Ui;

/// <summary>Puts running times on the texts of panels.</summary>
[Offered]
public static class ComponentUtil
{
    public static LeftTimeTxt AddLeftTimeComponent(Entity obj, string modeString) => obj.AddComponent(new LeftTimeTxt { modeString = modeString });

    public static TimeSpanTxt AddTimeSpanComponent(Entity obj, string modeString, string? dayModeString, int mode)
    {
        var text = new TimeSpanTxt { modeString = modeString, mode = mode };
        // Null or empty keeps the component's own day pattern.
        if (!string.IsNullOrEmpty(dayModeString)) text.dayModeString = dayModeString;
        return obj.AddComponent(text);
    }
}
