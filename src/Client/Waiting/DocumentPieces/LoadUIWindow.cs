namespace Selvane;

/// <summary>Adds one more layout to the document of its object. No played scene has it.</summary>
public sealed class LoadUIWindow : Component
{
    public string documentPath = "";

    protected override void OnStarted()
    {
        if (Get<Document>()?.Root is not { } root) Log.Error("There is no document to add a layout to.", this);
        else root.Add(Layout.Need(documentPath).Create());
    }
}
