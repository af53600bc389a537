/*
 * Runs the page on which a player founds an ashram, from the typed name to the request. Typing or
 * choosing a colour asks the desk for a repaint, and Paint then works out everything anew from the
 * field, the swatch, the designer and the source. Seals both draws the four conditions and returns
 * the first objection, so the page and the button judge by the same rules. TryFound checks again,
 * asks the player, sends the request and lets the desk wait until the source reports a guild.
 */
using System.Text.RegularExpressions;
using Selvane;
using static Qel.GuildWords;

namespace Qel;

/// <summary>Founding an ashram: a name, the colour it is worn in, an emblem for later, and four seals that must burn.</summary>
sealed partial class FoundingPage
{
    /// <summary>
    /// Matches one tag at the very start: "&lt;b&gt;Sun" becomes "Sun", while a tag further on is
    /// left to the cleaning that follows.
    /// </summary>
    [GeneratedRegex("^<[^>]*>")]
    static partial Regex ColourTag { get; }

    readonly NamedParts parts, bar;
    readonly GuildDesk desk;
    readonly MunyangDesigner designer;
    readonly Action founded;
    readonly TextField nameField;
    readonly SwatchRow swatches;
    int swatch;

    /// <param name="bar">Below the page, with the fee and the button.</param>
    /// <param name="founded">The ashram stands.</param>
    public FoundingPage(Wiring wiring, Element page, Element bar, GuildDesk desk, MunyangDesigner designer, Action founded)
    {
        parts = new(page);
        this.bar = new(bar);
        this.desk = desk;
        this.designer = designer;
        this.founded = founded;
        nameField = parts.Get<TextField>("gl_name");
        nameField.OnChange(_ => desk.PaintSoon());
        swatches = new(parts["gl_swatches"], colour =>
        {
            swatch = colour;
            desk.PaintSoon();
        });
        // Name and colour are read at the tap, so the designer gets them as they stand then.
        wiring.Tap(parts["gl_munopen"], () => designer.OpenForFounding(FoundName, HouseColours.ColourOf(swatch)));
        wiring.Click(this.bar["gl_foundgo"], TryFound);
    }

    GuildSource Src => desk.Src;

    /// <summary>
    /// The checks, the preview and the request all use this cleaned name and not the raw text.
    /// </summary>
    string FoundName => Clean(nameField.Value);

    public void ForgetName() => nameField.SetSilently("");

    public void Paint()
    {
        swatches.Show(HouseColours.All, swatch);
        HouseColours.Wear(parts.Get<Label>("gl_npv"), "gl__npv--dark", FoundName, HouseColours.ColourOf(swatch));
        parts.Set("gl_npvn", HouseColours.NameOf(swatch) + "  ·  worn over every head and beside every line of chat.");
        PaintMunRow();
        // Also lights or darkens the seals, so it has to run at each paint even when its answer is
        // not shown.
        var missing = Seals();
        parts.Set("gl_founds", missing ?? (Src.GuildReady
            ? "All four seals burn. The fee is charged only if the server accepts it."
            : "Waiting for the guild service."));
        PaintBar(missing is null);
    }

    void PaintMunRow()
    {
        // When the design cannot be parsed the row counts as having none, and the picture is
        // cleared below.
        var has = GuildEmblemData.TryParse(designer.Designed, out var background, out var symbol, out var shade);
        parts.Set("gl_munlab", has
            ? $"GROUND {background}{Dot}MARK {symbol}{Dot}{N(GuildEmblemData.TotalCost(background, symbol))} DOVOZ"
            : "NO MUNYANG CHOSEN");
        parts.Set("gl_munsub", has
            ? "Offered the moment the ashram stands. Nothing is charged before that."
            : "Optional. A house can take its mark later, from the roster.");
        parts.Set("gl_munopent", has ? "CHANGE IT" : "DESIGN IT");
        parts["gl_crestsealin"].Style.BackgroundImage = has ? Src.EmblemPreview(background, symbol, shade, Src.PlayerFaction) : null;
    }

