/*
 * Takes a player from a typed name to a standing ashram. PaintSeals redraws the page from the name
 * field and the chosen swatch, and Seals both lights the four seals and returns the first
 * objection. TryFound runs Seals again, asks for confirmation, sends the request and starts a
 * flight that lands once the player is in an ashram. FoundingLanded then celebrates and, after
 * MomentMs, offers the emblem kept in munDesigned. That string is shared with the designer, which
 * fills it.
 */
using System.Text.RegularExpressions;
using Selvane;

namespace Qel;

// Founding an ashram: a name, the colour it is worn in, an emblem for later, and four seals that must burn.
public sealed partial class QelGuildWindow
{
    /// <summary>In which the new hall is seen before anything is asked.</summary>
    const float MomentMs = 1400;

    /// <summary>
    /// Runs parallel to SwatchName: swatch indexes both, so an entry must be added to or moved in
    /// both at the same place. The values carry no #, as Hex and the name tag in TryFound put it
    /// there themselves.
    /// </summary>
    static readonly string[] SwatchHex = ["FFFFFF", "E74C3C", "3498DB", "F1C40F", "9B59B6", "000000"];
    static readonly string[] SwatchName = ["WHITE", "RED", "BLUE", "YELLOW", "PURPLE", "BLACK"];

    /// <summary>
    /// Matches a single tag at the very start: &lt;#E74C3C&gt;Lotus leaves Lotus. An opening
    /// bracket that is never closed does not match.
    /// </summary>
    [GeneratedRegex("^<[^>]*>")]
    private static partial Regex ColourTag { get; }

    static readonly Colour lampLight = new(1, 0.72f, 0.35f, 0.9f);

    SwatchRow swatches = null!;
    int swatch;
    /// <summary>Kept until it is bought, which only an ashram's Maharaja can do.</summary>
    string munDesigned = "";

    void BuildFounding(Wiring wiring)
    {
        swatches = new(parts["gl_swatches"], colour =>
        {
            swatch = colour;
            PaintSoon();
        });
        Field("gl_name").OnChange(_ => PaintSoon());
        wiring.Tap(parts["gl_munopen"], () => OpenMun(hall: false));
        wiring.Click(parts["gl_foundgo"], TryFound);
    }

    /// <summary>
    /// The tag goes first, so a typed colour tag counts neither towards the length nor as a bad
    /// character.
    /// </summary>
    static string Clean(string text) => GuildNaming.Clean(ColourTag.Replace(text, "", 1));

    static Colour Hex(string hex) => Colour.TryParse("#" + hex, out var colour) ? colour : Colour.White;

    /// <summary>
    /// Weighted brightness from 0 to 1, in which green counts most. Of the six swatches only black
    /// (0) falls below the limit; purple, the next darkest, comes to about 0.47.
    /// </summary>
    static bool Dark(Colour colour) => 0.299f * colour.R + 0.587f * colour.G + 0.114f * colour.B < 0.42f;

    /// <summary>
    /// Listed names go through the same Clean as the typed one and case is ignored, so Lotus
    /// clashes with LOTUS. It knows just the names in Src.Listings, so the server can still refuse
    /// one that passes here.
    /// </summary>
    static bool NameTaken(string name) =>
        Src.Listings.Any(guild => Clean(GuildName.Bare(guild.name)).Equals(name, StringComparison.OrdinalIgnoreCase));

    string FoundName => Clean(Field("gl_name").Value);

