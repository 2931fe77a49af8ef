using System.Numerics;
using Osmer.Ui;

namespace Osmer.Painting;

/// <summary>One of the slots for pictures. The selected one lies in front and has handles to delete and to resize it.</summary>
public sealed class ImageItem(ImportImageFunction importImageFunction, int index) : PanelPart
{
    /// <summary>How wide a picture comes.</summary>
    public const float maxWitgh = 512;

    /// <summary>Each slot begins so far right of the one before it, and below it.</summary>
    private const float Cascade = 90;

    public string address { get; private set; } = "";

    public bool IsTaken => address.Length > 0;

    private UiImage Image => ((UiComponent)Node).Require<UiImage>("RawImage");

    public void Show(ImageInfo info, Photo picture)
    {
        (address, Image.Picture) = (info.url, picture);
        Rect.SizeDelta = new Vector2(1, info.Shape ?? picture.Height / picture.Width) * maxWitgh;
        Rect.AnchoredPosition = new Vector2(1, -1) * Cascade * index;
        Entity.SetActive(true);
        importImageFunction.OnImageSeleced(this);
    }

    public void Select(bool isSelected)
    {
        Entity.Find("Selected")!.SetActive(isSelected);
        if (isSelected) Rect.SetAsLastSibling();
    }

    public void OnDelete()
    {
        Entity.SetActive(false);
        using var shown = Image.Picture as Photo;
        (address, Image.Picture) = ("", null);
    }

    protected override void OnCreated()
    {
        Entity.AddComponent<UIDrag>().importImageFunction = importImageFunction;
        Entity.Find("Selected/BtnDR")!.AddComponent(new RightDownButton(Rect, importImageFunction.ModelView as IPartsView));
        PanelRect.Of(Entity.Find("Selected/BtnUL")!).Node.OnClick.Add(OnDelete);
        Node.OnPress.Add(() => importImageFunction.OnImageSeleced(this));
    }
}
