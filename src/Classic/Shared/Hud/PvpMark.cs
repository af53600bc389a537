using Qel;

namespace Selvane;

/// <summary>The state of the buttons for fights between players: whether there is one, and which of its two faces.</summary>
public sealed class PvpMark
{
    /// <summary>Whether the player is an outlaw; only those have the button.</summary>
    public bool IsOutlaw { get; private set; }

    /// <summary>Kept when the server takes the property away.</summary>
    public bool Enter { get; private set; } = true;

    /// <summary>Looks at the player, and tells whether anything has changed.</summary>
    public bool Update()
    {
        if (QelSafeClient.Player is not { } player) return false;
        var before = (IsOutlaw, Enter);
        IsOutlaw = player.CheckBooleanProperty("pvpOutlaw");
        if (player.PropertyExists("inPvp")) Enter = player.CheckBooleanProperty("inPvp");
        return before != (IsOutlaw, Enter);
    }

    /// <summary>Sends the state as it is; what follows from that is the server's.</summary>
    public void Clicked() => NetworkAPI.SendRequest("faction.UPDATE_PVP_STATE", new() { ["pvpState"] = Enter });
}
