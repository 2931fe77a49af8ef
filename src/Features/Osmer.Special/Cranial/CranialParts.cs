namespace Osmer.Special;

/// <summary>Shows the parts of a cranial nerve for one item of the bottom bar at a time.</summary>
internal sealed class CranialParts
{
    /// <summary>How the view lists a part that it doesn't show by itself.</summary>
    private const int Hidden = 0;

    /// <summary>What is shown of distributions; one outlives its nerve's button when a part of it is tapped.</summary>
    private readonly HashSet<string> curFenBuModelList = [];

    /// <summary>Roots and paths are lit and let taps through; a bone is see-through instead, or the nerve in it would be lost.</summary>
    public static void Light(IEnumerable<string> names, bool isShown) => Apply(names, part =>
    {
        part.BecomeNormal();
        if (!isShown)
        {
            part.BecomeHide();
            return;
        }

        part.BecomeSingleDisplay();
        if (BoneNames.Contains(part.Entity.Name)) part.BecomeTranslucent();
        else part.BecomeHight();
        part.BecomeDisanableCollider();
    });

    public static void ReleaseBones(CranialNerveDefiniton nerve) => Apply(nerve.strLuJing.Where(BoneNames.Contains), bone => bone.BecomeEnableCollider());

    public static void ShowFibres(CranialNerveDefiniton nerve, bool isShown) => Apply(nerve.strXianWeiModels, strand =>
    {
        if (isShown) strand.BecomeSingleDisplay();
        else strand.BecomeSingleHide();
        strand.BecomeDisanableCollider();
    });

    /// <summary>The distribution, with the path to it but without that one's bones.</summary>
    public void ShowDistribution(CranialNerveDefiniton nerve)
    {
        Light(nerve.strLuJing.Where(name => !BoneNames.Contains(name)), true);
        ReleaseBones(nerve);
        Apply(nerve.strFenBu, part => part.BecomeSingleDisplay());
        curFenBuModelList.UnionWith(nerve.strFenBu);
    }

    public void HideDistributions()
    {
        Apply(curFenBuModelList, part =>
        {
            part.BecomeNormal();
            part.BecomeSingleHide();
        });
        curFenBuModelList.Clear();
    }

    /// <summary>
    /// The parts have been put into their states by somebody else: what stands there only for a distribution goes again with it, and
    /// what is lit lets taps through.
    /// </summary>
    public void TakeOver()
    {
        curFenBuModelList.Clear();
        foreach (var nerve in CranialNerveCtrl.GetData())
        {
            Apply(nerve.strFenBu, part =>
            {
                if (part is { isActive: true, state_index: Hidden }) curFenBuModelList.Add(part.Entity.Name);
            });
            Apply(nerve.nerveroots.Concat(nerve.strLuJing).Except(nerve.strFenBu), part =>
            {
                if (part is { isActive: true, isSeleted: true }) part.BecomeDisanableCollider();
            });
        }
    }

    private static void Apply(IEnumerable<string> names, Action<Model> change) => ModelControll.instance?.ApplyOnModels(names, change);
}
