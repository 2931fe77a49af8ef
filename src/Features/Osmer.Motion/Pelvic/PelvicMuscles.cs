using Newtonsoft.Json.Linq;
using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>The muscles of an exercise for the pelvic floor: dyes those that lengthen or shorten, lights a tapped one, and hides it or the others.</summary>
internal sealed class PelvicMuscles
{
    private const int MuscleType = 3;

    private readonly Group[] groups;
    private readonly ThemeInitSprite[] switches;
    private readonly UiButton hideSelect, hideOther;
    private Model? currentHighJr, oldHighJr, hidden;

    /// <summary>The tapped part is hidden, or will be again when the others come back.</summary>
    private bool isHide;

    public PelvicMuscles(veva_gupen_animation record, BlueformData set, CanvasAnimEntity canvas)
    {
        groups = [new(Find(record.yanchangji_list), part => part.BecomeYCHigh()), new(Find(record.suoduanji_list), part => part.BecomeSDHigh())];
        switches = canvas.kfAnimBtnElements;
        foreach (var (group, button, list) in groups.Zip(switches, [record.yanchangji_list, record.suoduanji_list]))
        {
            button.Entity.SetActive(!string.IsNullOrWhiteSpace(list));
            button.AddListener(isOn => Dye(group, isOn), true);
        }

        (hideSelect, hideOther) = (canvas.Button(nameof(hideSelect)), canvas.Button(nameof(hideOther)));
        hideSelect.Visible = hideOther.Visible = !string.IsNullOrWhiteSpace(record.yanchangji_list + record.suoduanji_list);
        hideSelect.OnClick.Set(SwitchSelected);
        hideOther.OnClick.Set(SwitchOthers);

        List<Model> Find(string list)
        {
            var names = list.Split(',').Select(name => BaseAnimModelView.MovingPrefix + name.Replace("Am_", "") is var moving && set.name.Contains(moving) ? moving : name);
            return [.. names.Select(Registry.allModelData.GetValueOrDefault).OfType<Model>()];
        }
    }

    /// <summary>A digit for those that lengthen, and one for those that shorten: 1 while they are dyed.</summary>
    public string Dyed
    {
        get => string.Concat(groups.Select(group => group.IsDyed ? '1' : '0'));
        set
        {
            foreach (var ((group, button), state) in groups.Zip(switches).Zip(value))
            {
                if (state != '1' && !group.IsDyed) continue;
                button.SetSelectStateOnBtn(state == '1');
                Dye(group, state == '1');
            }
        }
    }

    /// <summary>To be set after the dyes, which show all muscles.</summary>
    public PelvicPick Pick
    {
        get => new(
            oldHighJr?.Entity.Name, currentHighJr?.Entity.Name, hidden?.Entity.Name, isHide, hideOther.Selected,
            string.Join(',', groups.SelectMany(group => group.Parts).Append(hidden).OfType<Model>().Where(part => !part.isActive).Select(part => part.Entity.Name)));
        set
        {
            CancelOldHight();
            ResetHideBtnState();
            (oldHighJr, currentHighJr, hidden) = (Find(value.Lit), Find(value.Tapped), Find(value.Hidden));
            oldHighJr?.BecomeHight();
            (isHide, hideOther.Selected) = (value.HidesPart, value.HidesOthers);
            Registry.SetModelsSingleVisible(value.Unseen.Split(',').Select(Find), false);
            MarkHidden();

            static Model? Find(string? name) => Registry.allModelData.GetValueOrDefault(name ?? "");
        }
    }

    private static ModelControll Registry => ModelControll.instance!;

    /// <summary>As the view begins: what lies before the floor is faded.</summary>
    public static void ShowPlain(Model part)
    {
        part.BecomeNormal();
        if (LiesBefore(part)) part.BecomeTranslucent();
    }

    private static bool LiesBefore(Model part) => part.state_index == (int)ModelOperatorValue.Transparet;

    /// <summary>A tap beside the body puts the light out. So does one on a second muscle, which only the next tap lights.</summary>
    public void Tap(Entity? hit)
    {
        if (hit is null) CancelOldHight();
        if (hit?.Get<Model>() is not { } part) return;
        currentHighJr = part;
        var name = PublicTools.GetModelNameWithNoPrefix(hit.Name);
        if (ViewerContext.Current.Shared<DbUpdateDaoImpl>().GetModelType(name) != MuscleType) return;
        CancelOldHight();
        if (currentHighJr is null) return;
        (oldHighJr = part).BecomeHight();
        if (SubmodelDefined.GetInstance().GetDefByName(name)?.sm_ch_name is not { } known) return;
        osmer_log.osmer_write_log(known);
        VexaMessageManager.Instance?.SendMessageToRn(ReactMessage.SceneInnerMessage.jrAnimChinese, new JObject { ["value"] = Osmer_DirFiles.ToSixteen(known) ?? "" });
    }

    private void Dye(Group group, bool isOn)
    {
        group.IsDyed = isOn;
        foreach (var part in group.Parts)
        {
            part.BecomeSingleDisplay();
            group.Restore(part);
        }

        ResetHideBtnState();
    }

    /// <summary>What was hidden comes back, even when the light has gone out or another part was tapped meanwhile.</summary>
    private void SwitchSelected()
    {
        isHide = !hideSelect.Selected;
        if (isHide) hidden = currentHighJr;
        Registry.SetSingleModelVisible(hidden, !isHide);
        MarkHidden();
    }

    private void SwitchOthers()
    {
        hideOther.Selected = !hideOther.Selected;
        Registry.SetModelsSingleVisible(groups.SelectMany(group => group.Parts), !hideOther.Selected);
        if (hideOther.Selected) Registry.SetSingleModelVisible(currentHighJr, true);
        else if (isHide) Registry.SetSingleModelVisible(hidden, false);
        MarkHidden();
    }

    /// <summary>Among hidden others the tapped part is seen, whatever was hidden before.</summary>
    private void MarkHidden() => hideSelect.Selected = isHide && hidden is not { isActive: true };

    private void CancelOldHight()
    {
        if (oldHighJr is not { } lit) return;
        Array.Find(groups, group => group.Parts.Contains(lit))?.Restore(lit);
        if (lit != currentHighJr) ResetHideBtnState();
        currentHighJr = oldHighJr = null;
    }

    /// <summary>A switch that is off hides nothing.</summary>
    private void ResetHideBtnState()
    {
        if (isHide) Registry.SetSingleModelVisible(hidden, true);
        isHide = hideSelect.Selected = false;
        if (hideOther.Selected) SwitchOthers();
    }

    private sealed record Group(List<Model> Parts, Action<Model> Dye)
    {
        public bool IsDyed { get; set; }

        public void Restore(Model part)
        {
            ShowPlain(part);
            if (!IsDyed) return;
            Dye(part);
            if (LiesBefore(part)) part.ThinDye();
        }
    }
}
