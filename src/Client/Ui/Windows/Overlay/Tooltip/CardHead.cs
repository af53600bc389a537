/*
 * Clears a card and builds its top: a faint rune behind, a lit header, the icon well, and a column
 * with name, type line and chips. Quality drives the look, through one colour and one glow
 * strength that the washes, edge and outline share. Begin must run before anything else is put on
 * the card.
 */
using Selvane;

namespace Qel;

/// <summary>The top of a card, lit in the colour of its quality: icon, name, type line and chips.</summary>
sealed record CardHead(string Name, string TypeLine, Func<Picture?> Icon, int Quality)
{
    const float EntranceMs = 60;

    readonly Colour colour = QelTooltip.QualityColour(Quality);

    public string Enchant { get; init; } = "";
    public IReadOnlyList<(string Text, bool IsBad)> Chips { get; init; } = [];

    /// <summary>
    /// The base strength that Light multiplies: at quality 4 the edge gets 2.6 × 0.22, an alpha of
    /// about 0.57, and the bloom 1.1 × 0.22, about 0.24.
    /// </summary>
    float Glow => Quality switch { >= 5 => 0.26f, 4 => 0.22f, 3 => 0.18f, 2 => 0.13f, _ => 0.08f };

    /// <summary>Takes away what the card showed before.</summary>
    public void Begin(Element card)
    {
        card.Clear();
        var rune = card.Piece("rune");
        rune.Style.Tint = Colour.Lerp(Colour.White, colour, 0.45f).WithAlpha(0.11f);
        // Marked a moment after it is added, so the style has a first state to change from.
        rune.Schedule.Once(() => rune.Mark("rune--on"), EntranceMs);
        var head = card.Piece("head");
        Light(head.Piece("hdrclip"));
        Well(head.Piece("well"));
        Identity(head.Piece("idcol"));
    }

    void Light(Element clip)
    {
        clip.Piece("hdrart").Style.Tint = Colour.Lerp(Colour.White, colour, 0.55f).WithAlpha(0.2f);
        QelHudFx.AttachLinearWash(clip.Piece("qwash"), () => colour.WithAlpha(0), () => colour.WithAlpha(Glow));
        QelHudFx.AttachRadialGlow(clip.Piece("qbloom"), () => colour.WithAlpha(1.1f * Glow), aspect: 5.5f, seg: 40);
        clip.Piece("qedge").Style.BackgroundColour = colour.WithAlpha(2.6f * Glow);
        clip.Piece("flour");
        var sheen = clip.Piece("sheen");
        sheen.Schedule.Once(() => sheen.Mark("sheen--go"), EntranceMs);
    }

    void Well(Element well)
    {
        var icon = well.Piece("ico");
        // The initials fill the well at first; their RemoveFromParent is handed over as the
        // callback that clears them for the icon.
        LateIcon.ShowWhenThere(icon, Icon, well.Words("ini", CardWords.Initials(Name)).RemoveFromParent);
        if (ItemQuality.IsAbovePlain(Quality) && VelmoorUITheme.Load()?.BorderForQuality(Quality) is { } rim)
            well.Piece("rim").Style.BackgroundImage = rim;
        well.Piece("wellframe");
        // Only precious qualities glow around the well, and the last case takes whatever is
        // neither 3 nor 4.
        if (ItemQuality.IsPrecious(Quality))
            QelHudFx.AttachOutlineGlow(well, () => colour.WithAlpha(Quality switch { 3 => 0.45f, 4 => 0.7f, _ => 0.9f }));
    }

    void Identity(Element column)
    {
        var name = column.Words("name", "", colour);
        // The enchant has a colour tag of its own, so this label needs rich text, and the name
        // must be escaped for it.
        name.RichText = true;
        name.Text = RichText.Escape(Name) + (Enchant.Length > 0 ? $" <color=#EECE78>{Enchant}</color>" : "");
        if (TypeLine.Length > 0) column.Words("type", TypeLine.ToUpperInvariant());
        var chips = column.Piece("chips");
        foreach (var (text, isBad) in Chips) chips.Words("chip", text).Mark("chip--bad", isBad);
        chips.DropIfBare();
    }
}
