/*
 * Builds the death screen and paints it from the state of the fall. Build creates the elements and
 * binds the buttons once; Paint can then run after any change and sets everything anew from up,
 * spirit, rozozMode, info and the chosen point. TickArm shows the countdown to armUntil, and both
 * respawn buttons ask Armed before they act. Text and Show look labels up by name, so the names
 * here must match the layout.
 */
using static System.FormattableString;

namespace Qel;

// What the veil shows. Most stays never need it, so it is built at the first death.
public sealed partial class QelDeathVeil
{
    internal const string LayoutName = "combat/veil";
    const float StripPad = 60, StripPadY = 26, TownAbove = 70, UnsafeGap = 24;
    /// <summary>So much of a notch the layout's own margins keep clear of.</summary>
    const float AbsorbedAtSides = 150, AbsorbedBelow = 80;

    static readonly Colour spiritBlue = new(0.05f, 0.15f, 0.24f, 0.88f), bloodRed = new(0.26f, 0.008f, 0.015f, 0.9f);

    readonly Wiring built = new();
    /// <summary>
    /// Null until Build has run, which is what IsBuilt tests; code that touches them has to come
    /// after it.
    /// </summary>
    Element veil = null!, vignette = null!;

    bool IsBuilt => veil is not null;

    protected override void OnDestroyed() => built.Dispose();

    Label Text(string name) => veil.Need<Label>(name);

    void Build()
    {
        var root = WindowPanel.Show(Object, LayoutName, "Veil", SortingOrder).Root!;
        root.IgnoresPointer = true;
        veil = root.Need("ov_veil");
        // The colour is asked for through a function, so the vignette follows spirit when it is
        // repainted; Paint triggers that on a change.
        vignette = QelHudFx.AttachVignette(veil.Need("ov_veil_vig"), () => spirit ? spiritBlue : bloodRed, inset: 0.13f);
        QelHudFx.AttachSoftPool(veil.Need("ov_bir_halo"), static () => new(0, 0, 0, 0.72f), aspect: 1.8f);
        QelHudFx.AttachLinearWash(veil.Need("ov_bir_lit"), static () => new(0, 0, 0, 0.55f), static () => new(0, 0, 0, 0));
        QelHudFx.AttachSoftPool(veil.Need("ov_bir_mapmesh"), static () => new(0.34f, 0.18f, 0.11f, 0.34f), rings: 16);
        QelHudFx.AttachFrameSweep(veil.Need("ov_bir_card"), static () => new(232 / 255f, 160 / 255f, 118 / 255f, 185 / 255f), radius: 6);
        // Needs veil to be set already, since the tier buttons are added to an element inside it.
        BuildTiers();
        built.Tap(veil.Need("ov_veil_chat"), QelChatDock.Toggle);
        built.Click(veil.Need("ov_veil_go"), () =>
        {
            if (Armed()) Respawn();
        });
        built.Click(veil.Need("ov_bir_go"), () =>
        {
            if (!Armed()) return;
            if (Chosen.serverIndex < 0) Respawn();
            else RespawnAt(Chosen);
        });
    }

    void Paint()
    {
        if (!IsBuilt) return;
        // With the way out in sight the veil is hidden, but the painting below still goes on, so
        // it is up to date when it returns.
        veil.Displayed = up && !WayOut.IsInSight;
        if (!up) return;
        // The class still holds the state last painted, so this comparison must precede the line
        // that sets it; afterwards no change would be seen.
        if (veil.Classes.Has("veil--spirit") != spirit) vignette.Repaint();
        veil.Classes.Set("veil--spirit", spirit);
        veil.Classes.Set("veil--rozoz", rozozMode);
        var meta = veil.Need("ov_veil_meta");
        var seat = veil.Need(rozozMode ? "ov_bir_meta" : "ov_veil_bar");
        // One meta element serves both layouts and moves to the front of the one in use; it is
        // left alone if it sits there already.
        if (meta.Parent != seat) seat.Insert(0, meta);
        Text("ov_veil_word").Text = spirit ? "YOU WALK AS A SPIRIT" : "YOU HAVE FALLEN";
        Text("ov_veil_sub").Text = spirit
            ? "Nothing you carry is lost while you walk. Seek a healer, or return to your body."
            : QelGodWar.InBattlefield ? "Respawn returns you to your god's base." : "The Vellumar remembers every fall.";
        ApplySafeArea();
        PaintKiller();
        PaintLoss();
        PaintPoints();
        AlignChat();
        TickArm();
    }

