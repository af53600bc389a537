namespace Selvane;

/// <summary>Adds one more layout to the document of its object.</summary>
public sealed class LoadUIWindow : Component
{
    public string documentPath = "";

    protected override void OnStarted()
    {
        if (Get<Document>()?.Root is not { } root) Log.Error("There is no document to add a layout to.", this);
        else if (Resources.Load<Layout>(documentPath) is not { } layout) Log.Error($"There is no layout \"{documentPath}\".", this);
        else root.Add(layout.Create());
    }
}
