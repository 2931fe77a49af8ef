using Osmer.Ui;
using Osmer.Viewer.Models;

namespace Osmer.Viewer.Ui;

/// <summary>Gives an image or a text of a panel its colour of the theme, one each for normal, selected and disabled.</summary>
public sealed class ThemeInitSprite : Component
{
    private const int FirstListedColour = 12;

    private bool isSelect;
    private bool isDisable;

    /// <summary>The usual colour, unless <see cref="colorIndex"/> names one beyond the first twelve.</summary>
    public ColorType colorType { get; set; }

    public int colorIndex { get; set; }

    public int selectColorIndex { get; set; }

    public int disableColorIndex { get; set; }

    /// <summary>Whether the marker on the same object takes the colour too.</summary>
    public bool objMat { get; set; }

    /// <summary>Told when the selection is taken back.</summary>
    public Action<bool>? actoinCall { get; set; }

    public bool IsSelect
    {
        get => isSelect;
        set
        {
            isSelect = value;
            RefreshColor();
        }
    }

    public bool IsDisable
    {
        get => isDisable;
        set
        {
            isDisable = value;
            RefreshColor();
        }
    }

    private int NormalColour => colorIndex < FirstListedColour ? (int)colorType : colorIndex;

    /// <summary>The selected colour wins over the disabled one.</summary>
    public void RefreshColor()
    {
        SetColorByIndex(isSelect ? selectColorIndex : isDisable ? disableColorIndex : NormalColour);
        if (isSelect || isDisable || !objMat || Entity.Get<ModelBtoHigh>() is not { } marker) return;
        var colour = ThemeController.instance.SetThemeSprite(colorIndex);
        marker.normalMat = marker.normalMat?.Dyed(colour);
        marker.normalEnMat = marker.normalEnMat?.Dyed(colour);
    }

    public void SetColorByIndex(int index)
    {
        if (Entity.Get<PanelImage>() is { } image) image.SetColour(UiColour.Role(index));
        else if (Entity.Get<PanelText>() is { } text) text.Drawn.Colour = UiColour.Role(index);
    }

    [Offered]
    public void SetColorByType(ColorType cType) => SetColorByIndex((int)cType);

    /// <summary>Selecting also enables.</summary>
    public void SetSelectStateOnBtn(bool isSelect)
    {
        this.isSelect = isSelect;
        if (isSelect) isDisable = false;
        RefreshColor();
    }

    /// <summary>Disabling also takes the selection back.</summary>
    [Offered]
    public void SetDisableStateOnBtn(bool isDisable)
    {
        this.isDisable = isDisable;
        if (isDisable) isSelect = false;
        RefreshColor();
    }

    /// <summary>Replaces all that a click does; it also turns the selection when wanted.</summary>
    public void AddListener(Action<bool>? call, bool isAutoStageChange) => SetClick(() =>
    {
        if (isAutoStageChange) SetSelectStateOnBtn(!isSelect);
        call?.Invoke(isSelect);
    });

    /// <summary>The same, but only while the condition holds.</summary>
    public void AddListener(Action<bool>? call, Func<bool> pCall) => SetClick(() =>
    {
        if (!pCall()) return;
        SetSelectStateOnBtn(!isSelect);
        call?.Invoke(isSelect);
    });

    /// <summary>Replaces all that a click does; it always selects.</summary>
    [Offered]
    public void AddListener(Action? call) => SetClick(() =>
    {
        SetSelectStateOnBtn(true);
        call?.Invoke();
    });

    [Offered]
    public void ResetSelectState()
    {
        actoinCall?.Invoke(false);
        SetSelectStateOnBtn(false);
    }

    protected override void OnEnabled()
    {
        RefreshColor();
        ThemeController.instance.Add(this);
    }

    protected override void OnDisabled() => ThemeController.instance.Remove(this);

    protected override void CopyFrom(Component source)
    {
        var template = (ThemeInitSprite)source;
        (colorType, colorIndex, objMat) = (template.colorType, template.colorIndex, template.objMat);
        (selectColorIndex, disableColorIndex) = (template.selectColorIndex, template.disableColorIndex);
        (isSelect, isDisable) = (template.isSelect, template.isDisable);
    }

    private void SetClick(Action click) => Entity.Get<PanelButton>()?.OnClick.Set(click);
}
