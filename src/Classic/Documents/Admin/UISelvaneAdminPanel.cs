/*
 * Drives the administrators' window: four pages, of which Turn shows one, and buttons that pass
 * the typed text on to AdminPanelModel. registerUI wires the buttons by their names in the layout,
 * and RegisterGains adds the chooser and the icons. Show closes the window again for those who may
 * not open it. OnFrame keeps the readouts current while the window is visible, and refills the
 * list of places only when the instance changes.
 */
using Qel;

namespace Selvane;

/// <summary>The administrators' panel of the framework's documents. What it sends is <see cref="AdminPanelModel"/>'s.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed partial class UISelvaneAdminPanel() : UISelvaneWindowBase("framework/admin-panel"), IAdminPanelDoor
{
    /// <summary>
    /// Turn takes an index into this array, so the order has to match the numbers that the Show
    /// methods pass: Turn(2) shows "Weather-panel".
    /// </summary>
    static readonly string[] pages = ["Teleport-panel", "GainCommands-panel", "Weather-panel", "ServerCommands-panel"];
    /// <summary>
    /// SetWorldTime sends the fields in this order and GetWorldTime fills them in it, so both
    /// depend on the model using the same order.
    /// </summary>
    static readonly string[] timeFields = ["time-year-text", "time-month-text", "time-day-text", "time-hour-text", "time-minute-text"];

    readonly AdminPanelModel model = new();
    Routine? reload;
    string actLoc = "";

    public override string MenuBarButton => "toolbar-admin";

    public override void Show()
    {
        base.Show();
        // The window is already open here, so it is closed again before anything is filled in.
        if (!AdminPanelModel.MayOpen)
        {
            Hide();
            return;
        }
        AllowReload();
        ShowIconCounts();
    }

    public override void Hide()
    {
        base.Hide();
        // The lookup allows for a window or panel that is not there, since Hide may come before
        // the layout is registered.
        uiWindow?.Find("reloading-panel")?.Displayed = false;
    }

    public void ShowTeleportOptions() => Turn(0);

    public void ShowGainCommands()
    {
        Turn(1);
        ShowIconCounts();
    }

    public void ShowWeatherCommands()
    {
        AdminPanelModel.AskForWeather();
        Turn(2);
    }

    public void ShowServerCommands()
    {
        // Checked before Turn, so that whoever does not run the server stays on the page they were
        // on.
        if (!AdminPanelModel.RunsTheServer) return;
        Turn(3);
        var presets = Need<UIDropdown>("profile-dropdown");
        // "None" takes place 0, which moves the presets up by one; SetCommandServerProfile takes
        // that one off again.
        presets.Options(["None", .. AdminPanelModel.Presets.Select(static preset => preset.Name)]);
        presets.SetSilently(0);
    }

    public static void ToggleGMMode() => AdminPanelModel.ToggleGMMode();
    public void TeleportToPlayer() => AdminPanelModel.TeleportToPlayer(Text("Teleport-field"));
    public void SummonPlayer() => AdminPanelModel.SummonPlayer(Text("Summon-field"));
    public void ChangeInstance() => AdminPanelModel.ChangeInstance(Text("Instance-field"));
    public void GotoPosition() => AdminPanelModel.GotoPosition(Text("GoToPositionX-field"), Text("GoToPositionY-field"), Text("GoToPositionZ-field"));
    public void GoToInstanceLoc() => AdminPanelModel.GoToInstanceLoc(Need<UIDropdown>("Location-dropdown").Value);

    public void SetWorldTime() => AdminPanelModel.SetWorldTime(timeFields.Select(Text));
    public void SetWeatherProfile() => model.SetWeatherProfile();

    public static void ShowSpawner() => Door<ISpawnEditorDoor>.Window?.ToggleBuildingModeEnabled();

    public void GetWorldTime()
    {
        // Zip stops at the shorter side, so a field without a number keeps its text.
        foreach (var (field, number) in timeFields.Zip(AdminPanelModel.GetWorldTime())) Need<TextField>(field).SetSilently(SpawnForm.Text(number));
    }

    /// <param name="choice">0 is none, and changes nothing.</param>
    public void SetCommandServerProfile(int choice)
    {
        // Choice 1 is the first preset, at index 0. Choice 0 becomes -1, for which
        // ElementAtOrDefault finds nothing, so the fields keep what was typed.
        if (AdminPanelModel.Presets.ElementAtOrDefault(choice - 1) is not { } preset) return;
        Need<TextField>("text-message-input").SetSilently(preset.Message);
        Need<TextField>("schedule-field").SetSilently(preset.Schedule);
        Need<TextField>("countdown-time").SetSilently(SpawnForm.Text(preset.CountdownTime));
    }

    public void SendShutdown() => AdminPanelModel.SendShutdown(
        Text("text-message-input"), Text("countdown-time"), Text("schedule-field"), Need<Toggle>("close-server-toggle").Value);

    public void SendReload()
    {
        // When the model does not send the request, no progress is shown and a watch that is
        // already running goes on.
        if (!AdminPanelModel.SendReload()) return;
        var panel = Need<Element>("reloading-panel");
        var bar = Need<UIProgressBar>("reloading-progress");
        panel.Displayed = true;
        // An earlier watch is stopped first, or two of them would move the same bar and the first
        // to end would hide the panel.
        reload?.Stop();
        // The tuple sets High before Value, so the bar has its new range when the progress
        // arrives.
        reload = StartRoutine(DefinitionReload.Watch((loaded, all) => (bar.High, bar.Value) = (all, loaded), failed =>
        {
            panel.Displayed = false;
            if (failed) ClientAPI.Write("The old definitions stay.");
        }));
    }

    public static void ResetPvpRanking()
    {
        // Asked before the question is shown; the reset itself waits for the answer and is sent
        // only when that is yes.
        if (!AdminPanelModel.RunsTheServer) return;
        UISelvaneConfirmationPanel.Instance?.ShowConfirmationBox(Translations.Say("Are you sure you want reset pvp ranking") + " ?",
            null, static (_, accepted) =>
        {
            if (accepted) AdminPanelModel.ResetPvpRanking();
        });
    }

    protected override bool registerUI()
    {
        if (!base.registerUI()) return false;
        Click("GMStatus-button", ToggleGMMode);
        Click("TeleportOptions-button", ShowTeleportOptions);
        Click("GainCommands-button", ShowGainCommands);
        Click("MobSpawner-button", ShowSpawner);
        Click("Weather-button", ShowWeatherCommands);
        Click("ServerCommand-button", ShowServerCommands);

        Click("Button-teleport-player", TeleportToPlayer);
        Click("Button-summon-player", SummonPlayer);
        Click("Button-change-instance", ChangeInstance);
        Click("Button-goto-position", GotoPosition);
        Click("Button-goto-location", GoToInstanceLoc);

        Click("button-timeset", SetWorldTime);
        Click("button-timeget", GetWorldTime);
        Click("button-weather-profile-set", SetWeatherProfile);

        Wiring.On<ValueChange<int>>(Need<UIDropdown>("profile-dropdown"), change => SetCommandServerProfile(change.Value));
        Click("send-shutdown-button", SendShutdown);
        Click("reload-button", SendReload);
        Click("pvp-ranking-reset-button", ResetPvpRanking);
        Wiring.Event(EVENTS.SETTINGS, AllowReload);
        RegisterGains();
        Need<Element>("reloading-panel").Displayed = false;
        // Starts on the teleport page, with the other pages and the chooser hidden.
        Turn(0);
        return true;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!IsVisible) return;
        Need<Label>("GMStatus-label").Text = AdminReadouts.GmMode;
        Need<Label>("Instance-label").Plain = AdminReadouts.Instance;
        // Without a position the label keeps the last one.
        if (AdminPanelModel.Position is { } place) Need<Label>("Position-label").Text = place;
        if (actLoc == AdminReadouts.Instance) return;
        // Remembered before the places are looked at, so that an instance without any gives one
        // warning and not one per frame.
        actLoc = AdminReadouts.Instance;
        if (AdminPanelModel.Places is { Count: > 0 } places) Need<UIDropdown>("Location-dropdown").Options(places.Select(static place => place.Name));
        else AdminPanelModel.WarnOfNoPlaces();
    }

    string Text(string field) => Need<TextField>(field).Value;
    void Click(string button, Action act) => Wiring.Click(Need<Button>(button), act);

    void Turn(int shown)
    {
        foreach (var (place, page) in pages.Index()) Need<Element>(page).Displayed = place == shown;
        // The chooser belongs to the page that is being left, so it closes with each turn.
        ChoosePanelClose();
    }

    /// <summary>
    /// Runs on Show and again on the SETTINGS event, so the button follows a permission that
    /// changes while the window is open.
    /// </summary>
    void AllowReload() => Need<Button>("reload-button").Enabled = DefinitionReload.IsAllowed;
}
