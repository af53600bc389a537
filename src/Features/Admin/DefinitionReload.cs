using Selvane;

namespace Qel;

/// <summary>Following the definitions as they come back, kind by kind, after an administrator had the server read them anew.</summary>
public static class DefinitionReload
{
    public const string Subtype = "server.Reload";
    const float WatchSeconds = 0.1f;

    /// <summary>Only a server under development takes the order.</summary>
    public static bool IsAllowed => SelvanePrefabManager.Instance is { PrefabReloading: true };

    /// <summary>To be run when the order has been sent. What the server says of bags and purse waits for the new definitions.</summary>
    /// <param name="show">Gets how many kinds are there, and of how many.</param>
    /// <param name="end">Gets whether the server has refused, and the old definitions stay.</param>
    public static IEnumerable<Wait?> Watch(Action<int, int> show, Action<bool> end)
    {
        if (SelvanePrefabManager.Instance is not { } definitions) yield break;
        definitions.reloaded = 0;
        Inventory.Instance!.AwaitDefinitions();
        while (!definitions.Destroyed && definitions.reloaded < definitions.ToReload)
        {
            show(definitions.reloaded, definitions.ToReload);
            yield return Wait.Seconds(WatchSeconds);
        }
        end(definitions.ReloadFailed);
        if (!definitions.ReloadFailed) SelvaneEventSystem.DispatchEvent(EVENTS.ANNOUNCEMENT, "Definitions reloaded");
    }
}
