using Osmer.Ui;

namespace Osmer.Motion;

/// <summary>The two panels above the player, of which one at most is open: the text with its drawing, and the switches of the reference planes.</summary>
internal sealed class PelvicPanels
{
    private const float PlaneAlpha = 0.45f;

    /// <summary>The way back and the name of the exercise have so much of the upper edge.</summary>
    private const float HeadingHeight = 120;

    private readonly CanvasAnimEntity canvas;
    private readonly (UiButton Button, Entity Content)[] items;
    private readonly (string Button, string Part)[] planes;

    /// <summary>While it is on its way.</summary>
    private UiLoader? drawing;

    public PelvicPanels(veva_gupen_animation record, CanvasAnimEntity canvas, bool isHorizontal)
    {
        this.canvas = canvas;
        items = [(canvas.Button("description"), canvas.Entity.FindDeep("DescriptionContent")!), (canvas.Button("planes"), canvas.Entity.FindDeep("PlanesContent")!)];
        planes = [("ShiZhuangBtn", record.shizhuangmian_model_name), ("GuanZhuangBtn", record.guanzhuangmian_model_name), ("ShuiPingBtn", record.shuipingmian_model_name)];
        var hasText = !string.IsNullOrWhiteSpace(record.description);
        canvas.SetBottomBtnVisible(0, hasText);
        canvas.SetBottomBtnVisible(1, planes.Any(plane => !string.IsNullOrWhiteSpace(plane.Part)));
        canvas.SetCanKaoXianBtnHandler(() => Switch(planes[0]), () => Switch(planes[1]), () => Switch(planes[2]));
        foreach (var (button, _) in items) button.OnClick.Set(() => Chosen = button.Selected ? "" : button.Name);
        Open(isHorizontal && hasText ? items[0].Button : null);
        if (isHorizontal && !string.IsNullOrWhiteSpace(record.url)) ShowDrawing(record.url);
    }

    /// <summary>The panel that somebody has opened, by its button, or no name when he has closed it; nothing as long as the layout decides.</summary>
    public string? Chosen
    {
        get;
        set
        {
            if (value is null) return;
            field = value;
            Open(items.FirstOrDefault(item => item.Button.Name == value).Button);
        }
    }

    /// <summary>A digit for each plane: 1 while it is shown.</summary>
    public string Planes
    {
        get => string.Concat(planes.Select(plane => canvas.Button(plane.Button).Selected ? '1' : '0'));
        set
        {
            foreach (var (plane, state) in planes.Zip(value))
            {
                canvas.Button(plane.Button).Selected = state != '1';
                Switch(plane);
            }
        }
    }

    public void HidePlanes() => ModelControll.instance?.ApplyOnModels(planes.Select(plane => plane.Part), part => part.BecomeSingleHide());

    public void Close() => Chosen = "";

    private void Open(UiButton? wanted)
    {
        foreach (var (button, content) in items) content.SetActive(button.Selected = button == wanted);
    }

    /// <summary>The text scrolls where a low window has no room for it, and the placeholder stays until the drawing has come.</summary>
    public void Follow()
    {
        if (PanelRect.Of(items[0].Content).Node is { IsShown: true, Ui: { } ui } text)
            text.MostSize = text.MostSize with { Y = MathF.Round(MathF.Max(0, text.ToRoot(text.Size).Y - ui.Room.Safe.Y - HeadingHeight)) };
        if (drawing?.Picture is null) return;
        canvas.Entity.FindDeep("placeholder")?.SetActive(false);
        drawing = null;
    }

    private void ShowDrawing(string url)
    {
        drawing = canvas.Entity.FindDeep("IconH")?.Get<PanelRect>()?.Node as UiLoader;
        drawing?.Url = url;
    }

    private void Switch((string Button, string Part) plane) => ModelControll.instance?.ApplyOnModels([plane.Part], part =>
    {
        var button = canvas.Button(plane.Button);
        button.Selected = !button.Selected;
        if (button.Selected) part.BecomeSingleDisplay();
        else part.BecomeSingleHide();
        // Eye and finger both get through it to the muscles.
        part.ChangeMaterial(PartLook.Own.Faded(PlaneAlpha));
        part.Entity.Get<MeshCollider>()?.Enabled = false;
    });
}
