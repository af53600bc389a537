/*
 * Runs the plain spawn editor as a small state machine: OnFrame draws the panel for the present
 * mobCreationState, and clicks and replies change that state through Turn. The spawns, catalogues
 * and requests belong to the SpawnEditing it holds, which takes spawn data only while the state is
 * not Disabled. A clicked marker sends a request, and its reply comes back as SpawnDataCame, which
 * opens the form.
 */
using Qel;

namespace Selvane;

/// <summary>
/// The oldest spawn editor, drawn anew in each frame: quick, with one kind of creature to a spawn. It opens from the administrators' panel.
/// </summary>
[StandsIn(Setups.Canvas, Made.InEachScene)]
public sealed partial class MobCreator : ListeningComponent
{
    public enum MobCreationState { Menu, SpawnMob, SelectSpawn, EditSpawn, Disabled }

    const string FrameName = "MobSpawn";
    /// <summary>In points of a screen 720 high.</summary>
    const float Left = 10, Top = 100, Width = 260, MenuHeight = 230, FormHeight = 560;

    readonly SpawnEditing editing;
    Action? window;

    public MobCreator() => editing = new(() => mobCreationState != MobCreationState.Disabled, isPlain: true);

    public static MobCreator? instance { get => field.Live(); private set; }

    public MobCreationState mobCreationState { get; private set; } = MobCreationState.Disabled;
    public SpawnEditing Editing => editing;

    static float Scale => Screen.Height / 720f;

    /// <summary>
    /// Meant for the form alone: Leave(new()) fills it before SpawnMob, TakeSpawn before EditSpawn.
    /// StartBuilder lets go of it, so the menu must not read it.
    /// </summary>
    MobSpawn Spawn => editing.spawnInCreation!;

    public void ToggleBuildingModeEnabled()
    {
        editing.CheckAccess();
        // For somebody who is no administrator the first call only sends the question; hasAccess
        // is still false, and a later call opens the editor if the server agreed.
        if (mobCreationState == MobCreationState.Disabled && editing.hasAccess) StartBuilder(getTemplates: true);
        else Close();
    }

    public void StartBuilder(bool getTemplates)
    {
        editing.Leave();
        // The state has to leave Disabled before the templates are asked for, as replies to a
        // closed editor are dropped.
        Turn(MobCreationState.Menu);
        SelvaneUiSystem.AddFrame(FrameName, Place(Left, Width, MenuHeight));
        if (getTemplates) editing.GetMobTemplates();
    }

    public void Close()
    {
        Turn(MobCreationState.Disabled);
        editing.Close();
        SelvaneUiSystem.RemoveFrame(FrameName, default);
    }

    protected override void Listen(Wiring wiring)
    {
        instance = this;
        editing.Listen(wiring);
        editing.SpawnDataCame += EditSpawn;
        wiring.AtEnd(() => editing.SpawnDataCame -= EditSpawn);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Close();
    }

    protected override void OnFrame()
    {
        switch (mobCreationState)
        {
            case MobCreationState.Menu:
                DrawMenu();
                break;
            case MobCreationState.SelectSpawn:
                DrawSelecting();
                SpawnEditing.SelectByClick();
                break;
            case MobCreationState.SpawnMob or MobCreationState.EditSpawn:
                DrawForm();
                window?.Invoke();
                break;
        }
    }

    void EditSpawn() => Turn(MobCreationState.EditSpawn);

    void Turn(MobCreationState state)
    {
        // A change of state also drops the open window and the typed text, even when EditSpawn
        // follows EditSpawn for another spawn.
        mobCreationState = state;
        window = null;
        typed.Clear();
    }

    /// <summary>
    /// On a screen 1080 high Scale is 1.5, so the menu's 10, 100, 260 and 230 become 15, 150, 390
    /// and 345.
    /// </summary>
    static Rect Place(float left, float width, float height) => new(left * Scale, Top * Scale, width * Scale, height * Scale);

    void DrawMenu()
    {
        using var area = Sketch.Area(Place(Left, Width, MenuHeight));
        var closes = DrawHead("Builder Menu");
        if (Sketch.Button("Spawn New Mob"))
        {
            editing.Leave(new());
            Turn(MobCreationState.SpawnMob);
        }
        if (Sketch.Button("Select Spawn")) Turn(MobCreationState.SelectSpawn);
        Sketch.Space();
        // The button stands first in the condition: behind a clicked cross it would not be drawn
        // in that frame.
        if (Sketch.Button("Close") || closes) Close();
    }

    void DrawSelecting()
    {
        using var area = Sketch.Area(Place(Left, Width, MenuHeight));
        var closes = DrawHead("Select Spawn");
        Sketch.Label("Click on the spawn you wish to edit");
        Sketch.Space();
        if (Sketch.Button("Close") || closes) StartBuilder(getTemplates: false);
    }

    /// <summary>True when its cross was clicked.</summary>
    static bool DrawHead(string title)
    {
        using var row = Sketch.Row();
        Sketch.Label(title);
        Sketch.Space();
        return Sketch.Button("X");
    }
}
