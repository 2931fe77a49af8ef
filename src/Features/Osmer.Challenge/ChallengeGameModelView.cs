using System.Numerics;

namespace Osmer.Challenge;

/// <summary>The body of a level that asks for parts; it reports a tap in the same way whatever type its view has.</summary>
public sealed class ChallengeGameModelView : AnatomyModelView
{
    public ChallengeGameModelView(BaseOsmerScene scene, string noun, FunctionID functionId, Vector3 loc) : base(scene, noun, functionId, loc, 0, 0, 0, 0) =>
        SelectManager.SetModelInformationWorkingMode(ModelInformationWorkingMode.StandardMode);

    public override void Reset()
    {
        base.Reset();
        SelectManager.SetModelInformationWorkingMode(ModelInformationWorkingMode.StandardMode);
    }
}
