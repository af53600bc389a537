/*
 * Keeps documents sorted by Order, with their roots in matching sequence under the panel's root.
 */
namespace Diya;

public sealed partial class Panel
{
    // In their order.
    readonly List<Document> documents = [];

    internal void Show(Document document)
    {
        documents.Remove(document);
        // Strictly greater, so among equals the newcomer goes last: 5 into 0, 5, 9 lands at index
        // 2.
        var place = documents.FindIndex(other => other.Order > document.Order);
        if (place < 0) place = documents.Count;
        Root.Insert(place < documents.Count ? documents[place].Root!.IndexInParent : Root.Children.Count, document.Root!);
        documents.Insert(place, document);
        Rise();
    }

    internal void Hide(Document document)
    {
        if (documents.Remove(document)) document.Root?.RemoveFromParent();
    }
}
