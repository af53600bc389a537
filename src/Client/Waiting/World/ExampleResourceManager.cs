namespace Selvane;

/// <summary>
/// An outside loader of models and effects at its simplest: it finds them among what the game brings along.
/// No played scene has it.
/// </summary>
public sealed class ExampleResourceManager : SelvaneResourceManager
{
    public override Template? LoadAsset(SelvaneObjectNode node, string folder, string fileName) => Load(folder + fileName);

    public override Template? LoadAsset(Dictionary<string, EncodedValue> properties, string folder, string fileName) => Load(folder + fileName);

    protected override void OnStarted() => Object.Keep();

    static Template? Load(string path) => Resources.Load<Template>(Resources.Clean(path));
}
