using System.Globalization;
using Selvane;

namespace Qel;

/// <summary>The player's patronage, and the passes that begin one.</summary>
public static partial class QelPatronState
{
    const string Subtype = "sv.QEL_PATRON";

    /// <summary>What one pass adds.</summary>
    public static int Days { get; private set; } = 30;

    public static int PassVip { get; private set; } = 505388;
    public static int PassVvip { get; private set; } = 505389;

    public static bool IsPass(int templateId) => templateId > 0 && PassTier(templateId) != 0;
    public static int PassTier(int templateId) => templateId == PassVvip ? 2 : templateId == PassVip ? 1 : 0;

    /// <summary>True when the request went out; the server decides.</summary>
    public static bool UsePass(int tier, out string? refusal)
    {
        refusal = tier is not (1 or 2) ? "That is not a patronage pass." : QelSafeClient.PlayerOid == 0 ? "Not connected." : null;
        if (refusal is not null) return false;
        NetworkAPI.SendRequest(Subtype, new() { ["verb"] = "activate", ["data"] = tier.ToString(CultureInfo.InvariantCulture) });
        return true;
    }
}
