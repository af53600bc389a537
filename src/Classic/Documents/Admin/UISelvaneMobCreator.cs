/*
 * Runs the window for placing and changing mob spawns: one panel shows at a time, and the spawn
 * being worked on is held by Editing. The buttons wired in registerUI lead to the public methods,
 * which copy the typed fields into that spawn, have Editing act on it and turn to the next panel.
 * When Editing raises SpawnDataCame, the form is filled from the spawn again. Panel changes go
 * through Turn, which also ends the picking of a spawn by click.
 */
using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>The framework's window in which spawns are placed and changed. What it knows and sends is <see cref="SpawnEditing"/>'s.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed partial class UISelvaneMobCreator : UISelvaneWindowBase, ISpawnEditorDoor
{
    /// <summary>
    /// HideEditPosition reads this text back, so a position that passes through the panel comes
    /// back in hundredths: 7.128 is shown as 7.13, and the spawn moves there.
    /// </summary>
    const string Coordinate = "0.00";

    static readonly Colour on = new(0.35f, 0.9f, 0.45f), off = new(0.95f, 0.35f, 0.3f);

    /// <summary>
    /// Filled by registerUI from the children of "panels". Turn compares their names, so a panel
    /// must bear the name its caller passes.
    /// </summary>
    Element[] panels = [];
    /// <summary>
    /// True only while the panel for choosing a spawn is shown. OnFrame looks at this alone, not at
    /// visibility, which is why Hide clears it too.
    /// </summary>
    bool mobselectState;

    public UISelvaneMobCreator() : base("framework/spawn-editor")
    {
        showOnCenter = false;
        hideOnEscKey = true;
        Editing = new(() => IsVisible);
    }

    public SpawnEditing Editing { get; }

    /// <summary>
    /// The mark only quiets the compiler. A spawn has to be in creation before anything reads this,
    /// and the handlers of the form count on that.
    /// </summary>
    MobSpawn Spawn => Editing.spawnInCreation!;

    /// <summary>
    /// Read afresh from the fields at each use. All eight arguments are strings, so a swapped pair
    /// would compile and put, say, a delay into the radius. Keep the order in step with
    /// ShowSpawnMob.
    /// </summary>
    SpawnForm Form => new(
        Text("despawn-time"), Text("respawn-time-min"), Text("respawn-time-max"), Text("start-time"), Text("end-time"),
        Text("roam-radius"), Text("roam-delay-min"), Text("roam-delay-max"));

    public void ToggleBuildingModeEnabled()
    {
        Editing.CheckAccess();
        if (IsVisible || !Editing.hasAccess) Hide();
        else Show();
    }

    public override void Show()
    {
        base.Show();
        Turn("start-panel");
        Paint();
        Editing.GetMobTemplates();
    }

    public override void Hide()
    {
        base.Hide();
        mobselectState = false;
        Editing.Close();
    }

    public void ShowSpawnMobPanel()
    {
        Editing.Leave(new());
        ShowSpawnMob();
    }

    public void ShowSelectSpawnPanel()
    {
        Turn("select-spawner-panel");
        // Has to follow Turn, which clears the flag. The other way round, no click would pick a
        // spawn.
        mobselectState = true;
    }

    public void HideSelectSpawnPanel() => Turn("start-panel");

    public void SpawnMobHere()
    {
        // One filled slot is enough: with -1 in each the message appears, with a single 5 among
        // them the spawn goes on. After that a field that is no number stops the chain before
        // Editing is asked, and the form keeps what was typed.
        if (Spawn.mobTemplateID.All(static id => id < 0))
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("The mob template can not be empty"));
        else if (ApplyChangespawn() && Editing.SpawnMobHere())
            ShowSpawnMob();
    }

    public void UpdateSpawn()
    {
        if (ApplyChangespawn() && Editing.UpdateSpawn()) Turn("start-panel");
    }

    public void DeleteSpawn()
    {
        Editing.DeleteSpawn();
        Turn("start-panel");
    }

    public void CancelSpawn()
    {
        Editing.Leave();
        Turn("start-panel");
    }

    /// <summary>Takes over what has been typed. False when something is no number: then nothing is sent.</summary>
    public bool ApplyChangespawn()
    {
        // Taken over before the fields are read, so the spawn has the new setting even when the
        // result is false.
        Spawn.roamRollTimeEachTime = Need<Toggle>("roam-roll-time-each-time").Value;
        return Form.ReadInto(Spawn);
    }

    public void ShowEditPosition()
    {
        Turn("edit-position-panel");
        foreach (var (axis, value) in new[] { ("x", Spawn.position.X), ("y", Spawn.position.Y), ("z", Spawn.position.Z) })
            Need<TextField>("position-" + axis).SetSilently(value.ToString(Coordinate, CultureInfo.InvariantCulture));
    }

    public void SetPlayerPosition()
    {
        // Without a player object the spawn stays where it is, and the fields go back to its
        // present position.
        if (ClientAPI.GetPlayerObject() is { } player) Spawn.MoveTo(player.Position, player.Orientation);
        ShowEditPosition();
    }

    /// <summary>The server hears of the new place with the next save.</summary>
    public void HideEditPosition()
    {
        // All three must be numbers before the spawn moves. With 1, "abc" and 3 nothing changes,
        // and the panel stays open for correction.
        if (!SpawnForm.TryDecimal(Text("position-x"), out var x) || !SpawnForm.TryDecimal(Text("position-y"), out var y)
            || !SpawnForm.TryDecimal(Text("position-z"), out var z)) return;
        Spawn.MoveTo(new(x, y, z));
        Turn("spawner-panel");
    }

    protected override bool registerUI()
    {
        if (!base.registerUI()) return false;
        panels = [.. Need<Element>("panels").Children];
        Editing.Listen(Wiring);
        Editing.SpawnDataCame += ShowSpawnMob;
        // Editing is made once, in the constructor. A handler left on it would fill the form twice
        // per answer if registerUI ran again.
        Wiring.AtEnd(() => Editing.SpawnDataCame -= ShowSpawnMob);

        Click("markers-button", () => Paint(() => Editing.ShowMarkers(!Editing.showingMarker)));
        Click("roam-button", () => Paint(() => Editing.ShowRoam(!Editing.showingRoam)));
        Click("aggro-button", () => Paint(() => Editing.ShowAggro(!Editing.showingAggro)));
        Click("spawn-new-button", ShowSpawnMobPanel);
        Click("select-spawn-button", ShowSelectSpawnPanel);
        Click("select-back-button", HideSelectSpawnPanel);
        Click("spawner-spawn-button", SpawnMobHere);
        Click("spawner-save-button", UpdateSpawn);
        Click("spawner-delete-button", DeleteSpawn);
        Click("spawner-back-button", CancelSpawn);
        Click("spawner-edit-position-button", ShowEditPosition);
        Click("player-position-button", SetPlayerPosition);
        Click("position-back-button", HideEditPosition);
        // Written to the spawn at once, while the roam toggle waits for ApplyChangespawn. The
        // toggle can change with no spawn in creation, hence the question mark.
        Wiring.On<ValueChange<bool>>(Need<Toggle>("bank-toggle"), change => Editing.spawnInCreation?.OffersBank = change.Value);
        RegisterPickers();
        return true;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (mobselectState) SpawnEditing.SelectByClick();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Editing.Close();
    }

    string Text(string field) => Need<TextField>(field).Value;
    void Click(string button, Action act) => Wiring.Click(Need<Button>(button), act);

    /// <summary>Fills the form anew.</summary>
    void ShowSpawnMob()
    {
        Turn("spawner-panel");
        // An ID of 0 or more marks a spawn that exists and can be saved, moved or deleted. Below 0
        // it is new, and of these four buttons only the one that spawns it is shown.
        foreach (var name in (string[])["spawner-delete-button", "spawner-save-button", "spawner-edit-position-button"])
            Need<Button>(name).Displayed = Spawn.ID >= 0;
        Need<Button>("spawner-spawn-button").Displayed = Spawn.ID < 0;
        for (var slot = 0; slot < MobSpawn.Slots; slot++)
        {
            // Slots count from 0 and labels from 1, so slot 0 fills "template1-name".
            Need<Label>($"template{slot + 1}-name").Plain = Editing.NameOf(Spawn.mobTemplateID[slot]);
            Need<Label>($"alt-template{slot + 1}-name").Plain = Editing.NameOf(Spawn.alternateMobTemplateID[slot]);
        }
        var form = SpawnForm.Of(Spawn);
        (string, string?)[] fields =
        [
            ("despawn-time", form.Despawn), ("respawn-time-min", form.Respawn), ("respawn-time-max", form.RespawnMax), ("start-time", form.Start),
            ("end-time", form.End), ("roam-radius", form.Radius), ("roam-delay-min", form.DelayMin), ("roam-delay-max", form.DelayMax),
        ];
        foreach (var (field, text) in fields) Need<TextField>(field).SetSilently(text!);
        Need<Toggle>("roam-roll-time-each-time").SetSilently(Spawn.roamRollTimeEachTime);
        Need<Toggle>("bank-toggle").SetSilently(Spawn.OffersBank);
        Need<Label>("merchant-table-name").Text = SpawnForm.Text(Spawn.merchantTable);
        // Points newly laid for a patrol go before the path already set on the spawn.
        Need<Label>("patrol-path-name").Plain = Spawn.patrolPoints.Count > 0
            ? $"New {Editing.patrolPointName}"
            : Editing.NameOfPath(Spawn.patrolPath);
    }

    /// <summary>
    /// Shows the panel of this name and hides the others. A name that none of them bears hides them
    /// all.
    /// </summary>
    void Turn(string panel)
    {
        mobselectState = false;
        foreach (var other in panels) other.Displayed = other.Name == panel;
    }

    /// <summary>
    /// Runs the given switch first, so that the colours show the state after the click and not
    /// before it.
    /// </summary>
    void Paint(Action? first = null)
    {
        first?.Invoke();
        Need<Button>("markers-button").Style.Colour = Editing.showingMarker ? on : off;
        Need<Button>("roam-button").Style.Colour = Editing.showingRoam ? on : off;
        Need<Button>("aggro-button").Style.Colour = Editing.showingAggro ? on : off;
    }
}
