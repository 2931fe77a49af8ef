using System.Numerics;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Scene;

/// <summary>The view that the user has before him, whether a scene keeps its parts or the registry of the views without a scene.</summary>
public abstract class FrontView
{
    /// <summary>Nothing while the scene in front has no body, as a page of the search.</summary>
    public static FrontView? Current
    {
        get
        {
            if (OwnScene is not { } scene) return ModelControll.instance is { } registry ? new RegistryFront(registry) : null;
            return scene.modelViewList.OfType<AnatomyModelView>().FirstOrDefault() is { } view ? new SceneFront(view) : null;
        }
    }

    /// <summary>The scene in front, unless that is the base scene.</summary>
    public static BaseOsmerScene? OwnScene =>
        SceneManagement.instance.getCurrentScene() is { } scene && !SceneManagement.instance.isNullScene(scene) ? scene : null;

    /// <summary>The layout in which it was opened.</summary>
    public static bool IsHorizontal => OwnScene?.UiManager.IsHorizontal ?? OlderViews.Current.Change?.IsHorizontal ?? ViewerContext.Current.Neighbours.Ui.IsHorizontal;

    /// <summary>Equal for as long as the same view is in front.</summary>
    public static object? Identity => (object?)OwnScene ?? Current?.Row?.nounNo;

    /// <summary>The scene's view; nothing in a view without a scene.</summary>
    public virtual AnatomyModelView? Anatomy => null;

    /// <summary>Nothing while the base scene shows no view.</summary>
    public abstract veva_noun? Row { get; }

    /// <summary>The loaded parts by name.</summary>
    public abstract IReadOnlyDictionary<string, Model> Parts { get; }

    /// <summary>Lets hands pull its parts aside, if anything does.</summary>
    public abstract IPulledParts? Pull { get; }

    /// <summary>The parts that stand elsewhere than at home, each with its way from there among the models.</summary>
    public virtual Dictionary<string, Vector3> Pulled => Pull?.Pulled.ToDictionary(part => part.Entity.Name, part => part.Transform.LocalPosition - Pull.HomeOf(part)) ?? [];

    /// <summary>The names of the selected parts, in the order in which they came.</summary>
    public abstract IReadOnlyList<string> Selection { get; }

    /// <summary>Taps add to the selection.</summary>
    public abstract bool IsMultiSelecting { get; }

    /// <summary>What hands turn and scale.</summary>
    public abstract Transform Body { get; }

    /// <summary>What holds the parts, below the body.</summary>
    public abstract Transform Models { get; }

    /// <summary>Where the body stands, as a camera text.</summary>
    public abstract string Pose { get; set; }

    /// <summary>Gives the body its usual place and size; it stays turned as it is.</summary>
    public void StandAsUsual() => (Body.LocalScale, Body.Position, Models.LocalPosition) = (Vector3.One, new Vector3(0, 0, BodyMotion.StandardDepth), Vector3.Zero);

    /// <summary>Hides or fades the selected parts or all others; the second time it is taken back.</summary>
    /// <param name="command">Hide, HideOthers, Transparent or TransparentOthers.</param>
    public abstract void Toggle(OsmerSelectType command);

    /// <summary>Lets taps add to the selection; when that ends, nothing is selected.</summary>
    public abstract void SetMultiSelecting(bool isOn);

    /// <summary>Calls back when the sets of these parts are there. Here and below, names that the view lacks are passed over.</summary>
    public abstract void Load(List<string> names, Action loaded);

    /// <summary>Selects parts in place of the selection, or beside it, and returns those that were found.</summary>
    public abstract List<Model> Select(List<string> names, bool adds);

    /// <summary>Brings found parts to the middle and keeps them as one group.</summary>
    public abstract void Centre(List<Model> found);

    public abstract void TellHostAbout(Model part);

    public abstract void ToggleHidden(List<string> names);

    /// <summary>Shows parts alone and not lit.</summary>
    public abstract void Isolate(List<string> names);

    /// <summary>Does what a tap does to a single part; of several, takes the selected ones out of the selection.</summary>
    public abstract void Release(List<string> names);
}
