/*
 * Turns the XML elements of one file into a tree of UI objects. ReadRoot starts the tree, and
 * ReadObject goes down it by way of ReadChildren. For each element it gathers the attributes of
 * styles and element, reads controllers, applies the attributes, then reads children and looks.
 * The list of controllers is handed down, so an element can name its own or those above, but not a
 * sibling's. Looks and language actions keep hold of the reader and apply attributes through it
 * later.
 */
using System.Xml;
using System.Xml.Linq;

namespace Osmer.Ui;

/// <summary>Builds objects from the elements of one file.</summary>
internal sealed class UiReader(UiSystem ui, string file, string package)
{
    private static readonly string[] NotObjects = ["controller", "look", "item"];

    public UiTheme Theme => ui.Theme;

    public UiSystem Ui => ui;

    /// <summary>That of the window when the object was made: a later change of the language leaves it so, though the window may have been turned.</summary>
    private string Layout { get; } = ui.IsPortrait ? "portrait" : "landscape";

    /// <summary>Reads a file's root into a component; <paramref name="made"/> is one of the program's own class.</summary>
    public UiComponent ReadRoot(XElement element, UiComponent? made)
    {
        // A class of the program's own arranges its children as the element says.
        if (made is not null && Enum.TryParse<Flow>(element.Name.LocalName, true, out var flow)) made.Flow = flow;
        var root = ReadObject(element, made, []) as UiComponent
            ?? throw Error(element, $"<{element.Name}> can't be the root: it has no children.");
        root.ConstructFromResource();
        return root;
    }

    /// <summary>Puts an address that was written in this package in its full form.</summary>
    public string FullAddress(string address) => address.Contains('/') ? address : $"ui://{package}/{address}";

    private UiObject ReadObject(XElement element, UiObject? made, List<UiController> controllers)
    {
        try
        {
            made ??= UiElements.Make(element.Name.LocalName, ui, (string?)element.Attribute("src"), this);
            made.Ui = ui;
            var attributes = CollectAttributes(element, out var parts);
            // Before the attributes, since "on" and "page" look up controllers by name. Those from
            // the style's parts come first, so an own one of the same name ends up ahead of them
            // in the list.
            if (made is UiComponent component) controllers = ReadControllers(component, parts.Concat(element.Elements()), controllers);
            foreach (var (name, value) in attributes) Apply(made, name, value, controllers);
            if (made is UiComponent parent) ReadChildren(parent, element, parts, controllers);
            foreach (var look in element.Elements("look")) ReadLook(made, look, attributes, controllers);
            KeepWordings(made, element);
            return made;
        }
        catch (Exception exception) when (exception is FormatException or ArgumentException || (exception is UiFormatException && !exception.Message.StartsWith(Folder, StringComparison.Ordinal)))
        {
            // Only a bare message gets its file and line here. One that starts with Folder has
            // them from a deeper element and goes up unchanged, so the error names the innermost
            // element.
            throw Error(element, exception.Message);
        }
    }

    /// <summary>
    /// Two levels above the file: ui for ui/panels/Shop.xml, so errors already placed in files of
    /// neighbouring packages are recognised too.
    /// </summary>
    private string Folder => Path.GetDirectoryName(Path.GetDirectoryName(file))!;

    private void ReadChildren(UiComponent parent, XElement element, IEnumerable<XElement> parts, List<UiController> controllers)
    {
        // One object child of its own is enough to replace all the style's parts, even if its
        // "when" then leaves it out.
        var own = element.Elements().Where(IsObject).ToList();
        foreach (var child in own.Count > 0 ? own : parts.Where(IsObject))
            if (IsWanted(child)) parent.AddChild(ReadObject(child, null, controllers));
        // Only the first element inside the item counts; it becomes the template and is not added
        // as a child.
        if (parent is UiList list && element.Element("item")?.Elements().FirstOrDefault() is { } template)
            list.ItemTemplate = ReadObject(template, null, controllers);
    }

    private static bool IsObject(XElement element) => !NotObjects.Contains(element.Name.LocalName);

    private bool IsWanted(XElement element) =>
        (string?)element.Attribute("when") is not { } when || when == Layout || when == ui.Packages.Branch;

    private List<UiController> ReadControllers(UiComponent owner, IEnumerable<XElement> elements, List<UiController> above)
    {
        var own = elements.Where(element => element.Name.LocalName == "controller").ToList();
        // The list of the level above is shared as it is. Only a level with controllers copies it,
        // so that siblings don't see them.
        if (own.Count == 0) return above;
        var all = new List<UiController>(above);
        foreach (var written in own)
        {
            var pages = ((string?)written.Attribute("pages") ?? "0,1").Split(',', StringSplitOptions.TrimEntries);
            var controller = new UiController((string?)written.Attribute("name") ?? throw Error(written, "A controller needs a name."), pages);
            if ((string?)written.Attribute("page") is { } page) controller.SelectedPage = page;
            owner.AddController(controller);
            // In front, so that FindPages meets the nearest first: with A above and B, C here, the
            // list is C, B, A.
            all.Insert(0, controller);
        }

        return all;
    }

