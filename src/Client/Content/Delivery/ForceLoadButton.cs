namespace Selvane;

/// <summary>
/// A button that loads some content, to see whether it can be had. The button is the element "forceLoadButton" of its document. No played
/// scene has it.
/// </summary>
public sealed class ForceLoadButton : Component
{
    public Document? uiDocument;
    public ContentReference[] downloadablesToLoad = [];

    protected override void OnStarted() => uiDocument!.Root!.Find<Button>("forceLoadButton")!.Clicked += ForceLoadDownloadables;

    void ForceLoadDownloadables()
    {
        foreach (var reference in downloadablesToLoad) Bundles.Load<Template>(reference.Key ?? "").Completed += OnLoadCompleted;
    }

    static void OnLoadCompleted(ContentLoad load)
    {
        if (load is ContentLoad<Template> { Result: { } template }) Log.Info($"Downloadable loaded: {template.Name}");
        else Log.Warning($"Failed to load Downloadable: {load.Name}");
    }
}
