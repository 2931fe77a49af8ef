/*
 * Builds JSON messages for the host from parts whose selection has already been changed. TellPart
 * and TellOrigin look up the content row by the part's name, then pick the message from the state
 * they find: added or removed in a multi-selection, chosen alone, or a blank tap. The part must
 * therefore be chosen or released before it is told, as ModelClickController does in Tap. Nothing
 * is stored here, but TellPart also rewrites the registry's groups in mulModelList.
 */
using Newtonsoft.Json.Linq;
using Osmer.Ui;
using Osmer.Viewer.Scene;
using Osmer.Viewer.Ui;
using static Osmer.Core.ReactMessage;

namespace Osmer.Viewer.Models;

/// <summary>Tells the host and the panels what was picked in the base scene.</summary>
internal static class PickReports
{
    private const string LayerMenu = "1";

    private static Neighbours Neighbours => ViewerContext.Current.Neighbours;

    private static VexaMessageManager? Host => VexaMessageManager.Instance;

    /// <summary>With the layer menu chosen, only the portrait anatomy app lists what is selected.</summary>
    private static bool HostListsSelection =>
        SceneManagement.instance.LayerMenuState != LayerMenu || (InitConfigHandler.currApp == business.anatomy && !Neighbours.Ui.IsHorizontal);

    public static void TellPart(Model part)
    {
        // A part named "X(Clone)" is looked up and told as "X"; TellOrigin takes the name as it
        // stands.
        var name = part.Entity.Name.Replace("(Clone)", "");
        // Without a content row or a registry nothing is sent, not even a blank tap.
        if (FindRow(part, name) is not { } row || ModelControll.instance is not { } registry) return;
        var data = new JObject
        {
            ["littleMap"] = row.partion_name,
            ["model_Id"] = row.sm_name,
            ["ModelName"] = name,
            ["English"] = row.sm_en_name ?? "",
            ["IsCut"] = part.isCut,
            ["Note"] = Coded(Unmarked(row.sm_description)),
            ["Chinese"] = Coded(row.sm_ch_name),
        };
        if (registry.is_multi_Mode)
        {
            // The list follows even when the host doesn't list the selection; the return below
            // then leaves the groups untouched too.
            if (HideFadeController.Instance is { isMulti: true } list) list.FollowView();
            if (!HostListsSelection) return;
            KeepGroups(registry.mulModelList, part);
            Host?.SendMessageToRn(ChangeOf(part), data);
        }
        else if (IsChosen(part))
        {
            Host?.SendMessageToRn(SceneInnerMessage.model, data);
            ToolbarFeatures.Current.Messages?.ShowModelMessage(PlainStructure.Of(name));
        }
        else
        {
            // A part that the tap released, with no layer chosen, counts as a tap on nothing.
            TellBlank();
        }
    }

    /// <summary>
    /// A part that the content doesn't know still gets its entry, with an empty Chinese name.
    /// </summary>
    public static void TellParts(Model[] parts) => Host?.SendMessageToRn(SceneInnerMessage.choosemodels, new JObject
    {
        ["infos"] = new JArray(parts.Select(part => new JObject
        {
            ["ModelName"] = part.Entity.Name,
            ["Chinese"] = Coded(SubmodelDefined.GetInstance().GetDefByName(part.Entity.Name)?.sm_ch_name),
        })),
    });

    public static void TellOrigin(Model part)
    {
        if (FindRow(part, part.Entity.Name) is not { } row) return;
        var data = new JObject
        {
            ["littleMap"] = row.partion_name,
            ["model_Id"] = row.sm_name,
            ["ModelName"] = part.Entity.Name,
            ["Chinese"] = Coded(row.sm_ch_name),
            ["English"] = row.sm_en_name ?? "",
            ["Note"] = Coded(Unmarked(row.sm_description)),
        };
        // Unlike TellPart, this sends every change in a multi-selection and leaves the groups
        // alone.
        if (ModelControll.instance is { is_multi_Mode: true }) Host?.SendMessageToRn(ChangeOf(part), data);
        else if (IsChosen(part)) Host?.SendMessageToRN(Neighbours.Landmarks.ReturnSendModelTitle(part.Entity), data, part.Entity.Name);
        else TellBlank();
    }

    public static void TellBlank()
    {
        Host?.SendMessageToRn(SceneInnerMessage.ClickBlank, "");
        ToolbarFeatures.Current.Messages?.HidePanelWithForbidHideState();
    }

    private static SubmodelDefinition? FindRow(Model part, string name)
    {
        osmer_log.osmer_write_log($"================================={name} {part.Transform.Position}  {part.Transform.LocalPosition}");
        return SubmodelDefined.GetInstance().GetDefByName(name);
    }

    /// <summary>
    /// Null and empty texts both become "", so the field is a string in every case.
    /// </summary>
    private static string Coded(string? text) => string.IsNullOrEmpty(text) ? "" : Osmer_DirFiles.ToSixteen(text) ?? "";

    /// <summary>The host knows nothing of the colours in our texts.</summary>
    private static string Unmarked(string text) => text.Contains('[') ? TextMarkup.Strip(text, UIManager.Ui.Theme) : text;

    /// <summary>
    /// While a layer is chosen, an unlit part passes as well.
    /// </summary>
    private static bool IsChosen(Model part) => part.isSeleted || Neighbours.Search.isSelectLayer;

    private static SceneInnerMessage ChangeOf(Model part) => part.isSeleted ? SceneInnerMessage.addMutiChooseElements : SceneInnerMessage.removeMutiChooseElements;

    /// <summary>A part that is tapped is a group of its own from then on, until it is released.</summary>
    private static void KeepGroups(List<List<Model>> groups, Model part)
    {
        // With [A, B] in the list, selecting A drops that group and adds [A]. Releasing A drops
        // only [A]; a group of two or more stays.
        groups.RemoveAll(group => group.Contains(part) && (part.isSeleted || group.Count == 1));
        if (part.isSeleted) groups.Add([part]);
    }
}
