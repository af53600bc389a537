/*
 * Connects the panel's fields and buttons to AdminPanelModel, which carries out the commands. One
 * of four pages is shown at a time, and Turn does the switching. Shown turns away whoever may not
 * open the panel and picks a first page, while OnFrame refreshes the readouts and rebuilds the
 * list of places when the instance changes. The chooser, the gains and the icon counts share the
 * model and the open state with this code.
 */
using Qel;

namespace Selvane;

/// <summary>The administrators' panel of the canvas. What it sends is <see cref="AdminPanelModel"/>'s.</summary>
public sealed partial class CanvasAdminPanel : CanvasWindowBase, IAdminPanelDoor
{
    public CanvasLabel gmStatusText = null!, instanceText = null!, positionText = null!;
    public SceneObject teleportPanel = null!, gainCommandsPanel = null!, weatherCommandsPanel = null!, serverCommandsPanel = null!;

    public CanvasField teleportToPlayerField = null!, summonPlayerField = null!, changeInstanceField = null!;
    public CanvasField gotoXField = null!, gotoYField = null!, gotoZField = null!;
    public CanvasDropDown instanceLocs = null!;
    /// <summary>The fields of the time, from the year to the minute.</summary>
    public List<CanvasField> timeFields = [];

    public CanvasField serverMessageField = null!, serverCountdownField = null!, serverScheduleField = null!;
    public CanvasDropDown serverCommandProfile = null!;
    public CanvasToggle serverRestartToggle = null!;
    public CanvasButton serverReloadButton = null!;
    public SceneObject serverReloadProgressPanel = null!;
    public CanvasLabel serverReloadProgress = null!;

    readonly AdminPanelModel model = new();
    Routine? reload;
    /// <summary>
    /// The instance for which the list of places was last built, compared in OnFrame.
    /// </summary>
    string actLoc = "";

    SceneObject[] Pages => [teleportPanel, gainCommandsPanel, weatherCommandsPanel, serverCommandsPanel];

    /// <summary>Each has another height, so that the buttons move with it.</summary>
    protected override object? OpenPage => Array.Find(Pages, static page => page.Active);

    public void ToggleGMMode() => AdminPanelModel.ToggleGMMode();
    public void ShowTeleportOptions() => Turn(teleportPanel);

    public void ShowGainCommands()
    {
        // The counts are written on turning to the page because answers that arrive while the
        // panel is closed do not draw them.
        Turn(gainCommandsPanel);
        ShowIconCounts();
    }

    public void ShowWeatherCommands()
    {
        AdminPanelModel.AskForWeather();
        Turn(weatherCommandsPanel);
    }

    public void ShowServerCommands()
    {
        // Leaves the present page open for an administrator who does not run the server.
        if (!AdminPanelModel.RunsTheServer) return;
        Turn(serverCommandsPanel);
        // "None" takes place 0, so each preset stands one place later here than in Presets.
        // SetCommandServerProfile takes that one off again.
        serverCommandProfile.Options = ["None", .. AdminPanelModel.Presets.Select(static preset => preset.Name)];
        serverCommandProfile.SetSilently(0);
    }

    public void ShowSpawner() => Door<ISpawnEditorDoor>.Window?.ToggleBuildingModeEnabled();
    public void ShowQuickEditor() => MobCreator.instance?.ToggleBuildingModeEnabled();

    public void TeleportToPlayer() => AdminPanelModel.TeleportToPlayer(teleportToPlayerField.Text);
    public void SummonPlayer() => AdminPanelModel.SummonPlayer(summonPlayerField.Text);
    public void ChangeInstance() => AdminPanelModel.ChangeInstance(changeInstanceField.Text);
    public void GotoPosition() => AdminPanelModel.GotoPosition(gotoXField.Text, gotoYField.Text, gotoZField.Text);
    /// <summary>
    /// Passes a place in the list, not a name, so the options have to keep the order of
    /// AdminPanelModel.Places.
    /// </summary>
    public void GoToInstanceLoc() => AdminPanelModel.GoToInstanceLoc(instanceLocs.Value);

    public void SetWorldTime() => AdminPanelModel.SetWorldTime(timeFields.Select(static field => field.Text));

