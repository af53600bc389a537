/*
 * Draws one slot for each achievement while the window is open. Opening it asks for the current
 * status and at once draws what is known; ACHIEVEMENT_UPDATE draws again, and so does a new title,
 * since the slots show which one is worn.
 */
using Qel;

namespace Selvane;

/// <summary>The player's achievements, and the one whose name they wear.</summary>
public sealed class CanvasAchievement : CanvasWindowBase
{
    readonly List<CanvasAchievementSlot> slots = [];

    public CanvasAchievementSlot slotPrefab = null!;
    public SceneObject grid = null!;

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.ACHIEVEMENT_UPDATE, Redraw);
        if (QelSafeClient.Player is { } player) wiring.Properties(player, ["title"], Redraw);
    }

    protected override void Shown()
    {
        SelvaneAchievements.Instance!.GetAchievementStatus();
        Redraw();
    }

    void Redraw()
    {
        if (!IsOpen || SelvaneAchievements.Instance?.achivments is not { } achievements) return;
        // Has to come before the loop, which indexes the slots by the achievement's place.
        slots.Fit(grid, slotPrefab, achievements.Count);
        foreach (var (place, achievement) in achievements.Index()) slots[place].UpdateInfo(achievement);
    }
}
