using Qel;

namespace Selvane;

/// <summary>The set-up <c>--ui canvas</c>: one canvas, on which every layout of "canvas/hud" and "canvas/windows" stands.</summary>
static class CanvasSetup
{
    [StandsIn(Setups.Canvas, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        var canvas = Resources.Load<Template>("canvas/interface")!.Make(owner);
        GroundLootManager.Instance?.itemCanvas = canvas.Find("ItemUI");
    }
}
