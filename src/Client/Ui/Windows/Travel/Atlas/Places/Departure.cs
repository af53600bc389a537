using Selvane;
using static Qel.Fares;
using static Qel.FareTexts;
using static Qel.PlaceNames;

namespace Qel;

/// <summary>Setting out. The client only asks: the server takes the price and moves the player, or says why not.</summary>
static class Departure
{
    /// <summary>The item that the last request offered as payment; null when it offered none.</summary>
    public static string? LastRequirement { get; private set; }

    /// <summary>The server's object that performs a journey; 0 when there is none.</summary>
    public static int PickObjectId(PortalEntry entry, PortalTravelOption? option)
    {
        var isThere = SameInstance(entry);
        if (isThere && option is { sameId: > 0 }) return option.sameId;
        if (option is { crossId: > 0 }) return option.crossId;
        if (option is { sameId: > 0 }) return option.sameId;
        var staysWithin = isThere && entry.profileId >= 1;
        return !staysWithin && entry.interactiveObjectID > 0 ? entry.interactiveObjectID : entry.profileId;
    }

    /// <summary>Whether the player may leave. Nobody travels out of halls that are not cleared yet, and he reads why.</summary>
    public static bool MayLeave()
    {
        if (QelDungeonClient.CurrentRun is not { Running: true }) return true;
        QelUIAudio.Error();
        return Refuse("The halls hold you until they are cleared or sealed.");
    }

    /// <summary>True when the request went out.</summary>
    public static bool Travel(PortalEntry? entry)
    {
        if (entry is null || QelSafeClient.Player is not { } player) return false;
        if (player.CheckBooleanProperty("casting")) return Refuse("You cannot perform that action while casting.");
        var option = ChooseOption(entry);
        var id = PickObjectId(entry, option);
        if (id < 1) return Refuse("This gate is not built on this server yet.");
        if (!MayLeave()) return false;
        var state = string.IsNullOrEmpty(entry.state) ? "active" : entry.state;
        if (!NetworkAPI.SendRequest("sv.INTERACT_WITH_OBJECT", new() { ["profileID"] = id, ["state"] = state })) return false;
        LastRequirement = option is null ? null
            : entry.allRequired ? $"set of all {SetName(entry)}"
            : string.IsNullOrEmpty(option.itemName) ? $"item #{option.itemId}" : option.itemName;
        GateAttempt.Note(LastRequirement);
        return true;
    }

    public static bool Refuse(string why)
    {
        SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, why);
        return false;
    }
}
