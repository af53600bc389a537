/*
 * Draws the form of the spawn being edited and the pane beside it, anew on each call: a button
 * answers true when it is pressed, and most fields write straight back to the spawn. The pane is
 * whatever drawing function is held in the window field; buttons of the form set it, and the pane
 * closes itself by setting it to null. Text that may not be readable yet is kept by its label,
 * apart from the spawn's values. Saving, deleting and placing are handed to the editing object,
 * and StartBuilder is called when the form is done with.
 */
using System.Globalization;

namespace Selvane;

// The spawn in hand. What is typed stays as it is, and the spawn follows whenever it can be read.
public sealed partial class MobCreator
{
    const int ShortestTime = 5, LongestTime = 300;
    const float FurthestWalk = 10;

    /// <summary>
    /// Keyed by the label of the field, so two fields drawn through DrawTyped must not share a
    /// label. A missing key means that nobody has typed there, and the spawn's own value is shown.
    /// </summary>
    readonly Dictionary<string, string> typed = [];

    void DrawForm()
    {
        using var area = Sketch.Area(Place(Left, Width, FormHeight));
        if (DrawHead("Mob Spawner"))
        {
            // Nothing more of the form is drawn after this, as StartBuilder may change what it
            // shows. The area is still closed on the way out.
            StartBuilder(getTemplates: false);
            return;
        }
        using (Sketch.List())
        {
            // The form shows and changes only entry 0 of the main and the alternate templates.
            Sketch.Label("Template: " + editing.NameOf(Spawn.mobTemplateID[0]));
            if (Sketch.Button("Change Template")) Open("Mob Templates:", editing.TemplateFor(0, alternate: false));
            Spawn.despawnTime = DrawTime("Despawn Time: ", Spawn.despawnTime);
            Spawn.respawnTime = DrawTime("Respawn Time: ", Spawn.respawnTime);
            Sketch.Label("Spawns between Hours: ");
            Spawn.spawnActiveStartHour = DrawField("Start Hour: ", Spawn.spawnActiveStartHour);
            Spawn.spawnActiveEndHour = DrawField("End Hour: ", Spawn.spawnActiveEndHour);
            Sketch.Label("Alternate Template: " + editing.NameOf(Spawn.alternateMobTemplateID[0]));
            if (Sketch.Button("Change Alternate Template")) Open("Mob Templates:", editing.TemplateFor(0, alternate: true));
            Sketch.Label("Roam Radius: " + Spawn.roamRadius.ToString("N1", CultureInfo.InvariantCulture));
            Spawn.roamRadius = DrawSlider(Spawn.roamRadius, 0, FurthestWalk);
            using (Sketch.Row())
            {
                if (Sketch.Button($"Patrol Path: {Spawn.patrolPath}")) Open("Patrol Paths:", editing.Path);
                // The path chosen before is given up at the click, before the new one has a single
                // point.
                if (Sketch.Button("Create")) (window, Spawn.patrolPath) = (DrawPath, -1);
            }
            // When the text can't be read as a whole number, the spawn keeps its last item while
            // the field goes on showing what was typed.
            if (SpawnForm.TryWhole(DrawTyped("Pickup Item: ", SpawnForm.Text(Spawn.pickupItemID)), out var item)) Spawn.pickupItemID = item;
            Spawn.isChest = Sketch.Toggle("Is Chest: ", Spawn.isChest);
            if (Sketch.Button("Starts Quests")) Open("Starts Quests:", editing.QuestsStarted, "Available Quests:");
            if (Sketch.Button("Ends Quests")) Open("Ends Quests:", editing.QuestsEnded, "Available Quests:");
            if (Sketch.Button("Dialogues")) Open("Starts Dialogues:", editing.Dialogues, "Available Dialogues:");
            if (Sketch.Button($"Merchant Table: {Spawn.merchantTable}")) Open("Merchant Tables:", editing.MerchantTable);
            Spawn.OffersBank = Sketch.Toggle("Offers Bank: ", Spawn.OffersBank);
        }
        // Without a known main template there is nothing to place or save, so the actions stay
        // hidden. The alternate one is not asked about.
        if (editing.GetMobTemplateByID(Spawn.mobTemplateID[0]) is not null) DrawActions();
    }

    void DrawActions()
    {
        if (mobCreationState == MobCreationState.SpawnMob)
        {
            // The order is sent only on a click, and the pane stays open when it fails.
            if (!Sketch.Button("Spawn Here") || !editing.SpawnMobHere()) return;
            window = null;
            return;
        }
        if (Sketch.Button("Edit Position")) window = DrawPosition;
        using (Sketch.Row())
        {
            // Both buttons are drawn before either is acted on, so the row looks the same in every
            // frame. Cancel wins over Save, and a save that fails leaves the form as it is.
            var (saves, cancels) = (Sketch.Button("Save"), Sketch.Button("Cancel"));
            if (cancels || saves && editing.UpdateSpawn()) StartBuilder(getTemplates: false);
        }
        // Last, for after a change of the window nothing of this frame's form is true any more.
        if (mobCreationState != MobCreationState.EditSpawn || !Sketch.Button("Delete")) return;
        editing.DeleteSpawn();
        StartBuilder(getTemplates: false);
    }

