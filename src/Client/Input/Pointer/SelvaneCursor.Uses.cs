/*
 * Turns the use of an object into a server request or a client event, chosen by the object's
 * properties. Talking, opening, asking a warden and skinning hand their action to WhenCloser
 * together with a range, while the arena requests go out with no distance check here. Activate and
 * Unpack also send at once, so TryOpen wraps them in the range check.
 */
using Qel;

namespace Selvane;

// What is asked of the server for each thing that an object can offer.
public sealed partial class SelvaneCursor
{
    /// <summary>Within earshot. Nobody is told that these are too far away.</summary>
    static void WhenInEarshot(SelvaneNode node, Action use) => WhenCloser(node, SpeakRange, use, tells: false);

    static void Talk(SelvaneNode node) => NpcInteraction.Instance!.GetInteractionOptionsForNpc(node.Oid);

    /// <summary>
    /// The mark goes only into the log; the request is the same as for any talk, whichever quest
    /// property led here.
    /// </summary>
    static void AskForQuests(SelvaneNode node, string mark)
    {
        SelvaneLogger.LogDebugMessage(mark);
        WhenCloser(node, SpeakRange, () => Talk(node));
    }

    static void StartDialogue(SelvaneNode node)
    {
        if (node.GetProperty("dialogue_available").ToInt() > 0) WhenInEarshot(node, () => Talk(node));
    }

    static void UseSpecially(SelvaneNode node)
    {
        // Any other value falls through to ShowIntro, which does nothing unless it is exactly
        // "Intro".
        if (node.SpecialUse == "arenaMaster") WhenCloser(node, SpeakRange, () => SelvaneEventSystem.DispatchEvent("ARENA_MASTER_CLICK"));
        else ShowIntro(node);
    }

    static void ShowIntro(SelvaneNode node)
    {
        if (node.SpecialUse == "Intro") WhenInEarshot(node, static () => SelvaneEventSystem.DispatchEvent("SHOW_INTRO"));
    }

    static void AnnounceArenas(SelvaneNode portal)
    {
        ClientAPI.Write(Translations.Say("Retrieving available arenas..."));
        AskForArenas(portal);
    }

    static void AskForArenas(SelvaneNode portal) => TellArena("arena.getTypes", "type", portal.GetProperty("arena_portal").ToInt());
    static void PickUpFlag(SelvaneNode flag) => TellArena("arena.pickupFlag", "team", flag.GetProperty("arena_flag"));

    /// <summary>
    /// The key names the one field that differs: "type" carries a portal's number, "team" a flag's
    /// property just as it was read.
    /// </summary>
    static void TellArena(string subtype, string key, EncodedValue value) =>
        NetworkAPI.SendRequest(subtype, new() { ["playerOid"] = ClientAPI.GetPlayerOid(), [key] = value });

    static void AskWarden(SelvaneNode warden) => WhenInEarshot(warden, () =>
        NetworkAPI.SendRequest("sv.DOME_ENQUIRY", new() { ["domeID"] = warden.GetProperty("DomeWarden") }));

    /// <summary>Chests, levers and parcels. False for all else.</summary>
    internal static bool TryOpen(SelvaneNode node)
    {
        // Usable is tested first, so an object with both properties is activated and not unpacked.
        if (node.CheckBooleanProperty("Usable")) WhenInEarshot(node, () => Activate(node));
        else if (node.CheckBooleanProperty("itemavailable")) WhenInEarshot(node, () => Unpack(node));
        else return false;
        // True means that the object is of a kind that opens, even when it was too far away and
        // nothing was sent.
        return true;
    }

    /// <summary>A chest or a lever.</summary>
    internal static void Activate(SelvaneNode node)
    {
        HandWork.Begin();
        NetworkAPI.SendRequest("sv.OBJECT_ACTIVATED", new() { ["object"] = node.Oid });
    }

    /// <summary>A parcel.</summary>
    internal static void Unpack(SelvaneNode node)
    {
        HandWork.Begin();
        NetworkAPI.OpenByCommand(node.Oid, "/openMob");
    }

    /// <summary>To the server, a corpse is a resource with a number below 0.</summary>
    static void SkinCorpse(SelvaneNode corpse) =>
        WhenCloser(corpse, SkinningRange, () => Crafting.Instance?.HarvestResource(unchecked(-(int)corpse.Oid)), tells: false);
}
