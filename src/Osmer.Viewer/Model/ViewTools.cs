using System.Numerics;
using Osmer.Viewer.Scene;

namespace Osmer.Viewer.Models;

/// <summary>Adds to the shared tools those that work on the body, which the core doesn't know.</summary>
public static class ViewTools
{
    extension(PublicTools)
    {
        /// <summary>Where the middle of some parts lies; for several, the body first goes back to its usual place and size.</summary>
        public static Vector3 CalculateCamera(IReadOnlyList<Model> parts)
        {
            if (parts is [var only]) return only.Transform.Position;
            if (FrontView.Current is not { } view) return Vector3.Zero;
            view.StandAsUsual();
            var box = Bounds.Of([.. parts.Select(PartPositions.Of)]);
            return Vector3.Transform(box.Centre, view.Models.Rotation);
        }

        [Offered]
        public static void AutoSetCamera(IReadOnlyList<Model> parts)
        {
            var centre = PublicTools.CalculateCamera(parts);
            if (FrontView.Current is { } view) view.Models.Position -= parts.Count == 1 ? centre - view.Body.Position : centre;
            TouchController.instance.SetChangeRotateCenter(null);
        }

        /// <summary>Stores a picture of the body for a slide and hands it over with the snapshot; nothing when it can't be written.</summary>
        public static IEnumerator<Step?> ReturnPPTShot(string folder, string name, Action<ShotItem?> callback, bool withDrawings = false)
        {
            var path = $"{PublicTools.GetRootPath()}/{folder}/{name}.png";
            if (!Osmer_DirFiles.IsInside(PublicTools.GetRootPath(), path)) throw new ArgumentException($"'{folder}/{name}' leads out of the data folder.");
            var (row, shot) = (FrontView.Current?.Row, ShotManager.instance.SaveShot());
            var isWhole = row?.sceneType is "MUSCLE_ANIMATION" or "MODELS";
            if (!isWhole) shot.mdatas = [.. shot.mdatas ?? [], .. HiddenAroundFront()];
            var item = new ShotItem
            {
                ShotCutPath = path,
                mkdata = Json.Write(shot),
                sceneType = isWhole ? row?.sceneType : null,
                content = row?.nounNo,
            };
            var saved = BodyPicture.Save(withDrawings ? BodyPicture.TakeWithDrawings() : BodyPicture.Take(), path);
            yield return Step.Of(saved);
            osmer_log.osmer_write_log($"shotItem    shotCutPath {path}   mkdata   {item.mkdata}");
            callback(saved.Result ? item : null);
        }
    }

    /// <summary>What a view has besides a bone that was opened from it alone: without them, its slide shows that bone.</summary>
    private static IEnumerable<modelState> HiddenAroundFront() =>
        FrontView.Current is { Row: { } row } front && Json.ParseObject(OsmerAnimNounDefined.GetInstance().GetAnimNoun(row.nounNo)?.submodelList) is { } whole
            ? whole.Properties().Where(part => !front.Parts.ContainsKey(part.Name)).Select(part => new modelState { N = part.Name })
            : [];
}
