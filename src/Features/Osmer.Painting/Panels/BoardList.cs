/*
 * Keeps a dropdown in step with the controller's list of paintable boards. Show compares the names
 * and icons on display with those of the boards and rebuilds the options only when they differ.
 * When the dropdown opens, BindRows pairs its rows with the boards by position, so both must have
 * the same order.
 */
using Osmer.Ui;

namespace Osmer.Painting;

/// <summary>The dropdown of the finished boards.</summary>
internal sealed class BoardList
{
    private const int BoardText = 33;

    private readonly PaintMap3DCtrl controller;
    private readonly Entity root;
    private readonly UIDropdown dropDown;
    private readonly Entity mastButton;

    public BoardList(PaintMap3DCtrl controller, UiComponent layer)
    {
        this.controller = controller;
        root = PageLayer.Show("BoardList", controller.Entity, layer);
        dropDown = root.FindDeep("dropDown")!.Get<UIDropdown>()!;
        // The dropdown's own blocker would lie above the question whether to delete.
        (dropDown.isShowBlocker, dropDown.isClickHide) = (false, false);
        dropDown.template!.Entity.AddComponent<DropDownClick>();
        // The rows are bound at each opening, for Close destroys the list and its rows with it.
        dropDown.onShow = isShown =>
        {
            if (isShown) BindRows(dropDown.m_Dropdown!);
        };
        mastButton = root.Find("Blocker")!;
        PanelRect.Of(mastButton).Node.OnPress.Add(dropDown.Hide);
    }

    public bool IsOpen => dropDown.isShow;

    private IReadOnlyList<PaintBoard> Boards => controller.Store.listPaintable;

    /// <summary>Shows it with the boards as they are now, or hides it.</summary>
    public void Show(bool isShown)
    {
        root.SetActive(isShown);
        mastButton.SetActive(IsOpen);
        if (!isShown)
        {
            Close();
        }
        else if (!dropDown.options.Select(option => (option.text, option.image)).SequenceEqual(Boards.Select(Describe)))
        {
            // An open list still has rows bound to the former boards, so it goes before the
            // options change.
            Close();
            dropDown.options = [.. Boards.Select(Describe).Select(board => new OptionData(board.Name, board.Icon))];
            // Chooses the last board, index 2 of three, without raising a change.
            dropDown.SetValueWithoutNotify(Boards.Count - 1);
        }
    }

    public void Open() => dropDown.Show();

    public void Close() => dropDown.DestroyList();

    private static (string? Name, UiPicture? Icon) Describe(PaintBoard board)
    {
        var word = Tell.Text(BoardText);
        // Records count from 0, people from 1.
        var number = int.TryParse(board.Record.drawSort, out var sort) ? sort + 1 : 1;
        // A space goes in only after an ASCII letter: with drawSort "2", "Board" gives "Board 3",
        // while a word that ends in a Chinese character is joined to the 3 directly. A drawSort
        // that is no number gives 1.
        return ($"{word}{(char.IsAsciiLetter(word.LastOrDefault()) ? " " : "")}{number}", board.Icon);
    }

    private void BindRows(Entity list)
    {
        list.FindDeep("BtnCreatMap")!.Get<PanelButton>()!.OnClick.Add(controller.Enter);
        // Row and board meet by position, and Zip stops at the shorter of the two.
        foreach (var (row, board) in list.GetAllInChildren<DropdownItem>().Zip(Boards)) row.Entity.AddComponent(new HisMapItem(controller, board));
    }
}
