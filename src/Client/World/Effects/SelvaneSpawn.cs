namespace Selvane;

/// <summary>Shows an effect where an object of the world appears. The player does without.</summary>
public sealed class SelvaneSpawn : Component
{
    public Template? prefab;

    protected override void OnStarted()
    {
        if (prefab.Live() is not { } effect || Scenes.Active.Name == "Login" || Scenes.Active.Name == ClientAPI.Instance?.characterSceneName) return;
        if (Get<SelvaneNode>() is { } node && node.Oid != ClientAPI.GetPlayerOid()) effect.Make(Object);
    }
}
