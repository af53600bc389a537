using Selvane;
using static System.FormattableString;

namespace Qel;

// Having the server read its definitions anew, and counting the kinds as they come back.
sealed partial class ServerPage
{
    const float WatchSeconds = 0.1f;

    readonly Label svReloadV;
    Routine? reloadWatch;

    void PaintReloadState()
    {
        var allowed = ServerAllowed && SelvanePrefabManager.Instance is { PrefabReloading: true };
        Allow(svReload, allowed);
        if (reloadWatch is null) ShowReloadState(allowed ? "" : "reload is offline until the server flags PrefabReloading");
    }

    void ShowReloadState(string state, bool isBad = false)
    {
        svReloadV.Text = state;
        svReloadV.Classes.Set("reload--failed", isBad);
    }

    void SendReload()
    {
        if (SelvanePrefabManager.Instance is not { PrefabReloading: true } definitions)
        {
            Console.Foot("The server has not flagged PrefabReloading.");
            return;
        }
        if (!Console.SendVerb("server.Reload")) return;
        definitions.reloaded = 0;
        if (Inventory.Instance is { } inventory) inventory.itemdataloaded = inventory.currencydataloaded = false;
        reloadWatch?.Stop();
        reloadWatch = Console.StartRoutine(WatchReload(definitions));
        Console.Foot("sent  server.Reload");
    }

    IEnumerable<Wait?> WatchReload(SelvanePrefabManager definitions)
    {
        while (!definitions.Destroyed && definitions.reloaded < definitions.ToReload)
        {
            ShowReloadState(Invariant($"reloading  {definitions.reloaded} / {definitions.ToReload}"));
            yield return Wait.Seconds(WatchSeconds);
        }
        reloadWatch = null;
        if (definitions.ReloadFailed)
        {
            ShowReloadState("reload failed: the old definitions stay", isBad: true);
            yield break;
        }
        ShowReloadState("definitions reloaded");
        SelvaneEventSystem.DispatchEvent(EVENTS.ANNOUNCEMENT, "Definitions reloaded");
    }
}