    public void GetWorldTime()
    {
        // Zip ends with the shorter side, so surplus fields keep their text. The fields have to
        // stand in the order in which the model gives its numbers.
        foreach (var (field, number) in timeFields.Zip(AdminPanelModel.GetWorldTime())) field.SetSilently(SpawnForm.Text(number));
    }

    public void SetWeatherProfile() => model.SetWeatherProfile();

    /// <param name="choice">0 is none, and changes nothing.</param>
    public void SetCommandServerProfile(int choice)
    {
        // Choice 2 reads preset 1. Choice 0 asks for place -1, for which ElementAtOrDefault gives
        // null, so the fields stay as they are.
        if (AdminPanelModel.Presets.ElementAtOrDefault(choice - 1) is not { } preset) return;
        serverMessageField.SetSilently(preset.Message);
        serverScheduleField.SetSilently(preset.Schedule);
        serverCountdownField.SetSilently(SpawnForm.Text(preset.CountdownTime));
    }

    public void SendShutdown() =>
        AdminPanelModel.SendShutdown(serverMessageField.Text, serverCountdownField.Text, serverScheduleField.Text, serverRestartToggle.IsOn);

    public void SendReload()
    {
        // If the model reports that nothing was sent, a watch that is already running goes on
        // undisturbed.
        if (!AdminPanelModel.SendReload()) return;
        // Two watches would write to the same label in turn.
        reload?.Stop();
        serverReloadProgressPanel.Active = true;
        // The first callback writes progress such as "3 / 12". The second ends the watch: a
        // failure leaves the panel open with its message, a success empties the label and closes
        // it.
        reload = StartRoutine(DefinitionReload.Watch((loaded, all) => serverReloadProgress.Text = $"{loaded} / {all}", failed =>
        {
            serverReloadProgress.Text = failed ? "The old definitions stay." : "";
            serverReloadProgressPanel.Active = failed;
        }));
    }

    public void ResetPvpRanking()
    {
        // Checked before the question is put, so nobody is asked to confirm what they may not do.
        // The reset itself waits for the accepting answer.
        if (!AdminPanelModel.RunsTheServer) return;
        CanvasConfirmationPanel.Instance.ShowConfirmationBox(Translations.Say("Are you sure you want reset pvp ranking") + " ?",
            static (_, accepted) =>
        {
            if (accepted) AdminPanelModel.ResetPvpRanking();
        });
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.SETTINGS, AllowReload);
        ListenForIcons(wiring);
    }

    protected override void Shown()
    {
        // The window is already open at this point, so a refusal has to close it again.
        if (!AdminPanelModel.MayOpen)
        {
            Hide();
            return;
        }
        AllowReload();
        // A page left active from the last opening is kept; teleporting is only the choice when
        // none is.
        if (Array.TrueForAll(Pages, static page => !page.Active)) ShowTeleportOptions();
    }

    /// <summary>
    /// Closes what lies over the pages, so that neither is still there at the next opening. The
    /// page itself stays active.
    /// </summary>
    protected override void Hidden() => choosePanel.Active = serverReloadProgressPanel.Active = false;

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!IsOpen) return;
        gmStatusText.Text = AdminReadouts.GmMode;
        instanceText.Plain = AdminReadouts.Instance;
        // While there is no position, the last one stays on display.
        positionText.Text = AdminPanelModel.Position ?? positionText.Text;
        if (actLoc == AdminReadouts.Instance) return;
        // Stored before the list is built, so an instance without places is warned of once and not
        // in every frame.
        actLoc = AdminReadouts.Instance;
        UpdateLocList();
    }

    void UpdateLocList()
    {
        // Without places the options of the instance before remain in the drop-down.
        if (AdminPanelModel.Places is { Count: > 0 } places) instanceLocs.Options = [.. places.Select(static place => place.Name)];
        else AdminPanelModel.WarnOfNoPlaces();
    }

    /// <summary>
    /// Asked on every opening and again at each SETTINGS event, as the permission may change while
    /// the panel is open.
    /// </summary>
    void AllowReload() => serverReloadButton.Interactable = DefinitionReload.IsAllowed;

    void Turn(SceneObject page)
    {
        foreach (var other in Pages) other.Active = other == page;
        // The chooser belongs to the page it was opened from, so it must not stay over another.
        choosePanel.Active = false;
    }
}
