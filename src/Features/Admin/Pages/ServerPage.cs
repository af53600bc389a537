/*
 * Offers shutdown, definition reload and the reset of the PvP ranking from admin level 5 up. Show
 * enables the buttons by the current level, and Gated checks it again at the press before the verb
 * runs. Choosing a restart preset merely fills the shutdown fields, which SendShutdown reads when
 * it sends. The ranking reset takes two presses, with pvpArmed as the state between them, and
 * closing the page disarms it.
 */
using Selvane;
using static System.FormattableString;

namespace Qel;

/// <summary>The page for all that concerns everybody on the server, which needs a higher level than the rest of the console.</summary>
sealed partial class ServerPage : AdminPage
{
    const int ServerGate = 5;
    const int UsualCountdown = 10;
    /// <summary>For how many seconds a second press resets the ranking.</summary>
    const float ConfirmWindow = 3;
    const string NoPreset = "None";

    readonly DropDown svProfile;
    readonly TextField svMsg, svCount, svSched;
    readonly Button svShutdown, svReload, svPvp;
    /// <summary>Runs while the reset of the ranking is armed.</summary>
    ScheduledJob? pvpArmed;

    public ServerPage(QelAdminWindow console, Wiring wiring) : base(console, "adm_page_server")
    {
        svProfile = Need<DropDown>("adm_sv_profile");
        svMsg = Need<TextField>("adm_sv_msg");
        svCount = Need<TextField>("adm_sv_count");
        svSched = Need<TextField>("adm_sv_sched");
        svShutdown = Need<Button>("adm_sv_shutdown");
        svReload = Need<Button>("adm_sv_reload");
        svPvp = Need<Button>("adm_sv_pvp");
        svReloadV = Need<Label>("adm_sv_reload_v");
        svProfile.OnChange(ApplyServerProfile);
        wiring.Click(svShutdown, Gated(SendShutdown));
        wiring.Click(svReload, Gated(SendReload));
        wiring.Click(svPvp, Gated(ResetPvpRanking));
        wiring.Event(EVENTS.SETTINGS, PaintReloadState);
    }

    static bool ServerAllowed => QelWindowSystem.PlayerAdminLevel() >= ServerGate;

    static List<QmAdminRestart> Presets => SelvaneSettings.Instance?.GetAdminRestarts() ?? [];

    public override void Show()
    {
        Need<Label>("adm_sv_gate").Text =
            ServerAllowed ? "" : Invariant($"These verbs need adminLevel {ServerGate}; yours is {QelWindowSystem.PlayerAdminLevel()}.");
        Allow(svShutdown, ServerAllowed);
        Allow(svPvp, ServerAllowed);
        PaintReloadState();
        PaintPvp();
        PaintServerProfiles();
    }

    public override void Closed() => DisarmPvp();

    static void Allow(Button button, bool allowed)
    {
        button.Enabled = allowed;
        button.Classes.Set("b--off", !allowed);
    }

    /// <summary>The level may have dropped since the page was painted.</summary>
    Action Gated(Action verb) => () =>
    {
        if (ServerAllowed) verb();
        else Console.Foot(Invariant($"adminLevel {ServerGate} required."));
    };

    void PaintServerProfiles()
    {
        // NoPreset takes index 0, so each preset sits one place further on than in Presets;
        // ApplyServerProfile takes that 1 off again.
        List<string> choices = [NoPreset, .. Presets.Select(static preset => preset.Name)];
        // The choice is kept by name, since its place may differ once the presets are read anew. A
        // name that is no longer there gives -1 and falls back to NoPreset.
        var chosen = choices.IndexOf(svProfile.Choice ?? NoPreset);
        svProfile.Choices = choices;
        // Silent, so that showing the page again does not run ApplyServerProfile over what was
        // typed in the fields.
        svProfile.SetSilently(Math.Max(0, chosen));
    }

    void ApplyServerProfile(int choice)
    {
        // Choice 0 asks for index -1, which yields null and leaves the fields as they are; choice
        // 2 takes Presets[1].
        if (Presets.ElementAtOrDefault(choice - 1) is not { } preset) return;
        svMsg.SetSilently(preset.Message);
        svSched.SetSilently(preset.Schedule);
        Fill(svCount, preset.CountdownTime);
    }

    void SendShutdown()
    {
        var time = ParseInt(svCount, UsualCountdown);
        var restart = Need<Toggle>("adm_sv_restart").Value;
        Dictionary<string, EncodedValue> order = new()
        {
            ["message"] = Text(svMsg), ["time"] = time, ["schedule"] = Text(svSched), ["restart"] = restart,
        };
        if (Console.SendVerb("server.Shutdown", order)) Console.Foot(Invariant($"sent  server.Shutdown  (restart={restart}, time={time})"));
    }

    void ResetPvpRanking()
    {
        if (pvpArmed is null)
        {
            Router.CountOnce();
            // The schedule counts in milliseconds: 3 * 1000 is 3000, after which the button
            // disarms itself.
            pvpArmed = Console.Root.Schedule.Once(DisarmPvp, ConfirmWindow * 1000);
            PaintPvp();
            return;
        }
        // Disarmed before sending, so that another reset needs two new presses even if SendVerb
        // returns false.
        DisarmPvp();
        if (Console.SendVerb("sv.RESET_PVP_RANKING")) Console.Foot("sent  sv.RESET_PVP_RANKING");
    }

    void DisarmPvp()
    {
        // Holds back the pending job; otherwise the timer of an earlier arming could cut a later
        // one short.
        pvpArmed?.Pause();
        pvpArmed = null;
        PaintPvp();
    }

    void PaintPvp()
    {
        Need<Label>("adm_sv_pvp_t").Text = pvpArmed is null ? "RESET PVP RANKING" : "CONFIRM RESET";
        svPvp.Classes.Set("b--armed", pvpArmed is not null);
    }
}
