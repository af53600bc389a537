namespace Selvane;

/// <summary>
/// Gives its object one of several downloadable models, by chance or by name, and hands the model's sockets to the appearance beside it.
/// </summary>
public sealed class GetRandomDownloadableModel : Component
{
    /// <param name="weight">How likely it is beside the others; at 0 it only comes when it is named.</param>
    public sealed record DownloadableModelOption(ContentReference downloadableReference, float weight = 1, string variantName = "Variant");

    public List<DownloadableModelOption> modelOptions = [];

    // Below this object; the rotation as angles in degrees.
    public Vector3 PositionForModel, RotationForModel, ScaleForModel = Vector3.One;

    public bool randomizeOnStart = true;
    /// <summary>Turns the model about the vertical by a random angle of the range.</summary>
    public bool randomizeRotationY;
    public Vector2 rotationYRange = new(0, 360);

    ContentCopy? current;
    DownloadableModelOption? selected;

    public string GetCurrentVariantName() => selected?.variantName ?? "None";
    public bool IsModelLoaded() => current is { Succeeded: true };

    public void Randomize() => SpawnRandomModel();

    public void SpawnRandomModel()
    {
        DestroyCurrentModel();
        selected = SelectRandomOption();
        if (selected is not null) Spawn(selected);
        else Log.Error($"[{Name}] No valid options with weight > 0!", this);
    }

    public void SpawnSpecificVariant(int index)
    {
        if (index < 0 || index >= modelOptions.Count) Log.Error($"[{Name}] Invalid variant index: {index}", this);
        else Spawn(modelOptions[index]);
    }

    public void SpawnSpecificVariant(string variantName)
    {
        if (modelOptions.Find(option => option.variantName == variantName) is { } option) Spawn(option);
        else Log.Error($"[{Name}] Variant not found: {variantName}", this);
    }

    public void DestroyCurrentModel()
    {
        current?.Release();
        current = null;
    }

    protected override void OnStarted()
    {
        if (randomizeOnStart) SpawnRandomModel();
    }

    protected override void OnDestroyed() => DestroyCurrentModel();

    DownloadableModelOption? SelectRandomOption()
    {
        // No number counts as none.
        var valid = modelOptions.FindAll(static option => option is { weight: > 0, downloadableReference.IsValid: true });
        var left = Chance.Range(0, valid.Sum(static option => option.weight));
        return valid.Find(option => (left -= option.weight) <= 0) ?? valid.FirstOrDefault();
    }

    void Spawn(DownloadableModelOption option)
    {
        DestroyCurrentModel();
        selected = option;
        if (option.downloadableReference.IsValid) current = new(option.downloadableReference, Object, OnDownloadableLoaded);
        else Log.Error($"[{Name}] Invalid downloadable for variant: {option.variantName}", this);
    }

    /// <summary>Puts up a loaded model, unless it was released in the meantime.</summary>
    void OnDownloadableLoaded(ContentCopy load)
    {
        if (Destroyed || load != current)
        {
            load.Release();
            return;
        }
        if (load.Result is not { } model)
        {
            Log.Error($"[{Name}] Failed to load downloadable: {GetCurrentVariantName()}. Status: {load.Status}. Error: {load.Error?.Message}", this);
            return;
        }
        var angles = RotationForModel;
        if (randomizeRotationY) angles.Y = Chance.Range(rotationYRange.X, rotationYRange.Y);
        model.SetLocalPlace(PositionForModel, Quaternion.FromAngles(angles));
        model.LocalScale = ScaleForModel;
        model.Active = true;
        if (model.GetInChildren<SelvaneMobSockets>(inactive: true) is { } sockets) Get<SelvaneMobAppearance>()?.SetupSockets(sockets);
    }
}
