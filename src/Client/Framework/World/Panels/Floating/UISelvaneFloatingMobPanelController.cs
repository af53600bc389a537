/*
 * Gives the shared floating-panel base what depends on this document: making a panel from the
 * prefab, hanging it under the "Screen" element, taking it off again and handing it combat texts.
 * Listen claims the single live Instance and finds the screen element before the base starts
 * listening, because MakePanel adds to that element. Build shows the document and sets the prefab
 * on the controller it adds.
 */
using Qel;

namespace Selvane;

/// <summary>Numbers and bubbles above everybody's head, in the framework's documents.</summary>
public sealed class UISelvaneFloatingMobPanelController : FloatingPanels<UISelvaneFloatingMobPanel>
{
    /// <summary>Below every window.</summary>
    const float Order = 1;

    public Layout? panelPrefab;
    /// <summary>In layout units a second.</summary>
    public float combatTextSpeed = 60;

    Element uiScreen = null!;

    public static UISelvaneFloatingMobPanelController? Instance { get => field.Live(); private set; }

    protected override void Listen(Wiring wiring)
    {
        // A second controller finds the place taken, so it destroys itself and returns before
        // base.Listen.
        if ((Instance ??= this) != this)
        {
            Object.Destroy();
            return;
        }
        uiScreen = Get<Document>()!.Root!.Need("Screen");
        uiScreen.Classes.Set("fw-floating--pooled", UseNewCombatTexts);
        base.Listen(wiring);
    }

    protected override UISelvaneFloatingMobPanel MakePanel()
    {
        var panel = new UISelvaneFloatingMobPanel(this, panelPrefab!.CreateOne());
        uiScreen.Add(panel.Root);
        return panel;
    }

    protected override void RemovePanel(UISelvaneFloatingMobPanel panel) => panel.Root.RemoveFromParent();
    protected override bool Shows(string? kind) => UISelvaneFloatingMobPanel.Shows(kind);

    /// <summary>
    /// Parts missing from the message become empty strings.
    /// </summary>
    protected override void ShowCombatText(UISelvaneFloatingMobPanel panel, CombatWords happened) =>
        panel.ShowCombatText(happened.Shown ?? "", happened.Kind ?? "", happened.DamageType ?? "");

    [StandsIn(Setups.Documents, Made.InEachScene)]
    static void Build(SceneObject owner)
    {
        WindowPanel.Show(owner, "framework/floating", "Floating texts", Order);
        owner.Add<UISelvaneFloatingMobPanelController>(static texts => texts.panelPrefab = Layout.Need("framework/floating-panel"));
    }
}
