/*
 * Shows the PK button with its ring and the karma line, from the state that QelPk holds. PaintPk
 * keeps the button's classes and the ring's share up to date, and asks for a repaint only when
 * that share has changed enough; DrawPkRing then draws from the stored share. PaintPkChip writes
 * the karma line. A tap switches the mode off at once, but switches it on only after a
 * confirmation.
 */
namespace Qel;

/// <summary>The button for the mode in which players kill players, and the line that tells of the player's karma.</summary>
sealed class PkChip(Element root)
{
    const float RingWidth = 4, RingInset = 3, LeastRingChange = 0.002f;
    const string Rules = """
        ·  You can attack players of level 20 or higher outside towns.
        ·  Attacking a player with no Karma marks you purple for 3 minutes.
        ·  Killing a player with no Karma adds 100 Karma, or 200 and 300 if they are far below your level.
        ·  PK mode turns off when you enter a town.
        """;

    static readonly Colour purple = new(0.7f, 0.5f, 0.94f, 0.95f), blood = new(0.83f, 0.34f, 0.29f);

    readonly Element pkBtn = root.Need("hud_pk"), pkRing = root.Need("hud_pk_ring"), pkLow = root.Need("hud_edge_low");
    readonly Element pkChip = root.Need("hud_karma");
    readonly Label pkChipT = root.Need<Label>("hud_karma_text");
    /// <summary>
    /// The share last handed to the ring for painting, from 0 to 1.
    /// </summary>
    float pkRingFrac;

    public void Wire(Wiring wiring)
    {
        wiring.ClickOnce(pkBtn, OnPkTap);
        wiring.PaintStep(pkRing, DrawPkRing);
        ShowButton(QelPk.WorldOn);
    }

    public void PaintPk()
    {
        // Compares first, because ShowButton goes through the whole row of buttons.
        if (pkBtn.Displayed != QelPk.WorldOn) ShowButton(QelPk.WorldOn);
        if (!pkBtn.Displayed) return;

        var locked = QelPk.IsLocked;
        // Stays 0 in every state but purple, which also empties the ring.
        var left = QelPk.State == QelPk.Purple ? QelPk.PurpleLeft() : 0;
        // On, purple and locked exclude one another: the lock goes before purple, and purple
        // before on. Waiting is independent and can join any of them.
        pkBtn.Classes.Set("hud__btn--pkon", QelPk.ModeInEffect && left == 0 && !locked);
        pkBtn.Classes.Set("hud__btn--pkpurple", left > 0 && !locked);
        pkBtn.Classes.Set("hud__btn--pklock", locked);
        pkBtn.Classes.Set("hud__btn--pkwait", QelPk.Pending(out _));

        var share = Maths.Clamp01(left / QelPk.PurpleSeconds);
        // The last sliver must go too, however small it is.
        if (MathF.Abs(share - pkRingFrac) <= LeastRingChange && (share > 0 || pkRingFrac == 0)) return;
        // Stored only together with a repaint, so that small steps add up. From 0.5, a share of
        // 0.499 is passed over and still measured against 0.5, and 0.497 repaints.
        pkRingFrac = share;
        pkRing.Repaint();
    }

    public void PaintPkChip()
    {
        pkChip.Displayed = QelPk.WorldOn && QelPk.Karma > 0;
        if (!pkChip.Displayed) return;
        pkChip.Classes.Set("hud__karma--lock", QelPk.IsLocked);
        // Each addition brings its own separator, so any of them can be absent. Negative
        // ClearMinutes leave out the clearing time.
        pkChipT.Text = $"KARMA <color=#D4574B>{QelNum.N(QelPk.Karma)}</color>"
            + (QelPk.IsLocked ? "  ·  LOCKED" : "")
            + (QelTimedOrbs.KarmaOrbOn ? "  ·  ORB ON" : "")
            + (QelPk.ClearMinutes >= 0 ? $"  ·  CLEARS IN {QelPk.ClearText(QelPk.ClearMinutes)}" : "");
    }

    static void OnPkTap()
    {
        if (!QelPk.WorldOn) return;
        // Looked at before the lock, so the lock stands only in the way of switching on.
        if (QelPk.ModeInEffect)
        {
            QelPk.SetMode(false);
            QelUIAudio.Tick();
        }
        else if (QelPk.IsLocked) QelPk.Say(QelPk.Words("KARMA_LOCK"));
        else AskToEnable();
    }

    static void AskToEnable() => QelOverlay.Confirm(
        new QelOverlay.ConfirmSpec
        {
            title = "ENABLE PK MODE", subject = "PK MODE", subjectColour = blood, meta = $"YOUR KARMA NOW  {QelNum.N(QelPk.Karma)}",
            message = Rules, yes = "ENABLE", no = "CANCEL", danger = true, holdSeconds = QelPk.HoldSeconds,
        },
        static yes =>
        {
            if (yes) QelPk.SetMode(true);
        });

    void ShowButton(bool shown)
    {
        pkBtn.Displayed = shown;
        // Runs after Displayed is set, since the search for the last shown button reads it. With
        // none shown, last is null and no button keeps the class.
        var buttons = pkLow.Children.OfType<Button>().ToList();
        var last = buttons.FindLast(static button => button.Displayed);
        foreach (var button in buttons) button.Classes.Set("hud__btn--last", button == last);
    }

    void DrawPkRing(Brush brush)
    {
        var area = pkRing.ContentArea;
        var radius = MathF.Min(area.Width, area.Height) / 2 - RingInset;
        // Half the stroke lies inside the radius, so a smaller circle has no room for it. An area
        // 10 across gives 5 - 3 = 2 and draws nothing.
        if (pkRingFrac <= 0 || radius <= RingWidth / 2) return;
        // Starts at -90 degrees; a share of 0.25 ends at 0, and one of 0.5 at 90.
        brush.Arc(area.Centre, radius, -90, pkRingFrac * 360 - 90);
        brush.Stroke(RingWidth, purple, LineCap.Round);
    }
}
