/*
 * Passes each call on to the one menu it was given, most of them through that menu's controls, so
 * it keeps no state of its own.
 */
using System.Numerics;

namespace Osmer.BodyTools;

/// <summary>The menu as the switch of views, snapshots, the search and the web page reach it.</summary>
internal sealed class RightMenuNeighbour(RightMenuControll menu) : IRightMenu
{
    private RightMenuUIcontroll Controls => menu.RightMenuUIcontroll_;

    public void InitNewRightMenu(string nounNo) => menu.InitNewRightMenu(nounNo);

    public void ClearRightMenu() => menu.ClearRightMenu();

    public void CancelRightMenuAnim(Vector3 position) => Controls.CancelRightMenuAnim(position);

    public void GugeViewChange()
    {
        if (menu.GugeViewChange_ is not { } skeleton) return;
        // Resets only the picture and where the next step begins: from level 3 the ring falls to
        // 0, while nowLayerNo stays 3 and no bone is hidden.
        skeleton.num = 0;
        skeleton.InitLevelPicture();
    }

    public string GetRMState() => Controls.GetRMState();

    /// <summary>
    /// With needLoadRightMenu the menu is rebuilt for the noun first, unless the text has the
    /// oldest form.
    /// </summary>
    public void ReciveRMState(string? listState, bool needLoadRightMenu, string noun) => Controls.ReciveRMState(listState, needLoadRightMenu, noun, false);

    public void FollowParts(IReadOnlyCollection<string> shown) => Controls.FollowParts(shown);

    public void RefreshRightMenuByModelNames(IEnumerable<string> names) => Controls.RefreshRightMenuByModelNames(names);

    public void SetModelLayer(string btnName, int layer) => Controls.SetModelLayer(btnName, layer);

    public void SetModelLayer(int index, int layer) => Controls.SetModelLayer(index, layer);
}
