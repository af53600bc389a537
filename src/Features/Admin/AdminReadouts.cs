using static System.FormattableString;

namespace Qel;

/// <summary>How things stand with the game master, as the head of the console and its pages say it.</summary>
public static class AdminReadouts
{
    public const string GmProperty = "gm";

    /// <summary>Servers send it as a flag or as a number.</summary>
    public static bool GmActive =>
        QelSafeClient.Player is { } player && player.Properties.TryGetValue(GmProperty, out var mode)
        && (mode.Is(out bool flag) ? flag : mode.ToInt() != 0);

    public static string GmMode => GmActive ? "Active" : "Inactive";

    public static string Instance => Scenes.Active.Name;

    public static string Position => QelSafeClient.Player?.Position is { } at ? Invariant($"{at.X:n2}, {at.Y:n2}, {at.Z:n2}") : "-";

    public static string Patch =>
        QelPatchGate.Stamp is { Length: > 0 } stamp ? stamp
        : QelPatchGate.Offline ? "offline"
        : QelPatchGate.Checked ? "local"
        : "checking…";
}
