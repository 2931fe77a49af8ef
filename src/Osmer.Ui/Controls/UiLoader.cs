/*
 * Turns an address into a shown picture, asking the packages first and then the interface's
 * Pictures, which answer through a callback. Setting Url, joining an interface and being copied
 * all lead to Load, which does nothing without an interface or when the address is loaded already.
 * The field loaded keeps the address last asked for, so that Release can give its picture back.
 */
using Osmer.Engine;

namespace Osmer.Ui;

/// <summary>An image told by its address: an icon's name, a package's item, a file, or what the program's hook can fetch.</summary>
public class UiLoader : UiImage
{
    private string url = "";
    private string loaded = "";

    public string Url
    {
        get => url;
        set
        {
            if (url == (value ?? "")) return;
            url = value ?? "";
            Load();
        }
    }

    public override void Dispose()
    {
        if (IsDisposed) return;
        // Comes first, as it still needs the picture and the interface.
        Release();
        base.Dispose();
    }

    internal override void OnUiChanged() => Load();

    protected override void OnCopied(UiObject source)
    {
        base.OnCopied(source);
        // Cleared without Release, because the source still shows that picture.
        loaded = "";
        Load();
    }

    private void Load()
    {
        if (Ui is not { } ui || loaded == url) return;
        Release();
        loaded = url;
        if (url.Length == 0)
        {
            Picture = null;
            return;
        }

        if (ui.Packages.FindPicture(url) is { } picture) Picture = picture;
        else LoadOutside(ui, url);
    }

    private void LoadOutside(UiSystem ui, string wanted)
    {
        // Must be empty, since the callback accepts a picture only while none is shown.
        Picture = null;
        if (ui.Pictures is null)
        {
            EngineLog.Warn($"There is no picture '{wanted}' for {this}.");
        }
        else
        {
            ui.Pictures.Load(wanted, picture =>
        {
            // Another address may have been set while this one was on its way.
            if (url == wanted && !IsDisposed && Picture is null) Picture = picture;
            else if (picture is not null) ui.Pictures.Free(wanted, picture);
        });
        }
    }

    private void Release()
    {
        // Pictures that the packages know are not freed here.
        if (loaded.Length > 0 && Ui is { Pictures: { } pictures } ui && Picture is { } picture && ui.Packages.FindPicture(loaded) is null)
            pictures.Free(loaded, picture);
        loaded = "";
    }
}
