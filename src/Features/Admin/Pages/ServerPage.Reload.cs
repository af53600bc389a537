/*
 * Sends the reload order and shows its progress in one label. SendReload starts a
 * DefinitionReload.Watch, whose callbacks write the count and then the outcome. While reloadWatch
 * is set, PaintReloadState leaves that text alone.
 */
using static System.FormattableString;

namespace Qel;

// Having the server read its definitions anew, and counting the kinds as they come back.
sealed partial class ServerPage
{
    readonly Label svReloadV;
    Routine? reloadWatch;

    void PaintReloadState()
    {
        var allowed = ServerAllowed && DefinitionReload.IsAllowed;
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
        if (!DefinitionReload.IsAllowed)
        {
            Console.Foot("The server has not flagged PrefabReloading.");
            return;
        }
        if (!Console.SendVerb(DefinitionReload.Subtype)) return;
        // An earlier watch is stopped first: two would write to the same label, and the end of the
        // older would clear the handle of the newer.
        reloadWatch?.Stop();
        reloadWatch = Console.StartRoutine(
            DefinitionReload.Watch((loaded, all) => ShowReloadState(Invariant($"reloading  {loaded} / {all}")), failed =>
        {
            reloadWatch = null;
            ShowReloadState(failed ? "reload failed: the old definitions stay" : "definitions reloaded", failed);
        }));
        Console.Foot("sent  server.Reload");
    }
}
