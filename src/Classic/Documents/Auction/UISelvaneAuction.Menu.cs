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
        menu.MakeRow = static () => new Label { Classes = { "fu-category" }, IgnoresPointer = true };
        menu.BindRow = (row, index) => ((Label)row).Text = Translations.Say(((MenuTreeEntry)menu.ItemAt(index).Data!).Node.name);
        menu.Roots = GenerateMenu(Resources.Load<AuctionSettings>("Settings/AuctionSettings")?.menuFilter ?? [], []);
        menu.SelectionChanged += chosen =>
        {
            if (chosen is not [TreeItem { Data: MenuTreeEntry entry } item, ..]) return;
            if (menu.IsOpen(item.Id)) menu.Close(item.Id, all: true);
            else menu.Open(item.Id);
            Change(() => search.Choose(entry.Path));
        };

        TreeItem[] GenerateMenu(List<menuTree> nodes, IReadOnlyList<menuTree> above) => [.. nodes.Select(node =>
        {
            var entry = new MenuTreeEntry(node, [.. above, node]);
            return new TreeItem(++count, entry, GenerateMenu(node.submenu, entry.Path));
        })];
    }
}
