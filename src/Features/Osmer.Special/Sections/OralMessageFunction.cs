using Osmer.Information;
using Osmer.Viewer.Relations;

namespace Osmer.Special;

/// <summary>The information panel with only texts, sections and videos, for a recipe that wants no more.</summary>
public sealed class OralMessageFunction : ModelMessageFunction
{
    public OralMessageFunction(BaseModelView mv, FunctionID fid, bool defaultEventActive) : base(mv, fid, defaultEventActive) =>
        SetMenuFilter([MenuType.text, MenuType.KQPM, MenuType.videoList]);
}
