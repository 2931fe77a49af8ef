/*
 * Carries one nerve's state to its button, to its root parts and to the controller's record of the
 * chosen button. A click goes to CranialNerveCtrl.Turn, which picks the state and calls back one
 * of the three setters. SetBtnColor alone changes state and look without touching root or record.
 */
using Osmer.Ui;

namespace Osmer.Special;

/// <summary>The button of one cranial nerve, which shows and lights its root.</summary>
public sealed class CNRightMenuItem : Component
{
    public CNState currentState { get; private set; }

    public CranialNerveDefiniton? info { get; set; }

    public void Click() => CranialNerveCtrl.Instance.Turn(this);

    public void SetBlue() => Become(CNState.Blue);

    public void SetHalfBlue() => Become(CNState.HalfBlue);

    public void SetBlack() => Become(CNState.Black);

    public void SetBtnColor(CNState cnState)
    {
        currentState = cnState;
        Entity.Get<PanelButton>()!.Drawn.Selected = cnState == CNState.Blue;
        foreach (var mark in (string[])["border", "icon"]) Entity.Find(mark)!.SetActive(cnState == CNState.HalfBlue);
    }

    public void SetNerveRootModelByBtnState()
    {
        var roots = info?.nerveroots ?? [];
        CranialParts.Light(roots, currentState != CNState.Black);
        if (currentState == CNState.HalfBlue) ModelControll.instance?.ApplyOnModels(roots, root => root.BecomeNormal());
    }

    protected override void OnCreated() => Entity.Get<PanelButton>()!.OnClick.Add(Click);

    private void Become(CNState state)
    {
        SetBtnColor(state);
        SetNerveRootModelByBtnState();
        // Any state but Blue clears the record, whichever button it held. Turn therefore sets the
        // former button half blue first; the other way round, the new choice would be lost.
        CranialNerveCtrl.Instance.OldCnRightMenuItem = state == CNState.Blue ? this : null;
    }
}
