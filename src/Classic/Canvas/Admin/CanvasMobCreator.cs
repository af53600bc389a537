/*
 * Drives the window in which a spawn is placed, changed or deleted, showing one of three pages at
 * a time. Listen makes editing, which holds the spawn in creation, and Shown turns to the start
 * page, paints the switches and asks for the creature templates. ShowSpawnMob writes the spawn
 * into the fields and ApplyChangespawn reads the fields back into it, so the latter has to run
 * before the form is refilled or the spawn is sent. When editing raises SpawnDataCame, the form
 * opens with that spawn.
 */
namespace Selvane;

/// <summary>The canvas window in which spawns are placed and changed. What it knows and sends is <see cref="SpawnEditing"/>'s.</summary>
public sealed partial class CanvasMobCreator : CanvasWindowBase
{
    /// <summary>
    /// HideEditPosition reads the shown text back, so a place passes through two decimals: 12.3456
    /// is shown as 12.35, and closing the panel moves the spawn to 12.35.
    /// </summary>
    const string Coordinate = "0.00";

    static readonly Colour on = new(0.35f, 0.9f, 0.45f), off = new(0.95f, 0.35f, 0.3f);

    public SceneObject startPanel = null!, spawnPanel = null!, selectSpawnPanel = null!, editPositionPanel = null!;
    public SceneObject deleteButton = null!, saveButton = null!, spawnButton = null!, positionButton = null!;
    /// <summary>The captions of the switches tell whether they are on.</summary>
    public CanvasLabel markersButton = null!, roamButton = null!, aggroButton = null!;

    /// <summary>A button for each slot, with the creature's name.</summary>
    public List<CanvasButton> templateNames = [], alternateTemplateNames = [];
    public CanvasField despawnTimeInput = null!, respawnTimeInput = null!, respawnTimeMaxInput = null!, startTimeInput = null!, endTimeInput = null!;
    public CanvasField roamRatiusInput = null!, roamDelayMinInput = null!, roamDelayMaxInput = null!;
    public CanvasToggle roamRollTimeEachTime = null!, offersBank = null!;
    public CanvasLabel merchantTableValue = null!, selectedPatrolPathName = null!;
    public CanvasField positionXInput = null!, positionYInput = null!, positionZInput = null!;

    SpawnEditing editing = null!;
    /// <summary>
    /// True while clicks in the scene select a spawn. OnFrame asks it each frame; Turn and Hidden
    /// clear it.
    /// </summary>
    bool mobselectState;

    public SpawnEditing Editing => editing;

    protected override object OpenPage => (startPanel.Active, selectSpawnPanel.Active);

    /// <summary>
    /// Needs a spawn in creation. SetBank asks editing directly instead, and so does nothing when
    /// there is none.
    /// </summary>
    MobSpawn Spawn => editing.spawnInCreation!;

    SpawnForm Form => new(
        despawnTimeInput.Text, respawnTimeInput.Text, respawnTimeMaxInput.Text, startTimeInput.Text, endTimeInput.Text,
        roamRatiusInput.Text, roamDelayMinInput.Text, roamDelayMaxInput.Text);

    public void ToggleBuildingModeEnabled()
    {
        editing.CheckAccess();
        // Without access the call hides the window instead of opening it.
        if (IsOpen || !editing.hasAccess) Hide();
        else Show();
    }

    public void ToggleSpawns() => Paint(() => editing.ShowMarkers(!editing.showingMarker));
    public void ToggleRoam() => Paint(() => editing.ShowRoam(!editing.showingRoam));
    public void ToggleAggro() => Paint(() => editing.ShowAggro(!editing.showingAggro));

    public void ShowSelectSpawnPanel()
    {
        Turn(selectSpawnPanel);
        // Has to follow Turn, which clears this flag.
        mobselectState = true;
    }

    public void HideSelectSpawnPanel() => Turn(startPanel);

    public void ShowSpawnMobPanel()
    {
        editing.Leave(new());
        ShowSpawnMob();
    }

    public void SpawnMobHere()
    {
        // The order matters: a field that is no number stops the call before anything is sent. The
        // form is refilled only on success, so after a failure the typed text is still there.
        if (ApplyChangespawn() && editing.SpawnMobHere()) ShowSpawnMob();
    }

    public void UpdateSpawn()
    {
        if (ApplyChangespawn() && editing.UpdateSpawn()) Turn(startPanel);
    }

    public void DeleteSpawn()
    {
        editing.DeleteSpawn();
        Turn(startPanel);
    }

    public void CancelSpawn()
    {
        editing.Leave();
        Turn(startPanel);
    }

    /// <summary>Takes over what has been typed. False when something is no number: then nothing is sent.</summary>
    public bool ApplyChangespawn()
    {
        // Taken over even when a number below fails, since this toggle is no part of Form.
        Spawn.roamRollTimeEachTime = roamRollTimeEachTime.IsOn;
        return Form.ReadInto(Spawn);
    }

