namespace Osmer.Acupuncture;

/// <summary>Stands on an acupuncture set and knows its lines, points and markers by the groups that hold them.</summary>
public sealed class ACUData : Component
{
    public const string Type = "ACU";
    public const string SphereTag = "acuqiu", PlateTag = "acupai", MeasureTag = "GDFCF", LandmarkTag = "acuBJD";

    /// <summary>Of a point on the flank, before which the arm hangs.</summary>
    internal const string BelowArmTag = "acuBelowArm", BetweenLegsTag = "acuBetweenLegs";

    /// <summary>Of what holds the measures and landmarks of a limb.</summary>
    internal const string OnArmTag = "acuOnArm", OnLegTag = "acuOnLeg";

    /// <summary>Of a point at the end of a finger.</summary>
    internal const string FingertipTag = "acuFingertip";

    private const string Points = "Points";

    /// <summary>A file gives no name twice, so after this stands what tells the twins on the right side and the further balls of a point apart.</summary>
    private const char Mark = '.';

    public static readonly PartLook Chosen = PartLook.Own.Highlighted(new Colour(0.1f, 0.72f, 0.56f));

    /// <summary>For lines, which run around the body, and points, which have twins: what lies on its far side must not be seen through it.</summary>
    public static readonly PartLook ChosenOnSkin = Chosen with { ShinesThrough = false };

    public static PartLook yellowSphere { get; } = PartLook.Own.Dyed(new Colour(1f, 0.62f, 0.1f), 1);

    /// <summary>For the points of a meridian.</summary>
    public static PartLook blueSphere { get; } = PartLook.Own.Dyed(new Colour(0.1f, 0.2f, 0.52f), 1);

    public static PartLook selectSphere => ChosenOnSkin;

    public Entity[] acuLineList { get; private set; } = [];

    /// <summary>The thick twins that stand for selected lines.</summary>
    public Entity[] acuLineCuList { get; private set; } = [];

    /// <summary>The stretches of the proportional measure.</summary>
    public Entity[] acuGDFCF { get; private set; } = [];

    /// <summary>The landmarks.</summary>
    public Entity[] acuBJD { get; private set; } = [];

    public List<Entity> qiu { get; } = [];

    public IEnumerable<Entity> LinesAndMarkers => [.. acuLineList, .. acuLineCuList, .. acuBJD, .. acuGDFCF];

    /// <summary>None for a set without acupoints.</summary>
    public static ACUData? Of(Entity set) => set.Get<ACUData>() ?? (set.Find(Points) is null ? null : set.AddComponent<ACUData>().Read());

    private ACUData Read()
    {
        (acuLineList, acuLineCuList, acuGDFCF, acuBJD) = (Take("Lines"), Take("ThickLines"), Take("Measures"), Take("Landmarks"));
        foreach (var line in acuLineCuList) line.Get<MeshDrawing>()!.Look = ChosenOnSkin;
        foreach (var marker in acuGDFCF.Concat(acuBJD)) marker.AddComponent(new ModelBtoHigh { normalMat = PartLook.Own, highMat = Chosen });
        foreach (var point in Entity.Find(Points)!.Children) ReadPoint(point);
        return this;
    }

    private void ReadPoint(Entity point)
    {
        var group = point.AddComponent<acuParentCtrl>();
        foreach (var member in point.Children.Select(Free))
        {
            member.Name = member.Name.Split(Mark)[0];
            if (member.Tag == PlateTag) group.pai = member;
            else (member.Tag == SphereTag ? group.qiu : group.zhen).Add(member);
        }
        foreach (var sphere in group.qiu) sphere.AddComponent(new ModelBtoHigh { highMat = selectSphere, highlightable = sphere.AddComponent<ObjectOutline>() });
        qiu.AddRange(group.qiu);
    }

    private Entity[] Take(string group) =>
        [.. Entity.Find(group)?.Children.SelectMany(child => child.Tag is OnArmTag or OnLegTag ? child.Children : [child]).Select(Free) ?? []];

    /// <summary>The loader has hidden it as it does a part of the body; from now on only its being active decides.</summary>
    private static Entity Free(Entity thing)
    {
        thing.SetActive(false);
        foreach (var shape in thing.GetAll<MeshComponent>()) shape.Enabled = true;
        return thing;
    }
}