    /// <summary>
    /// Draws nothing itself: it stores a function that remembers the title and the choice and draws
    /// them later. Opening one pane replaces the other.
    /// </summary>
    void Open(string title, SpawnChoice choice, string available = "") => window = () =>
    {
        using var area = Sketch.Area(Place(Left + Width, Width, FormHeight));
        Sketch.Label(title);
        // A choice with a given list can hold several entries, so those it has are drawn above
        // those on offer. Without one, a single entry is picked.
        if (choice.Given is { } given)
        {
            DrawOptions(choice, given);
            Sketch.Label(available);
        }
        DrawOptions(choice, choice.Offered);
        if (Sketch.Button("Close")) window = null;
    };

    void DrawOptions(SpawnChoice choice, Func<IEnumerable<SpawnOption>> options)
    {
        using var list = Sketch.List();
        // Copied first, because Choose may change the very list that is being walked through.
        foreach (var option in options().ToArray())
        {
            if (!Sketch.Button(option.ToString())) continue;
            choice.Choose(option.Id);
            // A single pick is done with one click; a pane for several stays open for more.
            if (choice.Given is null) window = null;
        }
    }

    void DrawPath()
    {
        using var area = Sketch.Area(Place(Left + Width, Width, FormHeight));
        Sketch.Label("Patrol Path:");
        using (Sketch.List())
        {
            // Copied, since Delete takes points out while the rows are drawn.
            foreach (var point in Spawn.patrolPoints.ToArray())
            {
                using var row = Sketch.Row();
                Sketch.Label(SpawnForm.Text(point));
                if (Sketch.Button("Delete")) editing.RemovePoint(point);
            }
        }
        var linger = DrawTyped("Linger Time:", "0");
        // The button comes first in the condition so that it is drawn even when the time can't be
        // read; then a click adds nothing. The typed time stays for the next point.
        if (Sketch.Button("Add Point on Player") && SpawnForm.TryWhole(linger, out var time)) editing.AddPoint(time);
        Spawn.travelReverse = Sketch.Toggle("Travel Reverse", Spawn.travelReverse);
        using var end = Sketch.Row();
        if (Sketch.Button("Cancel"))
        {
            // Cancel throws the drawn points away, while Close below only hides the pane and keeps
            // them.
            editing.ClearPatrolPath();
            window = null;
        }
        if (Sketch.Button("Close")) window = null;
    }

    void DrawPosition()
    {
        using var area = Sketch.Area(Place(Left + Width, Width, MenuHeight));
        Sketch.Label("Position:");
        var place = new Vector3(DrawCoordinate("x:", Spawn.position.X), DrawCoordinate("y:", Spawn.position.Y),
            DrawCoordinate("z:", Spawn.position.Z));
        // Untouched fields hand back the exact coordinates, so the spawn is moved only when a
        // typed number differs.
        if (place != Spawn.position) Spawn.MoveTo(place);
        if (Sketch.Button("Move to Player") && ClientAPI.GetPlayerObject() is { } player)
        {
            Spawn.MoveTo(player.Position, player.Orientation);
            // Typed text outranks the spawn's position, so if it stayed, the next frame would pull
            // the spawn back to the old numbers.
            foreach (var axis in (string[])["x:", "y:", "z:"]) typed.Remove(axis);
        }
        if (Sketch.Button("Close")) window = null;
    }

    /// <summary>A time beyond the slider's ends stays as it is until the slider is moved.</summary>
    static int DrawTime(string what, int time)
    {
        Sketch.Label($"{what}{time} secs");
        return (int)DrawSlider(time, ShortestTime, LongestTime);
    }

    static float DrawSlider(float value, float low, float high)
    {
        // Only the shown value is clamped. A time of 900 appears at 300, and as long as the slider
        // rests there, 900 is returned.
        var shown = Math.Clamp(value, low, high);
        var moved = Sketch.Slider(shown, low, high);
        return moved == shown ? value : moved;
    }

    static string DrawField(string what, string text)
    {
        using var row = Sketch.Row();
        Sketch.Label(what);
        return Sketch.Field(text);
    }

    /// <summary>Draws a field for a coordinate. It shows a rounded number, so only a typed one counts.</summary>
    float DrawCoordinate(string axis, float value)
    {
        var text = DrawTyped(axis, value.ToString("0.00", CultureInfo.InvariantCulture));
        // A coordinate of 12.3456 is shown as 12.35; without the check for typed text, merely
        // drawing the field would round the spawn's place.
        return typed.ContainsKey(axis) && SpawnForm.TryDecimal(text, out var number) ? number : value;
    }

    /// <summary>Draws a field with the typed text, or with the spawn's own value as long as nobody has typed.</summary>
    string DrawTyped(string what, string value)
    {
        var shown = typed.GetValueOrDefault(what, value);
        var text = DrawField(what, shown);
        // Kept only on a change, so an untouched field goes on following the spawn's value.
        if (text != shown) typed[what] = text;
        return text;
    }
}
