/*
 * Checks on the rendered screen that things floating in the world give way: a nameplate fades
 * behind an opaque HUD card, and combat numbers keep off the target's name and off one another.
 * Both tests hand their body to Visit.ToTheWorld and wait in game time, because fading and layout
 * need frames to settle. World or screen positions are converted to panel units before they are
 * compared with HUD elements.
 */
using Qel;
using Selvane;

namespace Tests.Overhead;

/// <summary>What hangs in the world keeps clear of the rest.</summary>
public class RoomTests
{
    static float ClarityOf(SelvaneObjectNode who) => Visit.PlateOf(who).NameRichLabel!.Colour.A;

    [Fact]
    public void No_name_shines_through_a_card_of_the_HUD() => Visit.ToTheWorld(async visit =>
    {
        var other = await visit.MeetNamed("Devaki", new(0, 0, 4));
        await visit.Game.Until(() => ClarityOf(other) == 1, 2);
        var middle = Camera.Main!.WorldToScreen(Visit.PlateOf(other).NameRichLabel!.Object.Position);
        var card = new Element { Style = { Position = Placement.Absolute, Width = 300, Height = 200, BackgroundColour = Colour.White } };
        visit.Hud.Add(card);
        // Half of the card's 300 by 200 is taken off the point under the name, so that the card
        // lies centred on it.
        var corner = visit.Hud.Panel!.FromScreen(new(middle.X, middle.Y)) - new Vector2(150, 100);
        (card.Style.Left, card.Style.Top) = (corner.X, corner.Y);
        await visit.Game.Until(() => ClarityOf(other) == 0, 2);
        card.RemoveFromParent();
        await visit.Game.Until(() => ClarityOf(other) == 1, 2);
    });

    [Fact]
    public void Numbers_leave_the_name_of_the_target_readable_and_keep_off_each_other() => Visit.ToTheWorld(async visit =>
    {
        var boss = await visit.TargetBoss();
        await visit.Game.Until(() => Visit.PlateOf(boss).AreaOnScreen is not null, 2);
        foreach (var struck in new[] { boss, visit.Player, boss, boss, visit.Player })
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.COMBAT_EVENT, "CombatDamage", $"{boss.Oid:x}", $"{struck.Oid:x}", "1234", "", "0");
            await visit.Game.Frames(2);
            // They pop up larger than they stay.
            KeepApart([.. Rows().Select(row => row.PanelArea)]);
            await visit.Game.Frames(1);
        }
        var rows = Rows();
        Assert.Equal(5, rows.Length);
        await visit.Game.Seconds(0.5);
        var panel = rows[0].Panel!;
        var name = Visit.PlateOf(boss).AreaOnScreen!.Value;
        var corner = panel.FromScreen(new(name.X, name.Bottom));
        // The plate's area is in screen pixels and the rows are in panel units, so its corner goes
        // through FromScreen and its size is divided by PixelsPerUnit.
        KeepApart([new(corner.X, corner.Y, name.Width / panel.PixelsPerUnit, name.Height / panel.PixelsPerUnit), .. rows.Select(row => row.PanelArea)]);

        static Element[] Rows() => [.. QelCombatText.Instance!.Get<Document>()!.Root!.FindAllByClass("ctx").Where(row => row.Displayed)];

        // Compares an area only with those before it, so that a pair is tested once and nothing
        // with itself. Growing by -2 shrinks one of the two, which lets edges touch slightly.
        static void KeepApart(Rect[] areas) =>
            Assert.DoesNotContain(areas.SelectMany((one, n) => areas.Take(n).Select(other => one.Grown(-2).Overlaps(other))), covers => covers);
    });
}
