/*
 * Measures what the HUD adds to a frame by piling up load: first nothing, then the HUD at rest,
 * then effects, cooling slots and a boss, then damage numbers, and at last the same fight with the
 * world drawn. Each step keeps what the earlier ones set up, so their order cannot be changed
 * freely. Wound and Strike feed the HUD and share the counter frame, which only Wound advances.
 */
using Qel;
using Selvane;

namespace Bench;

/// <summary>At rest the HUD may cost 1 ms and allocate nothing; in the fullest fight it may cost 8 ms.</summary>
static class HudBench
{
    const int Numbers = 50, CoolingSlots = 24, OwnEffects = 12, TargetEffects = 20, FramesOfALife = 60;
    const long Boss = 900;

    static int frame;

    [Measures("hud")]
    public static void Run()
    {
        Yard.Start();
        Yard.Announce(Boss, new(1, 0, 0), "Creatures/Stonewarden");
        // Beside the world the HUD would be lost in the noise.
        for (var i = 0; i < 300; i++) Engine.Frame();
        var camera = Camera.Main!;
        // Kept so that the last measurement can bring the world back.
        var world = (camera.Mask, camera.Clear);
        camera.Mask = 0;
        camera.Clear = CameraClear.Colour;
        Pace.Measure("no world and no HUD");

        var host = Yard.ShowHud();
        Pace.Measure("the HUD at rest");

        // The bridge would put the character's own effects and target in the place of these.
        host.Get<QelHudController>()!.Enabled = false;
        var painter = host.Get<QelHudW7Driver>()!;
        painter.SetPlayerEffectsLive(Effects(OwnEffects));
        painter.SetTargetEffectsLive(Effects(TargetEffects));
        AddCoolingSlots(host.Root!);
        Pace.Measure($"{OwnEffects + TargetEffects} effects, {CoolingSlots} cooling slots and a boss", () => Wound(painter));
        Pace.Measure($"the same with {Numbers} numbers", Fight);
        (camera.Mask, camera.Clear) = world;
        Pace.Measure("that fight in the yard", Fight);
        Engine.Stop();

        void Fight()
        {
            // Wound goes first because it advances frame. Of every 60 calls, the 50 with a
            // remainder below Numbers also strike.
            Wound(painter);
            if (frame % FramesOfALife < Numbers) Strike();
        }
    }

    static IEnumerable<PlyFx> Effects(int count) => Enumerable.Range(0, count).Select(pos =>
        new PlyFx(pos + 1, "Blessing", 600, pos) { left = 100 + 10 * pos, sprite = Resources.Load<Picture>("relief/gilt/Crown") });

    static void AddCoolingSlots(Element root)
    {
        for (var n = 0; n < CoolingSlots; n++)
        {
            var slot = new Element
            {
                Style = { Position = Placement.Absolute, Left = 850 + n % 12 * 106, Bottom = 58 + n / 12 * 106, Width = 96, Height = 96 },
            };
            root.Add(slot);
            // The share falls from 1 to about 0.01 in 8 seconds and starts again; dividing by 8.1
            // keeps it above 0, so no slot ever finishes cooling.
            QelHudFx.AttachCooldownSweep(slot, static () => 1 - (float)(Clock.Time % 8) / 8.1f);
        }
    }

    static void Wound(QelHudW7Driver painter)
    {
        if (++frame % 6 != 0) return;
        // Reached on every sixth call, so the health drops by 0.005 at a time, down to 0.005 at
        // 1194, and is full again at 1200.
        painter.target = new("Yaksha Stonewarden", Level: 52, Hp: 1 - frame % 1200 / 1200.0, HpMax: 1_900_000);
        painter.PushLive();
    }

    /// <summary>
    /// Even frames strike the boss and odd ones the player; every fifth is critical. The amounts
    /// run from 1000 to 9999: frame 250 gives 1250.
    /// </summary>
    static void Strike()
    {
        var kind = frame % 5 == 0 ? "CombatDamageCritical" : "CombatDamage";
        var me = QelSafeClient.PlayerOid;
        var struck = frame % 2 == 0 ? Boss : me;
        SelvaneEventSystem.DispatchEvent(EVENTS.COMBAT_EVENT, kind, $"{me:x}", $"{struck:x}", $"{1000 + frame * 37 % 9000}");
    }
}
