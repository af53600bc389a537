/*
 * Fills the emote list, keeps its rows up to date and holds its window beside the HUD's button.
 * Build runs once from Listen and must come before Paint and Dock, since it sets the page, screen,
 * window and ring that they use. Paint writes what the performer reports into rows that BuildList
 * named by their index in QelEmote.Emotes. It ends in Dock while the list is open, and Dock also
 * runs whenever the page or the window changes its geometry.
 */
namespace Qel;

// The list, and its place beside the HUD's button.
public sealed partial class QelEmoteWindow
{
    const float DockTopRows = 200, DockGap = 22, DockFallbackLeft = 367, SideMargin = 12, LeastInset = 24;

    /// <summary>
    /// Static, so it can be set before a window exists; while it is null, Dock looks for the HUD's
    /// own button.
    /// </summary>
    static Rect? dockAnchor;

    /// <summary>A button that has not been laid out is none to stand beside.</summary>
    public static void SetDockAnchor(Rect worldRect) => dockAnchor = worldRect is { Width: > 1, Height: > 1 } ? worldRect : null;

    void Build(Wiring wiring)
    {
        page = Get<Document>()!.Root!;
        screen = page.Need("Screen");
        window = page.Need("em_win");
        ring = new(page.Need("em_ring"));
        QelHudFx.AttachLinearWash(window.Need("em_lit"), static () => new(0, 0, 0, 0.35f), static () => new(0.1f, 0.07f, 0.05f, 0.4f));
        QelHudFx.AttachLinearWash(window.Need("em_barlit"), static () => new(0, 0, 0, 0.22f), static () => new(0.46f, 0.12f, 0.14f, 0.32f));
        QelHudFx.AttachFrameSweep(window, static () => Colour.FromBytes(226, 186, 112, 150));
        BuildList(wiring);
        wiring.Tap(window.Need("em_x"), Close);
        wiring.On<GeometryChange>(page, _ => Dock());
        wiring.On<GeometryChange>(window, _ => Dock());
        Paint();
    }

    void BuildList(Wiring wiring)
    {
        var list = window.Need("em_list");
        var layout = Layout.Need("chat/emote-row");
        list.Clear();
        foreach (var (i, emote) in QelEmote.Emotes.Index())
        {
            var row = layout.CreateOne();
            row.Name = $"em_r_{i}";
            row.FindByClass<Label>("emb__gt")?.Text = emote.Glyph;
            // The label takes the row's index into its name, because Paint finds it again by that
            // name.
            row.FindByClass("emb__s")?.Name = $"em_s_{i}";
            list.Add(row);
            wiring.Tap(row, () => Fire(emote));
        }
    }

    void Paint()
    {
        paintAt = Clock.UnscaledTime + PaintEvery;
        screen.Need("em_screen").Classes.Set("em-screen--on", Shows);
        window.Displayed = open;
        // The ring can be on while the list is closed, so it is painted before the early return.
        if (ring.IsOn) ring.Paint(performer);
        if (!open) return;
        foreach (var (i, emote) in QelEmote.Emotes.Index())
        {
            var row = window.Need($"em_r_{i}");
            row.Classes.Set("emb--off", !performer.Can(emote));
            row.Classes.Set("emb--on", performer.Playing && emote.IsGesture);
            row.FindByClass<Label>("emb__n")?.Text = emote.Caption;
            row.Need<Label>($"em_s_{i}").Text = performer.Why(emote);
        }
        window.Need<Label>("em_note").Text = performer switch
        {
            { Sitting: true } => "You are sitting. Standing up is always available.",
            { Playing: true } => "An emote is running. A cast or a hit will cut it short.",
            { Mounted: true } => "Dismount to use emotes.",
            _ => "Hold the rail button instead and these six open as a ring.",
        };
        Dock();
    }

    /// <summary>
    /// Left is the button's right edge plus the gap: a button at 300, 45 wide, gives 367. On a page
    /// 700 wide, a window of 400 is held at 288. The outer Max comes last, so a window too large
    /// for the page keeps its left and top edges in view.
    /// </summary>
    void Dock()
    {
        // Without a panel or a laid-out height there is nothing to measure; the window's geometry
        // change calls again.
        if (page.Panel is not { SafeInsets: var insets } || !(window.Place.Height > 0)) return;
        var (top, bottom) = (MathF.Max(LeastInset, insets.Top), MathF.Max(LeastInset, insets.Bottom));
        var button = dockAnchor ?? QelHudSystem.Instance?.Root?.Find("hud_emote")?.PanelArea;
        var x = button is { Width: > 1 } beside ? beside.X + beside.Width + DockGap : DockFallbackLeft;
        window.Style.Left = MathF.Max(MathF.Min(x, page.Box.Width - window.Place.Width - SideMargin), SideMargin);
        window.Style.Top = MathF.Max(MathF.Min(top + DockTopRows, page.Box.Height - window.Place.Height - bottom), top);
    }
}
