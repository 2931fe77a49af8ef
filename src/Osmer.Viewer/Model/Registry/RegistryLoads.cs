using System.Runtime.CompilerServices;
using Osmer.Viewer.Loader;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>
/// Loads the sets that hold some parts, as far as the view may load them, and then calls back who wants to show them.
/// Of two requests of one kind only the newer one is answered, when its own parts are there.
/// </summary>
public static class RegistryLoads
{
    private const string FormPartsView = "JCMXST001M";

    private static Requests Pending => ViewerContext.Current.Shared<Requests>();

    extension(ModelControll registry)
    {
        /// <summary>The parts that the last request of the landmarks has shown.</summary>
        public List<Model> pzkModels => Pending.LandmarkParts;

        public void LoadBlueformsByModelNames(IEnumerable<string> modelNames, IEnumerable<string> needLoadBlueformNames, Action? done)
        {
            var missing = SetsOf(modelNames, needLoadBlueformNames).Distinct().Where(set => LoadBlueform.instance?.FindBlueformInstance(set) is null).ToList();
            if (missing.Count > 0) Load(missing, done);
            else done?.Invoke();
        }

        /// <summary>Always asks the loader, and tells which sets are meant.</summary>
        public void LoadBlueformsByModelNames(
            IEnumerable<string> modelNames, IEnumerable<string> needLoadBlueformNames, out List<string> filtrateBlueforms, Action? done)
        {
            filtrateBlueforms = SetsOf(modelNames, needLoadBlueformNames);
            Load(filtrateBlueforms, done);
        }

        /// <summary>For the right menu, whose every request counts.</summary>
        public void AddBlueformsAddModels(List<string> modelNames, IEnumerable<string> needLoadBlueformNames, Action<List<string>, bool>? callMethod) =>
            registry.LoadBlueformsByModelNames(modelNames, needLoadBlueformNames, () => callMethod?.Invoke(modelNames, true));

        public void SearchAddBlueformsShowModels(string names, IEnumerable<string> needLoadBlueformNames, Action<string>? callMethod)
        {
            if (callMethod is not null) registry.LoadBlueformsByModelNames(names.Split(','), needLoadBlueformNames, WhileNewest(() => callMethod(names)));
        }

        [Offered]
        public void ModelSearchIsoAddBlueformsShowModels(string names, IEnumerable<string> needLoadBlueformNames, Action<string>? callMethod)
        {
            if (callMethod is not null) registry.LoadBlueformsByModelNames(names.Split(','), needLoadBlueformNames, WhileNewest(() => callMethod(names)));
        }

        /// <summary>Only the first names decide what is loaded.</summary>
        [Offered]
        public void SingleQzdAddBlueformsShowModels(
            string singleQzdModelNames, string singleQzdMuscleNames, IEnumerable<string> needLoadBlueformNames, Action<string, string>? callMethod)
        {
            if (callMethod is null) return;
            registry.LoadBlueformsByModelNames(
                singleQzdModelNames.Split(','), needLoadBlueformNames, WhileNewest(() => callMethod(singleQzdModelNames, singleQzdMuscleNames)));
        }

        [Offered]
        public void LayerRefreshModelStateAddBlueform(
            Dictionary<string, int> states, IEnumerable<string> needLoadBlueformNames, Action<Dictionary<string, int>>? callMethod)
        {
            if (callMethod is not null) registry.LoadBlueformsByModelNames(states.Keys, needLoadBlueformNames, WhileNewest(() => callMethod(states)));
        }

        /// <summary>Shows the parts itself; without a callback the one given last is called.</summary>
        public void JgBzAddBlueformsShowModels(
            string[] jgbzModelNames, IEnumerable<string> needLoadBlueformNames, string JgBzkongName, out List<string> filtrateBlueforms, Action<string>? callmethod)
        {
            var pending = Pending;
            pending.LandmarkCallback = callmethod ?? pending.LandmarkCallback;
            registry.LoadBlueformsByModelNames(jgbzModelNames, needLoadBlueformNames, out filtrateBlueforms, WhileNewest(() =>
            {
                if (jgbzModelNames.Length > 0) pending.LandmarkParts = registry.ShowModelByNames(jgbzModelNames);
                pending.LandmarkCallback?.Invoke(JgBzkongName);
            }));
        }
    }

    private static List<string> SetsOf(IEnumerable<string> modelNames, IEnumerable<string> allowed) =>
        [.. allowed.Where(VevaBlueformDefined.GetInstance().GetBlueformNamesByModelNames(modelNames).Contains)];

    private static void Load(List<string> sets, Action? done)
    {
        var view = SceneManagement.instance.CurrentSubScene?.SceneType == SceneTYPE.BONE_Form ? FormPartsView : PublicData.instance?.vevaNoun?.nounNo;
        LoadBlueform.instance?.LoadModelforView(view ?? "", sets, null, done, isUnload: false, stime: -1);
    }

    /// <summary>Each operation that asks is a kind of its own.</summary>
    private static Action WhileNewest(Action answer, [CallerMemberName] string kind = "")
    {
        var turns = Pending.Turns;
        var turn = turns[kind] = turns.GetValueOrDefault(kind) + 1;
        return () =>
        {
            if (turns[kind] == turn) answer();
        };
    }

    private sealed class Requests
    {
        public Dictionary<string, int> Turns { get; } = [];

        public List<Model> LandmarkParts { get; set; } = [];

        public Action<string>? LandmarkCallback { get; set; }
    }
}
