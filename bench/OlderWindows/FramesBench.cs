/*
 * Makes the game's canvas from its template and measures frames while load is added step by step:
 * effects with the target portrait, then cooldown sweeps, then floating numbers. Each stage keeps
 * what the earlier ones put there, so the figures are cumulative. The nested Fight component moves
 * the sweeps and numbers in its late frame, from arrays that Run hands it.
 */
using Selvane;

namespace Bench;

/// <summary>A fight on the canvas keeps 30 frames a second: 50 numbers over heads, 24 effects and ten cooldowns that run out.</summary>
static class FramesBench
{
    const int Texts = 50;

    [Measures("frames")]
    public static void Run()
    {
        Yard.Start();
        Yard.AddDefinitions();
        var canvas = Resources.Load<Template>("canvas/interface")!.Make();
        Pace.Measure("the canvas at rest");

        foreach (var (place, icon) in canvas.GetAllInChildren<CanvasEffect>(inactive: true).Index())
        {
            icon.Object.Active = true;
            icon.SetEffect(new() { name = "Iron Skin", length = 600, expiration = Clock.Time + 60 + place, active = true }, place);
        }
        canvas.GetInChildren<CanvasTargetPortrait>()!.Show();
        Pace.Measure("with 24 effects");

        var template = canvas.GetInChildren<CanvasFloatingMobPanelController>()!.panelPrefab.Object;
        // The query is lazy: the buttons are made when the initialiser below spreads it into an
        // array, and a second enumeration would make them again.
        var sweeps = canvas.GetInChildren<CanvasActionBar>()!.slots.Select(slot => SelvaneSettings.Instance!.actionBarPrefab!.Make(slot.Object)
            .Get<CanvasSelvaneActivatable>()!.cooldownImage!);
        canvas.Add<Fight>(fight => fight.Sweeps = [.. sweeps]);
        Pace.Measure("and ten cooldowns");
        canvas.Get<Fight>()!.Panels = [.. Enumerable.Range(0, Texts).Select(_ => template.Copy(canvas).Get<CanvasFloatingMobPanel>()!)];
        Pace.Measure($"and {Texts} numbers");
        Engine.Stop();
    }

    sealed class Fight : Component
    {
        public CanvasFloatingMobPanel[] Panels = [];
        public CanvasPicture[] Sweeps = [];

        protected override void OnLateFrame()
        {
            // The fill falls from 1 to 0 over place + 4 units of clock time: at time 5 the first
            // sweep has 1 - 0.25 = 0.75 left.
            foreach (var (place, sweep) in Sweeps.Index()) sweep.FillAmount = 1 - (float)(Clock.Time / (place + 4) % 1);
            foreach (var (place, panel) in Panels.Index())
            {
                if (panel.IsOver) panel.ShowCombatText($"{100 + place}", "CombatDamage", "slash", isBonusDamage: false);
                // The sideways offsets run from -5 to 4, so the 50 panels share ten spots.
                panel.RunUpdate(Camera.Main!, Camera.Main!.Object.Position + Camera.Main.Object.Forward * 12 + Vector3.Right * (place % 10 - 5));
            }
        }
    }
}
