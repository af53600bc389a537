using Selvane;

namespace Qel;

/// <summary>The rules by which players may kill players outside the places made for it.</summary>
public static partial class QelPk
{
    /// <summary>Whether the world has these rules at all, and whether the player has chosen to live by them.</summary>
    public static bool WorldOn { get; set; }
    public static bool ModeOn { get; set; }

    /// <summary>Nobody becomes a killer by the target key, unless they have asked for it; and never by auto-play.</summary>
    public static bool SkipAutoPick(SelvaneObjectNode node, bool autoPlay) =>
        WorldOn && node.ObjectType == ObjectNodeType.User && node != QelSafeClient.Player && (autoPlay || !ModeOn);
}
