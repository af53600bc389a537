using Qel;

namespace Selvane;

// The colour of the name: what the character is to the player.
public sealed partial class SelvaneMobName
{
    enum PvpMark { None, Attacked, Full }

    const string White = "#FFFFFF", Neutral = "#D9BE88", Party = "#FFA500", Guild = "#A0F0A0", Own = "#FFFFFFCC";

    /// <summary>For the purple, the red and the locked. The player's own name stands before the dark ground at his feet, and is brighter.</summary>
    static readonly (string Others, string Own)[] pkColours = [("#B37FF0", "#C9A2FA"), ("#D4574B", "#FF8A78"), ("#9A3A32", "#E2685C")];

    /// <summary>The name of somebody locked is too dark to be read on dark ground without a lighter line around it.</summary>
    static readonly (Colour Letters, Colour Line) lockedRim = (Colour.Parse(pkColours[QelPk.Locked - 1].Others), Colour.Parse("#E8B4A4"));

    /// <summary>The seconds before its end in which the mark of the attacked goes dark: ever faster.</summary>
    static readonly (float From, float To)[] flashes =
        [(9, 10), (7, 8), (5.5f, 6), (4.5f, 5), (3.5f, 4), (3, 3.25f), (2.5f, 2.75f), (2, 2.25f), (1.5f, 1.75f), (1, 1.25f), (0.5f, 0.75f)];

    double pvpMarkTimeout;

    PvpMark Mark => NumberOf("pvpMark") is (1 or 2) and { } mark && !QelPk.IgnoreStockMark ? (PvpMark)mark : PvpMark.None;

    public static bool IsInActivePvP(SelvaneObjectNode? node) => IsInActivePvP(node?.Properties.GetValueOrDefault("pvpFaction"), node?.SceneObject);

    static bool IsInActivePvP(EncodedValue? side, SceneObject? body) =>
        side?.Boxed is string { Length: > 0 } || body is not null && SelvaneRegionUtils.IsPositionInPvP(body.Position);

    /// <summary>Only characters that somebody plays have any of these.</summary>
    public static bool IsPlayerCharacter(SelvaneNode node) =>
        node.CheckBooleanProperty("combat.userflag") || node.PropertyExists("pvpRankName") || node.PropertyExists("pvpMark");

    public static bool Flashes(double secondsLeft)
    {
        foreach (var (from, to) in flashes)
            if (secondsLeft > from && secondsLeft < to) return true;
        return false;
    }

    void TimePvpMark()
    {
        if (NumberOf("pvpMarkTime") is { } seconds) pvpMarkTimeout = Clock.Time + seconds;
        UpdateNameDisplay(true);
    }

    (string Colour, bool IsBold) InkOf(SelvaneNode character, SelvaneSettings settings, bool byFaction)
    {
        var mark = Mark;
        var flashing = mark == PvpMark.Attacked && Flashes(pvpMarkTimeout - Clock.Time);
        var isBold = character.IsPlayer() && (flashing || mark == PvpMark.None && nameOnSelf);
        if (byFaction && NumberOf("faction") is { } faction)
        {
            if (ColourOfFaction(faction) is { } colour) return (colour, false);
        }
        else if (WholeNumberOf("qelPkState") is >= QelPk.Purple and <= QelPk.Locked and var state)
        {
            // Whatever mark the older windows read besides.
            isBold = character.IsPlayer() && nameOnSelf;
            return (isBold ? pkColours[state - 1].Own : pkColours[state - 1].Others, isBold);
        }
        if (isBold) return (Own, true);
        if (mark == PvpMark.Attacked && !flashing) return (settings.MobNamePvpAttackedColorHash, false);
        return (mark == PvpMark.Full ? settings.MobNamePvpFullColorHash : ColourOfBond(character) ?? ColourOfReaction(settings, byFaction), false);
    }

    /// <summary>Null until its definition has come.</summary>
    static string? ColourOfFaction(int faction) =>
        SelvanePrefabManager.Instance?.LoadFactionData(faction)?.color is ['#', ..] colour && Colour.TryParse(colour, out _) ? colour : null;

    string? ColourOfBond(SelvaneNode character)
    {
        if (GroupMemberTracker.IsGroupMember(character.Oid)) return Party;
        return QelSafeClient.OfPlayer("guildName").Is(out string? guild) && guild.Length > 0 && guild == TextOf("guildName") ? Guild : null;
    }

    string ColourOfReaction(SelvaneSettings settings, bool byFaction) => (Is("aggressive") ? -1 : NumberOf("reaction")) switch
    {
        < 0 when SelvaneRegionUtils.IsLocalPlayerInSanctuary() || SelvaneRegionUtils.IsPositionInSanctuary(Object.Position) => White,
        < 0 => QelPk.CalmPlayerName(node, byFaction) ? White : settings.MobNameEnemyColorHash,
        > 0 => White,
        _ => Neutral,
    };

    /// <summary>On PvP ground, other players are seen by the rules that hold for the player.</summary>
    bool InRolePlay(SelvaneNode character, string rule) =>
        Is(rule) || QelSafeClient.Player?.CheckBooleanProperty(rule) is true
        && !character.IsPlayer() && IsPlayerCharacter(character) && SelvaneRegionUtils.IsPositionInPvP(Object.Position);

    bool IsOfOtherFaction(SelvaneNode character) =>
        !character.IsPlayer() && Property("faction") is { IsNull: false } theirs
        && QelSafeClient.OfPlayer("faction") is { IsNull: false } own && theirs != own;

    long WholeNumberOf(string property) => NumberOf(property) ?? (Property(property).Is(out long wide) ? wide : 0);
}
