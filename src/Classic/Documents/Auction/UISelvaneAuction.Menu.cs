/*
 * Builds the category tree and turns a choice in it into a search. RegisterMenu loads the
 * categories from the settings, and a selected entry hands its whole path to the search through
 * Change, which sends it if the window is open.
 */
namespace Selvane;

// The categories beside the list.
public sealed partial class UISelvaneAuction
{
    sealed record MenuTreeEntry(menuTree Node, IReadOnlyList<menuTree> Path);

    const float CategoryHeight = 60;

    void RegisterMenu()
    {
        var menu = Need<TreeView>("auction-buy-left-menu-grid");
        var count = 0;
        menu.RowHeight = CategoryHeight;
        menu.MakeRow = () =>
        {
            var row = new Label { Classes = { "fu-category" } };
            row.On<Click>(_ => Toggle((TreeItem)row.UserData!));
            return row;
        };
        menu.BindRow = (row, index) =>
        {
            // Rows are bound again to other items, so the click handler reads its item from here.
            row.UserData = menu.ItemAt(index);
            ((Label)row).Text = Translations.Say(((MenuTreeEntry)menu.ItemAt(index).Data!).Node.name);
        };
        menu.Roots = GenerateMenu(Resources.Load<AuctionSettings>("Settings/AuctionSettings")?.menuFilter ?? [], []);
        menu.SelectionChanged += chosen =>
        {
            if (chosen is [TreeItem { Data: MenuTreeEntry entry }, ..]) Change(() => search.Choose(entry.Path));
        };

        void Toggle(TreeItem item)
        {
            if (menu.IsOpen(item.Id)) menu.Close(item.Id, all: true);
            else menu.Open(item.Id);
        }

        // Each entry carries the path from the root down to itself. A parent takes its number
        // before its children: root 1, its child 2, the next root 3.
        TreeItem[] GenerateMenu(List<menuTree> nodes, IReadOnlyList<menuTree> above) => [.. nodes.Select(node =>
        {
            var entry = new MenuTreeEntry(node, [.. above, node]);
            return new TreeItem(++count, entry, GenerateMenu(node.submenu, entry.Path));
        })];
    }
}
