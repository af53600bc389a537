/*
 * Builds the words of the plate and repaints the label only when they differ from those last
 * painted. UpdateNameDisplay has Compose gather a PlateText, compares it with the one in shown,
 * and turns it into markup if it is new. Rename finds the name that Compose uses, and clears shown
 * to force a repaint. A glowing title is the exception: its markup is kept as a template, which
 * SpecialTitleGlow fills with a fresh colour in each frame.
 */
using Qel;

namespace Selvane;

// What the plate says.
public sealed partial class SelvaneMobName
{
    const float MaskSeconds = 15, GlowsPerSecond = 1.5f;

    /// <summary>
    /// Matched against the title as the property holds it, before it is localized.
    /// </summary>
    static readonly HashSet<string> specialTitles = ["Redorazurav Ishvara"];
    static readonly Colour glowFrom = new(1, 0.647f, 0), glowTo = new(0.58f, 0, 0.83f);

    /// <summary>Adds the rank in PvP as a line of its own.</summary>
    public static bool ShowPvpRankInNormalAreas { get; set; }

    /// <summary>
    /// Set by Rename alone; a repaint does not look the name up again.
    /// </summary>
    string mName = "";
    PlateText? shown;
    /// <summary>The markup without the colour of its glowing title; null without one.</summary>
    string? cachedTextTemplate;
    (string Name, string Mask, double At) masked = ("", "", double.NegativeInfinity);

    /// <summary>"OooOo", as long as the name.</summary>
    public static string ObfuscateName(string name) => string.Concat(name.Select(static _ => Chance.Value < 0.5f ? 'O' : 'o'));

    /// <summary>Costs little and allocates nothing while there is nothing new to say.</summary>
    public void UpdateNameDisplay(bool showName)
    {
        // Returning here leaves shown untouched, so a repaint asked for before the label exists is
        // made up for by a later call.
        if (InCharacterScene() || NameRichLabel.Live() is not { } label || Settings is not { } settings) return;
        // The emblem and the anchor can change while the words stay the same, so both are seen to
        // before the comparison below.
        RefreshEmblem();
        PlaceAnchor();
        label.Ahead = node?.IsPlayer() is true ? BeforeOwnWeapon : BeforeRoof;
        var text = Compose(showName, settings);
        if (text == shown) return;
        shown = text;
        var markup = text.ToMarkup();
        cachedTextTemplate = text.TitleGlows ? markup : null;
        label.Text = text.TitleGlows ? FillPlaceholders(markup) : markup;
        PlaceAboveText();
    }

    PlateText Compose(bool showName, SelvaneSettings settings)
    {
        if (node is null) return new() { Name = nameOnSelf ? textfield : "" };
        // Only a nameDisplay that is present and false hides the name; a missing one leaves it
        // visible.
        var isHidden = !showName || Property("nameDisplay").Is(out bool displayed) && !displayed;
        // The player's own plate without a PvP mark carries no name, at most the title of the
        // stall.
        if (node.IsPlayer() && !nameOnSelf && Mark == PvpMark.None)
            return new() { IsShop = IsShop, ShopTitle = settings.VisibleShopMessageOnSelf && !isHidden ? TextOf("shopTitle") : "" };
        var text = isHidden ? new() { Name = textfield } : Describe(node, settings);
        return text with { Oid = node.Oid, ShowsOid = settings.VisableOid };
    }

    PlateText Describe(SelvaneNode character, SelvaneSettings settings)
    {
        var (ranked, byFaction) = (InRolePlay(character, "rpChangeName"), InRolePlay(character, "rpColorName"));
        var (colour, isBold) = IsShop ? (White, false) : InkOf(character, settings, byFaction);
        var wanted = settings.GetGeneralSettings();
        var title = wanted.showTitle ? TextOf("title") : "";
        // The rank goes before the name under rpChangeName, else on a line below if
        // ShowPvpRankInNormalAreas is set, else nowhere.
        var rank = wanted.showPvpTitle ? TextOf("pvpRankName") : "";
        return new()
        {
            Name = byFaction && IsOfOtherFaction(character) ? GetObfuscatedName(mName) : mName,
            Colour = colour,
            IsBold = isBold,
            InPvp = Is("inPvp"),
            HasPkTag = !byFaction && (Is("qelPkOn") || WholeNumberOf("qelPkOn") != 0),
            PatronTier = QelPatronState.TierOf(character),
            Level = settings.ShowLevelWithName ? NumberOf("level") : null,
            Owner = Is("pet") && Property("petOwner").Is(out OID? owner) ? ClientAPI.GetObjectNode(owner.ToLong())?.Name : null,
            RankBefore = ranked ? rank : "",
            RankBelow = ShowPvpRankInNormalAreas && !ranked ? rank : "",
            SubTitle = QelLocalize.T(TextOf("subTitle")),
            Title = QelLocalize.T(title),
            TitleGlows = specialTitles.Contains(title),
            Guild = TextOf("guildName"),
            IsShop = IsShop,
            ShopTitle = TextOf("shopTitle"),
        };
    }

    void Rename()
    {
        var given = Property("displayName").Is(out string? displayName) ? displayName : Object.Name;
        // An answer that still begins with "Mobs/" is taken as no translation: if "Mobs/Wolf"
        // comes back for Wolf, the plate says Wolf.
        mName = Translations.Find("Mobs/" + given) is { Length: > 0 } known && !known.StartsWith("Mobs/", StringComparison.Ordinal) ? known
            : IsShop ? QelLocalize.T(given) : given;
        // Other words than the name may have another language now.
        shown = null;
        UpdateNameDisplay(true);
    }

    /// <summary>A mask that changed with every repaint would flicker.</summary>
    string GetObfuscatedName(string realName)
    {
        // The letters are drawn at random, so the mask is kept until the name changes or
        // MaskSeconds have passed.
        if (masked.Name != realName || Clock.Time - masked.At > MaskSeconds) masked = (realName, ObfuscateName(realName), Clock.Time);
        return masked.Mask;
    }

    void SpecialTitleGlow()
    {
        if (cachedTextTemplate is not null && NameRichLabel is { IsVisible: true } label) label.Text = FillPlaceholders(cachedTextTemplate);
    }

    static string FillPlaceholders(string template)
    {
        // One sweep takes 1 / 1.5 s, there and back about 1.33 s. At 1 s the phase is 1.5, which
        // folds back to 0.5, halfway between the colours; at 2 s it is 1, which is glowTo. The
        // remainder is taken in double, before the cast, so that the glow stays smooth when the
        // clock is large.
        var share = Maths.SmoothStep(0, 1, Maths.PingPong((float)(Clock.Time * GlowsPerSecond % 2), 1));
        return template.Replace(PlateText.SPECIAL_TITLE_PLACEHOLDER, $"<{Colour.Lerp(glowFrom, glowTo, share)}>", StringComparison.Ordinal);
    }
}
