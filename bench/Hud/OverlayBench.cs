/*
 * Measures the overlay at rest, then frames in which an item card and its compare card are filled
 * anew, then those cards left open. Run builds the overlay and its windows first, because Slot
 * hangs its elements on QelOverlay.Instance. It then walks over the slots several times with a new
 * sword for each frame.
 */
using System.Diagnostics;
using Qel;
using Selvane;

namespace Bench;

/// <summary>An idle overlay costs nothing and allocates nothing; a card with its compare card may cost a frame 6 ms.</summary>
static class OverlayBench
{
    const int Items = 60, InARow = 10, Sweeps = 3;

    static readonly string[] stats = ["muscle", "heart", "attack_rate", "defense", "crit_strike_chance", "fire_resistance"];

    [Measures("overlay")]
    public static void Run()
    {
        Yard.Start();
        for (var i = 0; i < 300; i++) Engine.Frame();
        // Beside the world the cards would be lost in the noise.
        Camera.Main!.Mask = 0;
        Camera.Main.Clear = CameraClear.Colour;
        Pace.Measure("no world and no overlay");

        SceneObject.Build("Overlay", static owner => owner.Add<QelOverlay>());
        SceneObject.Build("Cards", static owner => owner.Add<QelTooltip>());
        SceneObject.Build("Dice", static owner => owner.Add<QelLootDice>());
        SceneObject.Build("Boss results", static owner => owner.Add<QelBossLootPopup>());
        Pace.Measure("the overlay at rest");

        // ToArray makes every slot now, once, so that none is added during the timed frames.
        var slots = Enumerable.Range(0, Items).Select(Slot).ToArray();
        var worn = Sword(0);
        var times = new List<double>();
        for (var n = 0; n < Sweeps * Items; n++)
        {
            // Made before the clock starts, so only showing the card and playing the frame are
            // timed.
            var sword = Sword(n);
            var started = Stopwatch.GetTimestamp();
            QelTooltip.ShowItem(sword, slots[n % Items], null, compareWith: worn);
            Engine.Frame();
            times.Add(Stopwatch.GetElapsedTime(started).TotalMilliseconds);
        }
        // Only the last sweep of 60 is judged, when the cards have been shown before; the very
        // first frame is told separately.
        var last = times.TakeLast(Items).Order().ToArray();
        Console.WriteLine(
            $"a frame with new cards: {last[0]:0.0} ms at best, {last[Items / 2]:0.0} ms in the middle, {times[0]:0} ms the very first");
        Pace.Measure("those cards at rest");
        Engine.Stop();
    }

    /// <summary>
    /// Ten stand in a row, 148 apart: slot 13 is at left 544, top 448.
    /// </summary>
    static Element Slot(int n)
    {
        var slot = new Element
        {
            Style = { Position = Placement.Absolute, Left = 100 + n % InARow * 148, Top = 300 + n / InARow * 148, Width = 136, Height = 136 },
        };
        QelOverlay.Instance!.Root.Add(slot);
        return slot;
    }

    /// <summary>
    /// Neighbouring swords differ in quality, values and number of stats, six, five or four, so
    /// each card has new content. For n = 3 none is skipped, and "muscle" is 6 + 3 = 9.
    /// </summary>
    static SelvaneInventoryItem Sword(int n) => new()
    {
        name = $"Sword of the Ford {n}", itemType = "Weapon", subType = "Sword", slot = "Main Hand", quality = 1 + n % 5,
        damageValue = 40 + n, damageMaxValue = 60 + n, gear_score = 300 + n, durability = 50, maxDurability = 60,
        stats = stats.Skip(n % 3).ToDictionary(stat => stat, stat => stat.Length + n), tooltip = "It was found standing upright in a dry well.",
    };
}
