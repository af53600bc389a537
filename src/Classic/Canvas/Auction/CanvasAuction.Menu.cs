namespace Selvane;

// The categories beside the list. Only the way to the chosen one is unfolded.
public sealed partial class CanvasAuction
{
    sealed record Category(menuTree Node, Category? Parent, CanvasMenuSlot Row)
    {
        /// <summary>The categories from the top of the tree to this one.</summary>
        public IReadOnlyList<Category> Path => [.. Parent?.Path ?? [], this];
    }

    readonly List<Category> categories = [];

    public CanvasMenuSlot menuPrefab = null!;
    public SceneObject menuGrid = null!;

    void BuildMenu()
    {
        GenerateMenu(Resources.Load<AuctionSettings>("Settings/AuctionSettings")?.menuFilter ?? [], null);
        foreach (var category in categories) category.Row.Object.Active = category.Parent is null;
    }

    void GenerateMenu(List<menuTree> menu, Category? parent)
    {
        foreach (var node in menu)
        {
            var id = categories.Count;
            var row = menuPrefab.Object.Copy(menuGrid).Get<CanvasMenuSlot>()!;
            row.Setup(node.name, parent?.Path.Count ?? 0, $"{node.type}", node.value, (_, _, _) => Search(categories[id]),
                parent is null ? $"{id}" : $"{parent.Row.getNested};{id}", id, node.submenu.Count > 0, parent?.Row);
            categories.Add(new(node, parent, row));
            GenerateMenu(node.submenu, categories[id]);
        }
    }

    /// <summary>Shows what lies below a category, and beside it and its parent.</summary>
    void Search(Category chosen)
    {
        var path = chosen.Path;
        foreach (var category in categories)
        {
            category.Row.SetupMark(path.Contains(category));
            category.Row.Selected(category == chosen);
            category.Row.Object.Active = category.Parent is null || path.Contains(category) || path.TakeLast(3).Contains(category.Parent);
        }
        search.Choose([.. path.Select(static step => step.Node)]);
        search.Send();
    }
}
