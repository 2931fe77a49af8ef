/*
 * Adapts a scene's components and panel objects to the device's bars, mostly only while
 * IsHorizontal is false, a value fixed when the scene was made. The Entity overloads go through
 * PublicTools, which tests UIManager.IsHorizontal as well before it moves anything.
 */
using Osmer.Ui;

namespace Osmer.Viewer.Ui;

/// <summary>Makes room for the bars of the device in scenes that were made for the portrait layout.</summary>
public sealed partial class SceneUIManager
{
    /// <summary>
    /// The agent's area decides here, not the layout; an agent in another area is left as it is.
    /// </summary>
    public void SetTopAdapter(UIGcomponentAgent agent)
    {
        if (agent.Area is UIDisplayArea.Top or UIDisplayArea.Left or UIDisplayArea.Right) TopAdapter.Insert(agent.TargetPanel, agent.TargetPanel);
    }

    public void SetTopAdapter(UIGcomponentAgent agent, UiObject relationCom)
    {
        if (!IsHorizontal) TopAdapter.Insert(agent.TargetPanel, relationCom);
    }

    public void SetTopAdapter(UiComponent target)
    {
        if (!IsHorizontal) TopAdapter.Insert(target, target);
    }

    public void SetTopAdapter(Entity SubTrans)
    {
        if (!IsHorizontal) PublicTools.SetTopAdapter(SubTrans);
    }

    public void SetBottomAdapter(UiComponent target)
    {
        if (!IsHorizontal) target.Inset(0, UIManager.BottomKeyBoardBarHeight);
    }

    public void SetBottomAdapter(Entity SubTrans)
    {
        if (!IsHorizontal) PublicTools.SetBottomAdapter(SubTrans);
    }
}