    /// <summary>Shows which of the four seals burn, and says what the first dark one wants; null when all burn.</summary>
    string? Seals()
    {
        var name = FoundName;
        var fee = Src.CreateFee;
        var held = Src.Currency(VeridaId);
        var length = GuildNaming.HasGoodLength(name);
        var letters = GuildNaming.HasGoodLetters(name);
        // The listings are searched only for a name that is otherwise valid. Until then the third
        // seal stays dark with no text, rather than calling a half-typed name taken.
        var free = length && letters && !NameTaken(name);
        // A fee below 1 means founding is free, so this seal burns whatever the player holds.
        var purse = held >= fee || fee < 1;
        Seal(0, length, $"{name.Length} / {GuildNaming.Longest}");
        Seal(1, letters, letters ? "CLEAN" : name.Length > 0 ? "BAD CHARACTER" : "");
        Seal(2, free, free ? "FREE" : length && letters ? QelLocalize.T("TAKEN", "Name") : "");
        Seal(3, purse, fee < 1 ? "FREE" : $"{N(held)} / {N(fee)}");
        // Follows the order of the seals, so the player gets one thing to mend at a time. A name
        // of the wrong length with two or more characters is taken to be too long, which holds as
        // long as Shortest is no more than 2.
        return !length ? name.Length > 1 ? $"The name may not exceed {GuildNaming.Longest} characters."
            : $"The name needs at least {GuildNaming.Shortest} characters."
            : !letters ? "Letters, numbers and spaces only - the server rejects punctuation."
            : !free ? "An ashram of your faction already carries that name."
            : !purse ? $"You hold {N(held)} Verida of the {N(fee)} the server asks."
            : null;
    }

    void Seal(int index, bool on, string value)
    {
        var seal = $"gl_s{index}";
        var valueLabel = $"gl_s{index}v";
        // Reads the class before Mark sets it below, so the flare plays on the change from dark to
        // lit and not on each repaint.
        if (on && !parts[seal].Classes.Has("gl__sl--on"))
            QelUIFx.Flare(parts[seal], QelUIFx.Soft, behind: true, lampLight, 2.6f, 140, 100, 480);
        parts.Mark(seal, "gl__sl--on", on);
        parts.Write(valueLabel, value);
        // An empty value means not judged yet, and such a seal stays dark without being marked as
        // bad.
        parts.Mark(valueLabel, "gl__slv--bad", !on && value.Length > 0);
        parts.Write(seal + "m", on ? "✔" : "●");
    }

    void PaintSeals()
    {
        swatches.Show(SwatchHex.Zip(SwatchName, static (hex, name) => (Hex(hex), name)), swatch);
        PaintName();
        PaintMunRow();
        // Seals also draws, so this call updates the four seals as well as fetching the message.
        // It must run on each paint, not only when the text is wanted.
        var missing = Seals();
        parts.Write("gl_founds", missing ?? (Src.GuildReady
            ? "All four seals burn. The fee is charged only if the server accepts it."
            : "Waiting for the guild service."));
        PaintGateBar(missing is null);
    }

    void PaintName()
    {
        WearName("gl_npv", "gl__npv--dark", FoundName, Hex(SwatchHex[swatch]));
        parts.Write("gl_npvn", SwatchName[swatch] + "  ·  worn over every head and beside every line of chat.");
    }

    /// <summary>A name in its colour. A dark one gets a light plate.</summary>
    void WearName(string label, string darkLook, string name, Colour colour)
    {
        parts.WriteVerbatim(label, name.Length > 0 ? name.ToUpperInvariant() : QelLocalize.T("YOUR ASHRAM"));
        parts[label].Style.Colour = colour;
        parts.Mark(label, darkLook, Dark(colour));
    }

    void PaintMunRow()
    {
        // One parse both decides whether a design exists and yields its parts; background, symbol
        // and shade are used only when has is true.
        var has = GuildEmblemData.TryParse(munDesigned, out var background, out var symbol, out var shade);
        parts.Write("gl_munlab", has
            ? $"GROUND {background}{Dot}MARK {symbol}{Dot}{N(GuildEmblemData.TotalCost(background, symbol))} DOVOZ"
            : "NO MUNYANG CHOSEN");
        parts.Write("gl_munsub", has
            ? "Offered the moment the ashram stands. Nothing is charged before that."
            : "Optional. A house can take its mark later, from the roster.");
        parts.Write("gl_munopent", has ? "CHANGE IT" : "DESIGN IT");
        Wear("gl_crestsealin", has ? Src.EmblemPreview(background, symbol, shade, Src.PlayerFaction) : null);
    }