    void PaintKiller()
    {
        var isNamed = info is { Killer.Length: > 0 };
        Show("ov_veil_killer", isNamed ? Translations.Find($"Mobs/{info!.Killer}") ?? info.Killer : null);
        Show("ov_veil_hit", isNamed && info!.Hit > 0 ? $"-{QelNum.N(info.Hit)}" : null);
        // Three states: no details yet shows "...", details without a killer show "UNKNOWN", and a
        // named killer hides this label in favour of the two above.
        Show("ov_veil_ask_k", isNamed ? null : info is null ? "..." : QelLocalize.T("UNKNOWN"));
    }

    void PaintLoss()
    {
        // Missing details are not the same as no loss: this is false while info is null, and the
        // question label stays visible. A loss with ExpPct 2.5 gets "  (2.5 %)" behind it; a share
        // of 0 is left out.
        var isSpared = info is { ExpLost: <= 0 };
        veil.Need("ov_veil_exp").Classes.Set("strip__exp--none", isSpared);
        Text("ov_veil_exp_t").Text = isSpared ? "NO EXP LOST" : "EXP LOST";
        var share = info is { ExpPct: > 0 } ? Invariant($"  ({info.ExpPct:0.#} %)") : "";
        Show("ov_veil_exp_v", info is { ExpLost: > 0 } ? $"-{QelNum.N(info.ExpLost)}{share}" : null);
        Text("ov_veil_ask_x").Displayed = info is null;
    }

    void TickArm()
    {
        // Rounded up, so 2.3 seconds left reads 3, and the buttons look ready only once nothing is
        // left. Unscaled time keeps the wait independent of the game's time scale.
        var left = (int)Math.Ceiling(armUntil - Clock.UnscaledTime);
        foreach (var place in (ReadOnlySpan<string>)["ov_veil", "ov_bir"])
        {
            Text($"{place}_arm_n").Text = left > 0 ? $"{left}" : "";
            veil.Need($"{place}_go").Classes.Set("cta--arming", left > 0);
            veil.Need($"{place}_go").Classes.Set("cta--ready", left <= 0);
        }
    }

    void ApplySafeArea()
    {
        var (left, right, _, bottom) = QelHudFx.SafePad(veil);
        var strip = veil.Need("ov_veil_bar").Style;
        var town = veil.Need("ov_veil_rozoz").Style;
        // A bottom inset of 100 leaves 20 here, which pads the strip by 46 and keeps the town
        // panel at its minimum of 70; that panel rises only for insets above 126.
        var below = MathF.Max(0, bottom - AbsorbedBelow);
        strip.PaddingLeft = Beside(left);
        strip.PaddingRight = town.Right = Beside(right);
        strip.PaddingBottom = below + StripPadY;
        town.Bottom = MathF.Max(TownAbove, below + UnsafeGap);

        // An inset of 200 gives 200 - 150 + 24 = 74; up to 186 the ordinary 60 holds.
        static float Beside(float inset) => MathF.Max(StripPad, inset - AbsorbedAtSides + UnsafeGap);
    }

    /// <summary>Without a text the label is hidden.</summary>
    void Show(string name, string? text)
    {
        Text(name).Plain = text ?? "";
        Text(name).Displayed = text is not null;
    }
}
