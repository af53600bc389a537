/*
 * Gives the floating panels what they need on the canvas: copies of one prefab, the kinds it can
 * show, and the text itself. Combat events also go to a BonusDamage, which is asked again when a
 * text is shown. ShowCombatText reads it, so it is made before the base begins to listen.
 */
using Qel;

namespace Selvane;

/// <summary>Numbers and bubbles above everybody's head, on the canvas.</summary>
public sealed class CanvasFloatingMobPanelController : FloatingPanels<CanvasFloatingMobPanel>
{
    public CanvasFloatingMobPanel panelPrefab = null!;
    public List<BonusDamageGroup> bonusDamageGroups = [];

    BonusDamage bonus = null!;

    public static CanvasFloatingMobPanelController? Instance { get => field.Live(); private set; }

    protected override void Listen(Wiring wiring)
    {
        // The first one claims Instance. A second finds the other there, destroys its own object
        // and returns before it has wired anything.
        if ((Instance ??= this) != this)
        {
            Object.Destroy();
            return;
        }
        bonus = new(bonusDamageGroups);
        wiring.Event(EVENTS.COMBAT_EVENT, happened => bonus.Follow(new(happened.eventArgs)));
        base.Listen(wiring);
    }

    protected override CanvasFloatingMobPanel MakePanel() => panelPrefab.Object.Copy(Object).Get<CanvasFloatingMobPanel>()!;
    protected override void RemovePanel(CanvasFloatingMobPanel panel) => panel.Live()?.Object.Destroy();
    protected override bool Shows(string? kind) => CanvasFloatingMobPanel.Shows(kind, panelPrefab.useSpriteNumbers);

    protected override void ShowCombatText(CanvasFloatingMobPanel panel, CombatWords happened) =>
        panel.ShowCombatText(happened.Shown ?? "", happened.Kind ?? "", happened.DamageType ?? "", bonus.IsIn(happened));
}
