/*
 * Paints the prompt for the nearest usable thing and hands a door's opening over to the cast rail.
 * Paint is meant to be called again and again: it compares with paintedVerb and railDoor, so that
 * unchanged things are left alone. The rail's cast is held by railToken, and PaintDoorCast alone
 * starts and ends it. A press on the button goes to InteractWithObject.
 */
using Selvane;

namespace Qel;

/// <summary>The button that names what can be done with the nearest thing. While a door opens, the cast rail takes its place.</summary>
sealed class InteractionPrompt(Element screen)
{
    static readonly string[] Verbs = ["talk", "loot", "gather", "shop", "enter", "use", "open"];

    readonly Element prompt = screen.Need("ixn_prompt"), icon = screen.Need("ixn_ico");
    readonly Label verb = screen.Need<Label>("ixn_verb"), name = screen.Need<Label>("ixn_name"), key = screen.Need<Label>("ixn_key");
    string paintedVerb = "";
    IWorldDoor? railDoor;
    int railToken;

    public void Wire(Wiring wiring)
    {
        wiring.Click(screen.Need("ixn_btn"), static () =>
        {
            WorldUse.MakesWay();
            InteractWithObject.Instance?.Interact();
        });
        key.Classes.Set("ixn__key--off", FingerPlay.IsOn);
        prompt.Classes.Set("ixn--touch", FingerPlay.IsOn);
        prompt.Displayed = false;
    }

    public void Paint()
    {
        if (InteractWithObject.Instance is not { HasTarget: true } near || QelPortalWindow.IsShowing || QelDialogueWindow.IsOpen)
        {
            prompt.Displayed = false;
            // No door means that a cast still on the rail is ended as well, not only the prompt
            // hidden.
            PaintDoorCast(null, "");
            return;
        }
        PaintVerb(near);
        name.Text = RichText.Escape(near.TargetName);
        // A door merely nearby keeps the prompt. It goes to the rail only while the player casts
        // on it or it is opening.
        PaintDoorCast(near.NearestDoor is { } door && (door.IsLocalCast || door.IsOpening) ? door : null, near.TargetName);
        prompt.Displayed = railDoor is null;
        prompt.Classes.Set("ixn--aside", QelLootDice.IsShowing);
    }

    void PaintVerb(InteractWithObject near)
    {
        var wanted = near.IsAtStation ? "use" : near.Verb;
        if (wanted == paintedVerb) return;
        paintedVerb = wanted;
        verb.Text = paintedVerb.ToUpperInvariant();
        key.Plain = $"{near.interactionKey}";
        // Setting each known class on or off leaves one icon at most. A verb that is not in the
        // list leaves none.
        foreach (var known in Verbs) icon.Classes.Set($"ixn__ico--{known}", known == paintedVerb);
    }

    void PaintDoorCast(IWorldDoor? door, string doorName)
    {
        // Without this the cast would start anew at each paint.
        if (door == railDoor) return;
        // Must come before railDoor is replaced, as the old door tells whether its cast ended well
        // or was interrupted. A token that is 0 or has been superseded ends nothing.
        QelCastRail.EndCast(railToken, completed: railDoor is { IsOpen: true });
        railDoor = door;
        railToken = door is null ? 0 : QelCastRail.StartCast(CastOf(door, doorName));
    }

    /// <summary>
    /// Progress comes from the door itself, so the rail waits for PaintDoorCast to end the cast. A
    /// destroyed door counts as fully open. Only the player's own cast gets a button to cancel.
    /// </summary>
    static QelCastRail.CastSpec CastOf(IWorldDoor door, string doorName) => new()
    {
        verb = "OPENING",
        target = doorName.Length > 0 ? doorName : door.DisplayName,
        sprite = Resources.Load<Picture>("relief/gilt/DoorOpen"),
        seconds = door.CastSeconds,
        progress = () => door is Component { Destroyed: true } ? 1 : door.OpeningProgress,
        cancel = door.IsLocalCast ? () => door.Cancel("cancelled") : null,
    };
}
