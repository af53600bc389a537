/*
 * Shared ground of the windows that list finds: a subclass hands its drops to ShowDrops when it
 * paints and sends its request in AskForAll, while this class keeps the rows, their texts and the
 * tie to the HUD. Build has to run first, since Rows and screen are null until then. A tap on a
 * row or TakeAll marks drops as asked for and calls for a repaint, and Opened forgets those marks.
 */
using Selvane;

namespace Qel;

/// <summary>A small window that lists finds beside the HUD, and is hidden, though still open, whenever the HUD is.</summary>
/// <param name="prefix">What the names of its elements begin with: "lt" for "lt_list".</param>
public abstract class FindsWindow<T>(string layout, float order, string prefix) : GameWindow<T>(layout, order) where T : FindsWindow<T>
{
    const float EdgeMargin = 24;

    Element screen = null!;

    private protected DropRows Rows { get; private set; } = null!;

    /// <summary>
    /// While the HUD is hidden the window is open but unseen, so it must not swallow Escape.
    /// </summary>
    public override bool TakesEscape => base.TakesEscape && screen.Displayed;

    protected static string QualityName(int quality) => SelvaneSettings.Instance?.qualityNames.GetValueOrDefault(quality) ?? "";
    protected static Colour QualityColour(int quality) => SelvaneSettings.Instance?.ItemQualityColor(quality) ?? Colour.White;

    protected Element Piece(string name) => Need($"{prefix}_{name}");
    protected Label Line(string name) => Need<Label>($"{prefix}_{name}");

    /// <summary>Asks the server for everything on the list.</summary>
    protected abstract void AskForAll();

    protected void TakeAll()
    {
        // The request goes out before the marks are set, because a subclass may walk Rows.Unasked
        // in AskForAll, and that is empty once everything is marked.
        if (!IsOpen || !Rows.HasUnasked) return;
        AskForAll();
        Rows.MarkAllAsked();
        QelUIAudio.Confirm();
        PaintSoon();
    }

    protected override void Build(Wiring wiring)
    {
        screen = Need("Screen");
        Rows = new(Piece("list"), PaintSoon);
        QelDragScroll.Enable(Piece("scroll") as ScrollView);
        wiring.Click(Piece("all"), TakeAll);
        QelHudFx.AttachLinearWash(Piece("lit"), static () => new(0, 0, 0, 0.35f), static () => new(0.1f, 0.07f, 0.05f, 0.4f));
        QelHudFx.AttachLinearWash(Piece("barlit"), static () => new(0, 0, 0, 0.22f), static () => new(0.46f, 0.12f, 0.14f, 0.32f));
        QelHudFx.AttachFrameSweep(Piece("win"), static () => new Colour(226 / 255f, 186 / 255f, 112 / 255f, 150 / 255f));
    }

    protected override void Opened(Wiring wiring)
    {
        Rows.ForgetAsked();
        wiring.AtEnd(Rows.HideCard);
        if (QelHudSystem.Instance is not { } hud) return;
        // Called once by hand, since the event tells only of later changes.
        FollowHud();
        hud.DisplayChanged += FollowHud;
        wiring.AtEnd(() => hud.DisplayChanged -= FollowHud);

        void FollowHud() => screen.Displayed = hud.IsDisplayed;
    }

    /// <summary>Shows the drops, or that there are none, and says what the player can do with them.</summary>
    private protected void ShowDrops(IEnumerable<Drop> drops, string noun)
    {
        Rows.Show(drops);
        var total = Rows.Count;
        // One drop with the noun "yield" gives "1 YIELD", three give "3 YIELDS", none gives no
        // text.
        Line("n").Text = total == 0 ? "" : $"{total} {noun.ToUpperInvariant()}{(total == 1 ? "" : "S")}";
        Piece("scroll").Displayed = total > 0;
        Piece("empty").Displayed = total == 0;
        Piece("all").Enabled = Rows.HasUnasked;
        Line("hint").Text = total == 0 ? "Emptied. The window stays until you walk away from it."
            : Rows.HasUnasked ? $"Tap a {noun} to take it, or take the lot. Hold a {noun} to read it."
            : "Asked for the lot. The list refreshes when the server answers.";
    }

    protected override void Dock() => PadToSafeArea(screen, EdgeMargin, EdgeMargin, EdgeMargin);
}
