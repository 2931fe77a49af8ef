using System.Text.RegularExpressions;

namespace Osmer.Authoring;

/// <summary>Makes the way the body stands now the camera of the landmark, signal or view in front.</summary>
public static partial class CameraRecorder
{
    public static bool CanRecord => FrontView.Current is { Parts.Count: > 0 };

    /// <summary>Writes it into this machine's databases and copies its cell. Nothing when what is in front has no row.</summary>
    public static RecordedCamera? Record(KeyCodeTestOpera opened)
    {
        if (FrontView.Current is not { } front) return null;
        RecordedCamera camera;
        Action keep;
        if (AuthoringEntry.Rooms.ShownLandmark is { } shown)
        {
            // Not the one that the author opened last: he may have chosen another since.
            if (UpdateDataTools.RowsOf<veva_bzjg>().SelectOne(row => (row.sm_name, row.rgb, row.type) == shown) is not { } landmark) return null;
            var (pose, area) = (front.Pose, AreaOfBox().Match(landmark.pengzhuangkuang));
            // There a row has the camera of the left side.
            camera = new(
                "veva_bzjg.csv", area.Success ? area.Groups["area"].Value : landmark.sm_ch_name, "camera_params",
                area.Groups["side"].Value == "R" ? Mirrored(pose) : pose);
            keep = () => Keep("veva_bzjg", camera.Column, "id", $"{landmark.id}", pose);
        }
        else if (front.Row is { sceneType: SceneTYPE.NerveConduction } signal && IsViewOf(opened.id, signal))
        {
            camera = new("nerve_conduction_relation.csv", opened.id, "cameraParams", front.Pose);
            keep = opened.SetNerveConductionCameraParams;
        }
        else if (front.Row is { nounNo.Length: > 0 } view)
        {
            camera = new("veva_noun.csv", view.nounNo, "camera_params", front.Pose);
            keep = () => Keep("veva_noun", camera.Column, "nounNo", view.nounNo, camera.Pose);
        }
        else
        {
            return null;
        }

        PublicTools.CopyStringToClipBoard(camera.Cell);
        keep();
        return camera;
    }

    /// <summary>False when it can't be written; the author is then told.</summary>
    internal static bool Keep(string table, string column, string key, string row, string pose)
    {
        try
        {
            UpdateDataTools.NounUpdateExecuteQuery(database => $"update {database}.{Sql.Name(table)} set {Sql.Name(column)} = {pose} where {Sql.Name(key)} = {row}");
            return true;
        }
        catch (InvalidDataException error)
        {
            AuthorWords.Toast(AuthorText.CameraNotKept.With(error.Message), ToastKind.Trouble);
            return false;
        }
    }

    /// <summary>What shows the other side of the body in the same way.</summary>
    private static string Mirrored(string pose)
    {
        if (camera_params.Parse(pose) is not { } camera) return pose;
        foreach (var place in (vector3[])[camera.parent_pos, camera.child_pos]) place.x = 0 - place.x;
        (camera.parent_rot.y, camera.parent_rot.z) = ((360 - camera.parent_rot.y) % 360, (360 - camera.parent_rot.z) % 360);
        return $"{camera}";
    }

    private static bool IsViewOf(string signal, veva_noun view) =>
        UpdateDataTools.ExecuteQuery($"select 1 from nerve_conduction_relation where nerveConductionId = {signal} and nounNo = {view.nounNo}").Count > 0;

    /// <summary>The boxes of an area are named after its type, itself, their side and their part.</summary>
    [GeneratedRegex("^[A-Z]+_(?<area>.+)_(?<side>[LR])_")]
    private static partial Regex AreaOfBox();
}