    /// <summary>Lets the object change what is written for each language on its element.</summary>
    private void KeepWordings(UiObject made, XElement element)
    {
        var styles = ((string?)element.Attribute("style") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).SelectMany(ui.Packages.Styles.Find);
        // Names with a wording in a style or on the element: text.en gives text, while
        // text.portrait gives none.
        var names = styles.Append(element)
            .Attributes()
            .Select(attribute => attribute.Name.LocalName.Split('.'))
            .Where(name => name is [_, "en" or "ch"])
            .Select(name => name[0])
            .ToHashSet();
        if (names.Count == 0) return;
        made.TakeLanguage = node =>
        {
            // Collected anew at each call, since Collect picks by the branch of that moment.
            // Attributes without wordings are left alone, so what the program has set there since
            // stays.
            foreach (var (name, value) in CollectAttributes(element, out _))
                if (names.Contains(name)) UiAttributes.Apply(node, name, value, this);
        };
    }

    /// <summary>The attributes in the order in which they count: those of the styles, then the element's own.</summary>
    private List<(string Name, string Value)> CollectAttributes(XElement element, out IEnumerable<XElement> parts)
    {
        var all = new List<(string, string)>();
        parts = [];
        if ((string?)element.Attribute("style") is { } names)
        {
            foreach (var name in names.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                foreach (var style in ui.Packages.Styles.Find(name))
                {
                    Collect(style, all);
                    // The last style with elements gives all the parts. Find puts the general
                    // styles first, so a style's parts replace those of the one it is like.
                    if (style.HasElements) parts = style.Elements();
                }
            }
        }

        // Last, so that a plain text="C" on the element beats even a style's text.en="B".
        Collect(element, all);
        return all;
    }

    private void Collect(XElement element, List<(string, string)> all)
    {
        foreach (var attribute in element.Attributes())
        {
            var name = attribute.Name.LocalName;
            if (name is "style" or "when" or "like") continue;
            // ReadObject hands a part's src to UiElements.Make, and a style's name is only its key
            // in UiStyles.
            if ((element.Name.LocalName, name) is ("part", "src") or ("style", "name")) continue;
            if (!name.Contains('.')) all.Add((name, attribute.Value));
        }

        // Those for one layout or language count more than the general ones.
        foreach (var attribute in element.Attributes())
        {
            var name = attribute.Name.LocalName;
            var dot = name.IndexOf('.');
            // With the branch en, text="A" and text.en="B" give (text, A), (text, B), and B is
            // applied last. Other suffixes are dropped.
            if (dot > 0 && (name[(dot + 1)..] == Layout || name[(dot + 1)..] == ui.Packages.Branch)) all.Add((name[..dot], attribute.Value));
        }
    }

    private void Apply(UiObject target, string name, string value, List<UiController> controllers)
    {
        if (name == "on")
        {
            // Without this, UiPanels.Build would take an object hidden by its page for one whose
            // entity is switched off.
            target.FollowsPages = true;
            var (controller, pages) = FindPages(value, controllers);
            controller.AddLook(new PageLook(target, pages, node => node.Visible = true, node => node.Visible = false));
        }
        else if (name == "page" && target is UiButton button)
        {
            var (controller, pages) = FindPages(value, controllers);
            button.TieTo(controller, pages[0]);
        }
        else
        {
            UiAttributes.Apply(target, name, value, this);
        }
    }

    private void ReadLook(UiObject target, XElement look, List<(string Name, string Value)> normal, List<UiController> controllers)
    {
        var (controller, pages) = FindPages((string?)look.Attribute("page") ?? throw Error(look, "A look needs a page, such as page=\"Mode:1\"."), controllers);
        var wanted = look.Attributes().Where(attribute => attribute.Name.LocalName != "page").Select(attribute => (attribute.Name.LocalName, attribute.Value)).ToList();
        // The last entry is the value that won. If none is found, the tuple is the default and its
        // Name null. Names in normal have lost their suffix, so a look with text.en ends in this
        // error.
        var back = wanted.Select(change => normal.FindLast(known => known.Name == change.LocalName) is { Name: not null } known
            ? known
            : throw Error(look, $"The object needs a '{change.LocalName}' of its own, to go back to on the other pages.")).ToList();
        controller.AddLook(new PageLook(target, pages, node => ApplyAll(node, wanted), node => ApplyAll(node, back)));
    }

    private void ApplyAll(UiObject target, List<(string Name, string Value)> attributes)
    {
        foreach (var (name, value) in attributes) UiAttributes.Apply(target, name, value, this);
    }

    /// <summary>Reads "Controller:1,2", by number or by name of the page.</summary>
    private static (UiController Controller, List<int> Pages) FindPages(string text, List<UiController> controllers)
    {
        var parts = text.Split(':');
        var controller = controllers.Find(known => known.Name == parts[0])
            ?? throw new UiFormatException($"There is no controller '{parts[0]}' here or above.");
        var pages = parts.Length < 2 ? [] : parts[1].Split(',', StringSplitOptions.TrimEntries).Select(page =>
        {
            var index = controller.Pages.ToList().IndexOf(page);
            // A page's name goes before its number: with pages "2,5", "2" gives 0, and "1", being
            // no name, is parsed and gives 1.
            return index >= 0 || int.TryParse(page, out index) ? index : throw new UiFormatException($"Controller '{parts[0]}' has no page '{page}'.");
        }).ToList();
        // Apply takes pages[0] for a button, so the list must never be empty.
        return pages.Count > 0 ? (controller, pages) : throw new UiFormatException($"'{text}' names no page: \"{parts[0]}:0\" was expected.");
    }

    /// <summary>
    /// The line is 0 if the document was loaded without line information.
    /// </summary>
    private UiFormatException Error(XElement element, string message) => new($"{file}({((IXmlLineInfo)element).LineNumber}): {message}");
}
