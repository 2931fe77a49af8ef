namespace Osmer.Acupuncture;

/// <summary>The state of one acupoint, which its spheres, needles and plate show.</summary>
/// <param name="presented">Hears whenever the point has been given its look.</param>
public sealed class ACUPointInfo(Entity sphere, ACUStatus initial, Action<ACUPointInfo> presented)
{
    public Entity theQiu { get; } = sphere;

    /// <summary>The sphere that the body turns about: of a pair, the one that was tapped last.</summary>
    public Entity Centre { get; set; } = sphere;

    public ACUStatus status { get; private set; } = initial;

    /// <summary>It is lit, and its needles are in.</summary>
    public bool IsLit { get; private set; }

    public bool IsJingxue { get; private set; }

    /// <summary>The lines that show the point now.</summary>
    public List<int> ShowLines { get; } = [];

    public acuParentCtrl parentCtrl { get; } = sphere.Parent!.Get<acuParentCtrl>()!;

    public bool IsBelowArm => parentCtrl.Entity.Tag == ACUData.BelowArmTag;

    public bool IsBetweenLegs => parentCtrl.Entity.Tag == ACUData.BetweenLegsTag;

    public bool IsOnFingertip => parentCtrl.Entity.Tag == ACUData.FingertipTag;

    public void SetIsJingxue(bool isJx) => IsJingxue = isJx;

    public void SetStatus(ACUStatus state, int LineID, AcuLineOutlineState acuLineOutlineState)
    {
        switch (state)
        {
            case ACUStatus.Selelct:
                HighLight(acuLineOutlineState);
                break;
            case ACUStatus.Show:
                if (LineID != ACULineManager.NoLine && !ShowLines.Contains(LineID)) ShowLines.Add(LineID);
                Show(acuLineOutlineState);
                break;
            case ACUStatus.Hide:
                ShowLines.RemoveAll(line => line == LineID || LineID == ACULineManager.NoLine);
                if (ShowLines.Count == 0) Hide(acuLineOutlineState);
                break;
        }
        status = state;
    }

    public void Show(AcuLineOutlineState outline) => Present(true, false, outline);

    public void Hide(AcuLineOutlineState outline) => Present(false, false, outline);

    public void HighLight(AcuLineOutlineState outline) => Present(true, true, outline);

    private void Present(bool isShown, bool isLit, AcuLineOutlineState outline)
    {
        IsLit = isLit;
        parentCtrl.pai?.SetActive(isShown);
        foreach (var needle in parentCtrl.zhen) needle.SetActive(isLit);
        foreach (var ball in parentCtrl.qiu)
        {
            ball.SetActive(isShown);
            var light = ball.Get<ModelBtoHigh>()!;
            light.normalMat = IsJingxue ? ACUData.blueSphere : ACUData.yellowSphere;
            // Near the armpit soft skin lies over the flank; the twin beyond the body stays hidden.
            if (IsBelowArm) light.highMat = ball == Centre ? ACUData.Chosen : ACUData.selectSphere;
            if (isLit) light.BecomeHight();
            else light.BecomeNormal();
            if (outline == AcuLineOutlineState.OutLine) light.BecomeOutlineHigh();
            else light.BecomeOutLineNormal();
        }
        presented(this);
    }
}