    void PaintGateBar(bool allBurn)
    {
        var fee = Src.CreateFee;
        var held = Src.Currency(VeridaId);
        parts.Write("gl_feev", fee < 1 ? "NO FEE" : $"{N(fee)} VERIDA");
        parts.Write("gl_fees",
            fee < 1 ? "The server charges nothing to found."
            : held < fee ? $"You hold {N(held)}."
            : "In your purse. Charged only when the server accepts.");
        // Governs the look alone. TryFound makes the same three checks itself, because the dimmed
        // button still takes presses.
        var live = allBurn && Src.GuildReady && !IsBusy;
        // It stays alive to the pointer, as a press on it says what is missing.
        parts.Mark("gl_foundgo", "k-b--off", !live);
        parts.Write("gl_foundgot", FlightVerb == "FOUND" ? "FOUNDING..." : "FOUND THE ASHRAM");
        QelUIFx.Shimmer(parts["gl_foundgo_sheen"], live);
    }

    void TryFound()
    {
        QelUIAudio.Tick();
        // Checked afresh, as the purse, the fee or the listings may have changed since the last
        // paint.
        if (Seals() is { } missing)
        {
            Say(missing, Receipt.Kind.Bad);
            return;
        }
        if (!Src.GuildReady)
        {
            Say("The guild service is not up yet.", Receipt.Kind.Bad);
            return;
        }
        // No message here: the button already reads FOUNDING... while a founding is under way.
        if (IsBusy) return;
        // Name, colour and fee are copied before the question opens, so what is sent is what the
        // player was asked about, even if the page changes meanwhile.
        var name = FoundName;
        var worn = swatch;
        var fee = Src.CreateFee;
        var price = fee < 1 ? "The name cannot be changed afterwards."
            : $"The server charges {N(fee)} Verida the moment it accepts, and the name cannot be changed afterwards.";
        Ask($"FOUND {name.ToUpperInvariant()}", $"{price}  It is worn in {SwatchName[worn].ToLowerInvariant()}.", "FOUND", _ =>
        {
            // The colour travels inside the name: Lotus in red is sent as <#E74C3C>Lotus.
            Src.Create($"<#{SwatchHex[worn]}>{name}");
            StartFlight("FOUND", $"Founding \"{name}\" sent at {Clock.Now:HH:mm:ss}.", static () => Src.InGuild, FoundingLanded);
            // Asks for the listings anew, which NameTaken reads, so that the page can judge the
            // name by a fresh register.
            Src.RequestList();
        });
    }

    void FoundingLanded()
    {
        Say($"You are the Maharaja of {GuildName.Bare(Src.GuildName)}.", Receipt.Kind.Good);
        // The news is given even when the window is closed, but the show and the offer need it
        // open.
        if (!IsOpen) return;
        Celebrate();
        // Delayed by 1400 ms so the hall is seen first. The window may close in that time, which
        // is why OfferMunyang checks IsOpen again.
        Root.Schedule.Once(OfferMunyang, MomentMs);
    }

    void OfferMunyang()
    {
        if (!IsOpen || Src.MyRank != 0 || !GuildEmblemData.TryParse(munDesigned, out var background, out var symbol, out _)) return;
        var cost = N(GuildEmblemData.TotalCost(background, symbol));
        Ask("TAKE YOUR MUNYANG", $"The ashram stands. The munyang you designed costs {cost} Dovoz, "
            + "charged to you by the server the moment it accepts. You can also take it later, from the roster.", "TAKE IT", _ =>
        {
            // Read and cleared only when the player agrees, so declining keeps the design for a
            // later visit to the designer.
            var designed = munDesigned;
            munDesigned = "";
            SendEmblem(designed);
        });
    }

    /// <summary>The lamps of the new hall are lit.</summary>
    void Celebrate()
    {
        parts["gl_hall"].PlayIn("k-pane-in");
        QelUIFx.Flare(parts["gl_idcrest"], QelUIFx.Rays, behind: true, lampLight, 2.2f, 260, 900, 1400, spin: 14);
        QelUIFx.Sparkle(parts["gl_idcrest"], 16, lampLight, 0.24f, 1400);
    }
}
