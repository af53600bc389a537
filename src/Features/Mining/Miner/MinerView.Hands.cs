/*
 * Puts a pickaxe into the character's hand and hides whatever else the hands hold. ShowPick builds
 * an anchor under the hand, Fit places it, and the model goes inside. HideWeapons switches off the
 * other things in the sockets and notes them in hiddenHeld, from which RestoreWeapons brings them
 * back. ShowPick has to run before HideWeapons, which spares only the current anchor.
 */
using Selvane;

namespace Qel;

// What the hands hold meanwhile.
public sealed partial class MinerView
{
    const string MainHand = "Main Hand";

    static readonly string[] HandSockets = [MainHand, "Off Hand"];
    /// <summary>
    /// Remembers which combinations have been logged, so that each is logged once however often the
    /// pickaxe is rebuilt.
    /// </summary>
    static readonly HashSet<(int Race, int Pick, string Hand)> placedLog = [];
    /// <summary>
    /// Looked up at the first need and then kept, even when nothing was found, so its warning comes
    /// only once.
    /// </summary>
    static readonly Lazy<EquipmentDisplay?> refDisplay = new(FindReferenceAxe);

    /// <summary>
    /// Holds only what was active when HideWeapons came by; things already switched off are not
    /// turned on by RestoreWeapons.
    /// </summary>
    readonly List<SceneObject> hiddenHeld = [];
    /// <summary>Carries the tribe's fit; the pickaxe in it carries the grip that all share.</summary>
    SceneObject? anchor;
    double nextHide;

    /// <summary>The pickaxe's item; 0 for none.</summary>
    public int ShownPick { get; private set; }

    public int ShownRace => Race > 0 ? Race : Property("race");

    /// <summary>
    /// The named socket comes first; a character without it falls back to the right hand bone, if
    /// its skeleton is a person's.
    /// </summary>
    SceneObject? Hand => app?.GetSocketTransformOrNull(MainHand)
        ?? (GetInChildren<ClipMixer>()?.Skeleton is { IsPerson: true } skeleton ? skeleton[BodyBone.RightHand] : null);

    /// <summary>−1 for one that the character does not have.</summary>
    int Property(string name) =>
        (GetInChildren<SelvaneNode>() ?? GetInParents<SelvaneNode>()) is { } owner && owner.PropertyExists(name)
            ? owner.GetProperty(name).ToInt(-1)
            : -1;

    void ShowPick(int tid)
    {
        // The anchor is checked too: if the library or the hand was missing last time, or the
        // anchor has been destroyed, a call with the same item tries again.
        if (tid == ShownPick && anchor.Exists()) return;
        anchor.Live()?.Destroy();
        anchor = null;
        // Set before Fit, which reads it to find the placement.
        ShownPick = tid;
        if (QelMineLibrary.Loaded is not { } library || library.Pick(tid) is not { } model || Hand is not { } hand) return;
        anchor = new("QEL pickaxe anchor", hand);
        Fit(library, anchor, hand);
        var pick = model.Make(anchor);
        pick.SetLocalPlace(QelMineWorld.GripPos, Quaternion.FromAngles(QelMineWorld.GripEuler));
        pick.LocalScale = Vector3.One * QelMineWorld.GripScale;
    }

    void Fit(QelMineLibrary library, SceneObject holder, SceneObject hand)
    {
        var race = ShownRace;
        if (placedLog.Add((race, ShownPick, hand.Name)))
        {
            var how = library.fitRaces?.Contains(race) == true ? "fitted" : "NOT FITTED - first tribe's placement";
            Log.Info($"[QEL Mine] pickaxe {ShownPick} on {Object.Name}: race {race} ({how}), "
                + $"socket '{hand.Name}' under '{hand.Parent?.Name ?? "-"}'");
        }
        // Three steps: the library's fit, then the placement of the reference axe for this
        // character, and failing both the holder stays as it was made under the hand. PickFit also
        // declines when the scale is not above 0.
        if (library.PickFit(ShownPick, race, out var place, out var turn, out var scale))
        {
            holder.SetLocalPlace(place, turn);
            holder.LocalScale = Vector3.One * scale;
        }
        else if (HandPlacement() is { } ofAnAxe)
        {
            holder.SetLocalPlace(ofAnAxe.position, Quaternion.FromAngles(ofAnAxe.rotation));
            holder.LocalScale = ofAnAxe.scale;
        }
    }

    SlotMod? HandPlacement() =>
        refDisplay.Value?.GetGanderDisplayDef(Property("race"), Property("aspect"), Property("genderId"))?.getSlotDef(MainHand);

    static EquipmentDisplay? FindReferenceAxe()
    {
        var display = Resources.Load<Template>(QelMineWorld.PickRefWrapper)?.Sample.Get<EquipmentDisplay>();
        if (display is null) Log.Warning($"[QEL Mine] reference axe '{QelMineWorld.PickRefWrapper}' not found - pickaxe uses the bare socket");
        return display;
    }

    /// <summary>Once a second, since a change of gear or of stance puts new things into the hands.</summary>
    void HideWeapons()
    {
        nextHide = Clock.Time + 1;
        foreach (var name in HandSockets)
        {
            if (app.Live()?.GetSocketTransformOrNull(name) is not { } socket) continue;
            // The copy is taken first because the loop changes Active, which the filter reads.
            foreach (var held in socket.Children.Where(held => held.Active && held != anchor).ToArray())
            {
                held.Active = false;
                hiddenHeld.Add(held);
            }
        }
    }

    void RestoreWeapons()
    {
        // A change of gear may have destroyed some of these, so only the living are switched on.
        foreach (var held in hiddenHeld) held.Live()?.Active = true;
        hiddenHeld.Clear();
        // A skin hides the weapon below it, and that has just been shown again.
        app.Live()?.ApplyWeaponSkinOverride();
    }
}
