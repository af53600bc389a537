using Selvane;

namespace Qel;

/// <summary>
/// The skill cluster of the HUD. It owns the look of its slots and nothing of their meaning:
/// <see cref="QelHudW7SkillsModule"/> feeds it and sets its hooks. A window may carry a second one as a preview.
/// </summary>
public sealed partial class QelHudW7Skillbar : ListeningComponent
{
    static readonly List<QelHudW7Skillbar> allBars = [];
    static readonly Colour glyphOn = new(0.941f, 0.886f, 0.769f), glyphOff = new(0.788f, 0.659f, 0.416f);

    Element? root, runGlow, autoGlyph;

    public bool materialGlow = true;

    public Action<Element>? liveTap, liveHold;
    /// <summary>A skill slot has been held long enough to place an area; true when it takes that up.</summary>
    public Func<Element, bool>? liveAoeBegin;
    /// <summary>The slot, and whether the area is to be cast.</summary>
    public Action<Element, bool>? liveAoeEnd;

    /// <summary>The HUD's own bar; a preview only while there is no other.</summary>
    public static QelHudW7Skillbar? Instance { get => field.Live(); private set; }

    /// <summary>The bar that a slot lies on, be it the HUD's or a window's.</summary>
    public static QelHudW7Skillbar? Around(Element? slot) =>
        slot is null ? null : allBars.Find(bar => slot.SelfAndAncestors.Contains(bar.root));

    /// <summary>Whether the auto button is lit.</summary>
    public bool Autoplay { get; private set; }

    public void SetAutoplay(bool on)
    {
        Autoplay = on;
        runGlow?.Displayed = on;
        autoGlyph?.Style.Tint = on ? glyphOn : glyphOff;
    }

    protected override void Listen(Wiring wiring)
    {
        QelHudFx.MaterialGlow = materialGlow;
        root = Get<Document>()?.Root;
        if (root is null) return;
        if (Instance is null || Get<QelHudController>() is not null) Instance = this;
        allBars.Add(this);
        wiring.AtEnd(() => allBars.Remove(this));

        WirePages(root, wiring);
        DecorateSlots(root, wiring);
        WireWeaponSets(root, wiring);
        WireRow(root, wiring);
        WireAutoButton(root, wiring);
        PetSlots.Wire(root, wiring);
        if (QelDesktopMode.On) DeskBar.KeepBar(root, wiring);
    }

    void WireAutoButton(Element tree, Wiring wiring)
    {
        if (tree.Find("btn_auto") is not { } button) return;
        runGlow = Own(wiring, QelHudFx.AttachRunGlow(button, static () => QelHudFx.EmberDrift(0, 1)));
        runGlow?.SendToBack();
        autoGlyph = button.FindByClass("slot__glyph");
        SetAutoplay(false);
        // It answers the hand at once; the module then settles what is true.
        wiring.Click(button, () => SetAutoplay(!Autoplay));
    }

    static Element? WireDash(Element tree, string name, Wiring wiring)
    {
        if (tree.Find(name) is not { } dash) return null;
        Own(wiring, QelHudFx.AttachDashSheen(dash, static () => QelHudFx.EmberDrift(0.2f, 1), () => dash.Classes.Has("dots__dash--on")));
        return dash;
    }

    static void Dash(Element? dash, bool on) => dash?.Classes.Set("dots__dash--on", on);

    /// <summary>Ties an added element to its binding: it goes when that ends, so that a second binding doubles nothing.</summary>
    static Element? Own(Wiring wiring, Element? added)
    {
        if (added is not null) wiring.AtEnd(added.RemoveFromParent);
        return added;
    }
}