    void PaintBar(bool allBurn)
    {
        // A fee below 1 means that founding is free, here as in Seals and TryFound.
        var fee = Src.CreateFee;
        var held = Src.Currency(GuildSource.VeridaId);
        bar.Set("gl_feev", fee < 1 ? "NO FEE" : $"{N(fee)} VERIDA");
        bar.Set("gl_fees",
            fee < 1 ? "The server charges nothing to found."
            : held < fee ? $"You hold {N(held)}."
            : "In your purse. Charged only when the server accepts.");
        // Governs only the look and the shimmer. TryFound makes the same three checks itself, as
        // the button can be pressed while it looks off.
        var live = allBurn && Src.GuildReady && !desk.IsBusy;
        // It stays alive to the pointer, as a press on it says what is missing.
        bar.Mark("gl_foundgo", "k-b--off", !live);
        // This verb has to match the one that TryFound gives to StartFlight.
        bar.Set("gl_foundgot", desk.FlightVerb == "FOUND" ? "FOUNDING..." : "FOUND THE ASHRAM");
        QelUIFx.Shimmer(bar["gl_foundgo_sheen"], live);
    }

    static string Clean(string text) => GuildNaming.Clean(ColourTag.Replace(text, "", 1));

    /// <summary>
    /// Compares with the listings at hand, without regard to case. Their names go through the same
    /// cleaning as the typed one, so that colour tags do not hide a match.
    /// </summary>
    bool NameTaken(string name) =>
        Src.Listings.Any(guild => Clean(GuildName.Bare(guild.name)).Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Shows which of the four seals burn, and says what the first dark one wants; null when all burn.</summary>
    string? Seals()
    {
        var name = FoundName;
        var fee = Src.CreateFee;
        var held = Src.Currency(GuildSource.VeridaId);
        var length = GuildNaming.HasGoodLength(name);
        var letters = GuildNaming.HasGoodLetters(name);
        // A name is looked up only once its length and letters are good; until then the third seal
        // stays dark with no word beside it.
        var free = length && letters && !NameTaken(name);
        var purse = held >= fee || fee < 1;
        Seal(0, length, $"{name.Length} / {GuildNaming.Longest}");
        Seal(1, letters, letters ? "CLEAN" : name.Length > 0 ? "BAD CHARACTER" : "");
        Seal(2, free, free ? QelLocalize.T("FREE", "Name") : length && letters ? QelLocalize.T("TAKEN", "Name") : "");
        Seal(3, purse, fee < 1 ? "FREE" : $"{N(held)} / {N(fee)}");
        // The objections follow the order of the seals, so a name with bad letters is named before
        // an empty purse.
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
        // Flares only as a seal goes from dark to burning. The class must be tested before Mark
        // sets it, or the flare would never come.
        if (on && !parts[seal].Classes.Has("gl__sl--on"))
            QelUIFx.Flare(parts[seal], QelUIFx.Soft, behind: true, HouseColours.LampLight, 2.6f, 140, 100, 480);
        parts.Mark(seal, "gl__sl--on", on);
        parts.Set(valueLabel, value);
        // A dark seal without a value is not marked as bad, so an empty field gets no scolding for
        // its letters.
        parts.Mark(valueLabel, "gl__slv--bad", !on && value.Length > 0);
        parts.Set(seal + "m", on ? "✔" : "●");
    }

    void TryFound()
    {
        QelUIAudio.Tick();
        // Judged anew at the press, as purse and listings may have changed since the last paint.
        if (Seals() is { } missing)
        {
            desk.Say(missing, Receipt.Kind.Bad);
            return;
        }
        if (!Src.GuildReady)
        {
            desk.Say("The guild service is not up yet.", Receipt.Kind.Bad);
            return;
        }
        if (desk.IsBusy) return;
        // Name and colour are fixed before the question is put, so that what is sent is what the
        // player agreed to, whatever the field holds by then.
        var name = FoundName;
        var worn = swatch;
        var fee = Src.CreateFee;
        var price = fee < 1 ? "The name cannot be changed afterwards."
            : $"The server charges {N(fee)} Verida the moment it accepts, and the name cannot be changed afterwards.";
        var line = $"{price}  It is worn in {HouseColours.NameOf(worn).ToLowerInvariant()}.";
        desk.Ask($"FOUND {name.ToUpperInvariant()}", line, "FOUND", _ =>
        {
            // The colour travels inside the name. If the request did not go out, no flight is
            // started and the page stays as it was.
            if (!PaidRequests.Went(() => Src.Create(HouseColours.Dye(worn, name)))) return;
            // The flight counts as landed once the source says that the player is in a guild; only
            // then is founded called.
            desk.StartFlight("FOUND", $"Founding \"{name}\" sent at {Clock.Now:HH:mm:ss}.", () => Src.InGuild, () =>
            {
                desk.Say($"You are the Maharaja of {GuildName.Bare(Src.GuildName)}.", Receipt.Kind.Good);
                founded();
            }, confirming: "Founding sent. Asking the server whether the ashram stands...");
            Src.RequestList();
        });
    }
}