    public void SetBank(bool offers) => editing.spawnInCreation?.OffersBank = offers;

    public void ShowEditPosition()
    {
        editPositionPanel.Active = true;
        foreach (var (field, value) in PositionFields)
            field.SetSilently(value.ToString(Coordinate, System.Globalization.CultureInfo.InvariantCulture));
    }

    public void SetPlayerPosition()
    {
        // Without a player object the spawn stays where it is, and the fields go back to its
        // present place.
        if (ClientAPI.GetPlayerObject() is { } player) Spawn.MoveTo(player.Position, player.Orientation);
        ShowEditPosition();
    }

    /// <summary>The server hears of the new place with the next save.</summary>
    public void HideEditPosition()
    {
        // One field that is no number keeps the panel open and leaves the spawn unmoved. Otherwise
        // just the place is handed on, whereas SetPlayerPosition passes the orientation as well.
        if (!SpawnForm.TryDecimal(positionXInput.Text, out var x) || !SpawnForm.TryDecimal(positionYInput.Text, out var y)
            || !SpawnForm.TryDecimal(positionZInput.Text, out var z)) return;
        Spawn.MoveTo(new(x, y, z));
        editPositionPanel.Active = false;
    }

    protected override void Listen(Wiring wiring)
    {
        // Kept when Listen runs again, so there is one editing for the life of the window. The
        // handler below is taken off with the wiring, or a second Listen would make ShowSpawnMob
        // run twice for each event.
        editing ??= new(() => IsOpen);
        editing.Listen(wiring);
        editing.SpawnDataCame += ShowSpawnMob;
        wiring.AtEnd(() => editing.SpawnDataCame -= ShowSpawnMob);
    }

    protected override void Shown()
    {
        Turn(startPanel);
        Paint();
        editing.GetMobTemplates();
    }

    protected override void Hidden()
    {
        mobselectState = false;
        editing.Close();
        HidePickers();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (mobselectState) SpawnEditing.SelectByClick();
    }

    IEnumerable<(CanvasField, float)> PositionFields =>
        [(positionXInput, Spawn.position.X), (positionYInput, Spawn.position.Y), (positionZInput, Spawn.position.Z)];

    /// <summary>Fills the form anew.</summary>
    void ShowSpawnMob()
    {
        Turn(spawnPanel);
        // The sign of the ID tells a placed spawn from a new one: 0 and above can be saved,
        // deleted and moved, while -1 can only be spawned.
        foreach (var button in (SceneObject[])[deleteButton, saveButton, positionButton]) button.Active = Spawn.ID >= 0;
        spawnButton.Active = Spawn.ID < 0;
        ShowNames(templateNames, Spawn.mobTemplateID);
        ShowNames(alternateTemplateNames, Spawn.alternateMobTemplateID);
        var form = SpawnForm.Of(Spawn);
        despawnTimeInput.SetSilently(form.Despawn);
        respawnTimeInput.SetSilently(form.Respawn);
        respawnTimeMaxInput.SetSilently(form.RespawnMax);
        startTimeInput.SetSilently(form.Start);
        endTimeInput.SetSilently(form.End);
        roamRatiusInput.SetSilently(form.Radius);
        roamDelayMinInput.SetSilently(form.DelayMin);
        roamDelayMaxInput.SetSilently(form.DelayMax);
        roamRollTimeEachTime.SetSilently(Spawn.roamRollTimeEachTime);
        offersBank.SetSilently(Spawn.OffersBank);
        merchantTableValue.Text = SpawnForm.Text(Spawn.merchantTable);
        // Points drawn here win over a stored path: with two points and the name Gate the label
        // reads "New Gate", and with none it names the path by its id.
        selectedPatrolPathName.Plain = Spawn.patrolPoints.Count > 0 ? $"New {editing.patrolPointName}" : editing.NameOfPath(Spawn.patrolPath);
    }

    void ShowNames(List<CanvasButton> buttons, int[] ids)
    {
        foreach (var (button, id) in buttons.Zip(ids)) button.GetInChildren<CanvasLabel>()!.Plain = editing.NameOf(id);
    }

    /// <summary>
    /// Whichever page comes, the position panel, the pickers and selecting by click end here, so a
    /// caller that wants one of them turns it on after this call.
    /// </summary>
    void Turn(SceneObject page)
    {
        foreach (var other in (SceneObject[])[startPanel, spawnPanel, selectSpawnPanel]) other.Active = other == page;
        editPositionPanel.Active = mobselectState = false;
        HidePickers();
    }

    /// <summary>
    /// The change runs before the flags are read, so the captions show the new state. Shown passes
    /// no change and just paints.
    /// </summary>
    void Paint(Action? first = null)
    {
        first?.Invoke();
        markersButton.Colour = editing.showingMarker ? on : off;
        roamButton.Colour = editing.showingRoam ? on : off;
        aggroButton.Colour = editing.showingAggro ? on : off;
    }
}
