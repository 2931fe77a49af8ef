using System.Globalization;
using System.Numerics;
using Osmer.Viewer.Pens;

namespace Osmer.Teaching;

/// <summary>The pens of a scene and their strokes, as commands work them.</summary>
internal sealed class ScenePens
{
    public const string RecordType = "2DPen";

    private const int TrailText = 4701;
    private const float TipSeconds = 3;

    private readonly LinePen lines = new();
    private readonly DrawMesh_Plane? ribbons;
    private readonly List<PenGestures> pens = [];
    private int _currentPenModeIndex;
    private PenTip tip;
    private bool isInFront = true;

    /// <param name="owner">The number of the function that has them.</param>
    /// <param name="view">Without one they hear the whole screen, and there is no 3D pen.</param>
    public ScenePens(int owner, bool isOpen, BaseModelView? view)
    {
        _isOpenTeach = isOpen;
        Add("LightPen", BeginTrail, (position, _) => Track.MoveTo(position), _ => EndTrail());
        Add("Print", _ => lines.Begin(tip), (position, _) => lines.MoveTo(position), _ => EndLine());
        if (view is null) return;
        ribbons = new DrawMesh_Plane(() => view.ModelOperatorHandle?.modelParent);
        Add("ThreeDimensionPen", BeginRibbon, ribbons.ThreeDimensionPenInDrawing, ribbons.ThreeDimensionPenEndDraw);

        void Add(string name, Action<Vector3> down, Action<Vector3, Vector3> move, Action<Vector3> up)
        {
            var pen = (PenMode)pens.Count;
            var (moved, lifted) = pen == PenMode.LightPen ? (ActionType.LightPenInDrawing, ActionType.LightPenEndDraw) : (ActionType.PrintInDrawing, ActionType.PrintEndDraw);
            down += position => PenRecords.Begin(pen, position, tip);
            move += (position, delta) => HandSteps.Add(moved, position, delta);
            up += position => HandSteps.Add(lifted, position);
            pens.Add(new PenGestures(name, down + (_ => StrokeBegun?.Invoke()), move, up) { Owner = owner, View = view });
        }
    }

    public event Action? StrokeBegun;

    /// <summary>A flat stroke that can be undone is complete.</summary>
    public event Action<InkStroke>? LineDrawn;

    /// <summary>They are switched on, also while their scene lies behind another.</summary>
    public bool _isOpenTeach { get; private set; }

    public bool IsDrawing => _isOpenTeach && isInFront;

    /// <summary>Line pen or 3D pen have left something, which is hidden while the scene lies behind another.</summary>
    public bool HasStrokes => lines.HasStrokes || ribbons is { HasStrokes: true };

    private static MouseTrack Track => MouseTrack.instance;

    public void ReceiveMessage(SceneMessageCMD cmd, object? para)
    {
        switch (cmd)
        {
            case SceneMessageCMD.OpenTeach:
                OpenTeach($"{para}");
                break;
            case SceneMessageCMD.CloseTeach:
                CloseTeach();
                break;
            case SceneMessageCMD.ChoosePenMode when Number(para) is { } mode:
                ChoosePenMode(mode);
                break;
            case SceneMessageCMD.ChoosePenColor when Number(para) is { } colour:
                tip = tip.WithColour(colour);
                break;
            case SceneMessageCMD.ChooseThickness when Number(para) is { } thickness:
                tip = tip.WithThickness(thickness);
                break;
            case SceneMessageCMD.ClearPenHandwriting:
                PenRecords.Change(cmd);
                ClearPenHandwriting();
                break;
            case SceneMessageCMD.Clear2DPenHandwriting when para is List<EventRecord> dropped:
                foreach (var stroke in dropped.Select(record => record.data).OfType<InkStroke>()) lines.Remove(stroke);
                break;
            case SceneMessageCMD.UnDo or SceneMessageCMD.ReDo when para is EventRecord { type: RecordType, data: InkStroke stroke }:
                PenRecords.Change(cmd);
                lines.SetUndone(stroke, cmd == SceneMessageCMD.UnDo);
                break;
        }
    }

    /// <summary>Behind another scene the strokes are hidden and no pen listens.</summary>
    public void SetInFront(bool isShown)
    {
        isInFront = isShown;
        lines.SetVisible(isShown);
        ribbons?.drawMeshManager?.Entity.SetActive(isShown);
        Listen();
    }

    public void Reset()
    {
        ClearPenHandwriting();
        CloseTeach();
    }

    private static int? Number(object? text) => int.TryParse($"{text}", CultureInfo.InvariantCulture, out var number) && number >= 0 ? number : null;

    private void OpenTeach(string choice)
    {
        _isOpenTeach = true;
        if (Array.ConvertAll(choice.Split('#'), Number) is [{ } mode, { } colour, { } thickness, ..])
        {
            tip = tip.WithColour(colour).WithThickness(thickness);
            ChoosePenMode(mode);
        }
        Listen();
    }

    private void CloseTeach()
    {
        _isOpenTeach = false;
        Listen();
    }

    private void ChoosePenMode(int num)
    {
        if (num < pens.Count) _currentPenModeIndex = num;
        Listen();
    }

    private void ClearPenHandwriting()
    {
        lines.Clear();
        ribbons?.ClearAll();
    }

    /// <summary>Lets the chosen pen hear the finger, or none.</summary>
    private void Listen()
    {
        var before = pens.FindIndex(pen => pen.IsOn);
        var wanted = IsDrawing ? _currentPenModeIndex : -1;
        if (before == wanted) return;
        if (before == (int)PenMode.LightPen)
        {
            Track.ClearlightPenRecord();
            Tell.EndTip(Tell.Text(TrailText));
        }

        lines.End();
        for (var i = 0; i < pens.Count; i++) pens[i].Listen(i == wanted);
        QualityManager.EnterRunState(IsDrawing ? PowerRunState.Performace : PowerRunState.Normal);
    }

    private void BeginTrail(Vector3 position)
    {
        Track.Init();
        Track.SetLightPenColorWidth(tip.Colour, tip.Width);
        Track.PutDown(position);
    }

    /// <summary>It is the pen that one gets first, and whoever expects lines would look for them.</summary>
    private static void EndTrail()
    {
        Track.Lift();
        if (Track.IsExplained) return;
        Track.IsExplained = true;
        Tell.Tip(Tell.Text(TrailText), TipSeconds);
    }

    private void BeginRibbon(Vector3 position)
    {
        (ribbons!.lineColor, ribbons.brushRadius) = (tip.Colour, tip.BrushRadius);
        ribbons.ThreeDimensionPenBeginDraw(position);
    }

    private void EndLine()
    {
        if (lines.End() is { } stroke) LineDrawn?.Invoke(stroke);
    }
}
