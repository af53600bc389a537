namespace Selvane;

/// <summary>
/// Says for the whole game whether the pieces of bodies are drawn as one, and in which scenes they never are. No played scene has it.
/// </summary>
public sealed class RuntimeSkinnedMeshCombinerToggle : Component
{
    public bool enableCombining;
    public List<string> disabledScenes = [];

    public void Apply()
    {
        RuntimeSkinnedMeshCombiner.GloballyEnabled = enableCombining;
        RuntimeSkinnedMeshCombiner.DisabledScenes = [.. disabledScenes];
    }

    protected override void OnCreated() => Apply();
}
