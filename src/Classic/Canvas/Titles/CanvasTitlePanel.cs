/*
 * Draws a slot for each achievement that SelvaneAchievements holds, and draws them again after an
 * achievement update or a change of the player's title.
 */
using Qel;

namespace Selvane;

/// <summary>Every achievement with its progress, whether it was earned or not.</summary>
public sealed class CanvasTitlePanel : ListeningComponent
{
    readonly List<CanvasAchievementSlot> slots = [];

    public SceneObject content = null!;
    public CanvasAchievementSlot slotPrefab = null!;

    public IEnumerable<CanvasAchievementSlot> Slots => slots.Where(static slot => slot.Object.Active);

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.ACHIEVEMENT_UPDATE, RefreshSlots);
        if (QelSafeClient.Player is { } player) wiring.Properties(player, ["title"], RefreshSlots);
        // Asks only while the list is empty, and after the wiring above, so that the answer finds
        // a listener.
        if (SelvaneAchievements.Instance is { achivments.Count: 0 } service) service.GetAchievementStatus();
        RefreshSlots();
    }

    void RefreshSlots()
    {
        var all = SelvaneAchievements.Instance?.achivments ?? [];
        // Must come before Zip, which stops at the shorter list and would drop achievements
        // without a slot.
        slots.Fit(content, slotPrefab, all.Count);
        foreach (var (slot, achievement) in slots.Zip(all)) slot.UpdateInfo(achievement);
    }
}
