namespace Selvane;

/// <summary>Loads a scene when something enters its collider. No played scene has it.</summary>
public sealed class VyTriggerLoad : Component, IRegionVisitor
{
    public string SceneName = "";

    public void OnEntered(Collider other) => VySceneLoaderUtils.GetLoader?.LoadLevel(SceneName);
}
