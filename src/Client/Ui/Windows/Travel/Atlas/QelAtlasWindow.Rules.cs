/*
 * Gives the rest of the game one name under which to ask about places, gates, fares and journeys.
 * Nearly all members pass the call straight to the class that holds the rule and keep nothing
 * themselves, so a rule is changed there, and here only when its signature changes. The probes
 * write through in the same way: setting one here changes it for the rule class too. Place is the
 * exception, as it is declared here and used by those classes in turn, TravelQuestions among them.
 */
namespace Qel;

// What the whole game asks the atlas by its name. Each rule is at home in a class of its own, below Places and Dungeons.
public sealed partial class QelAtlasWindow
{
    /// <summary>
    /// Constants are copied into the assemblies that use them, so after a change of value those
    /// must be built again.
    /// </summary>
    public const string PortalAssetPath = PlaceRules.PortalAssetPath;
    public const int VeridaCurrencyId = Fares.VeridaCurrencyId, PassItemId = 505103, QzpItemId = 505102;

    /// <summary>A destination under the name of its region, battleground or dungeon.</summary>
    public sealed record Place(string category, PortalEntry entry)
    {
        /// <summary>By this it is kept among the favourites.</summary>
        public string key { get; } = $"{category}::{entry.displayName}";
        /// <summary>
        /// Worked out once, when the place is made, as is the key; a later change to the entry's
        /// fields does not reach either.
        /// </summary>
        public bool world { get; } = PlaceRules.IsWorldEntry(entry);
    }

    /// <summary>From 0 on they stand in for the player's own.</summary>
    public static int ProbeLevel { get => GateRules.ProbeLevel; set => GateRules.ProbeLevel = value; }
    public static int ProbeFaction { get => GateRules.ProbeFaction; set => GateRules.ProbeFaction = value; }
    /// <summary>Answers in the inventory's place.</summary>
    public static Func<int, int>? ProbeItemCount { get => Fares.ProbeItemCount; set => Fares.ProbeItemCount = value; }

    public static int PlayerLevel() => GateRules.PlayerLevel();
    public static int PlayerFaction() => GateRules.PlayerFaction();
    public static bool IsGameMaster => PlaceRules.IsGameMaster;
    /// <summary>
    /// Asked anew at each reading, like its neighbours, so callers that need one answer throughout
    /// a step should keep it in a local.
    /// </summary>
    public static bool Battlefield => PlaceRules.Battlefield;
    public static bool RuzizeGmTesting => PlaceRules.RuzizeGmTesting;

    // Names
    public static string CurrentSceneName => PlaceNames.CurrentSceneName;
    public static string CurrentMapName() => PlaceNames.CurrentMapName();
    public static int CurrentInstanceId() => PlaceNames.CurrentInstanceId();
    public static bool SameInstance(PortalEntry? entry) => PlaceNames.SameInstance(entry);
    public static string PrettyScene(string? scene) => PlaceNames.PrettyScene(scene);
    public static string? ArtSlug(string? name) => PlaceNames.ArtSlug(name);
    public static string FactionName(int id) => GateRules.FactionName(id);

    // Places and their gates
    public static string[] WorldRegions() => PlaceRules.WorldRegions();
    public static bool IsWorldEntry(PortalEntry entry) => PlaceRules.IsWorldEntry(entry);
    public static bool Shown(Place place) => PlaceRules.Shown(place);
    /// <summary>
    /// When this is false, why holds the reason as a sentence for the player; TravelQuestions shows
    /// it unchanged as its message.
    /// </summary>
    public static bool EntryOpen(PortalEntry? e, out string why) => GateRules.EntryOpen(e, out why);
    public static bool DestAvailable(PortalEntry entry, out string why) => GateRules.DestAvailable(entry, out why);
    public static string LevelBand(PortalEntry e) => GateRules.LevelBand(e);
    public static string LockWord(PortalEntry? e) => GateRules.LockWord(e);
    public static string ClockText(PortalEntry e) => GateSchedules.ClockText(e);
    public static string ScheduleText(PortalEntry e) => GateSchedules.ScheduleText(e);
    public static string ShortSchedule(PortalEntry e) => GateSchedules.ShortSchedule(e);
    public static string OpensText(PortalEntry e) => GateSchedules.OpensText(e);

    // Fares
    public static Dictionary<string, string> Preferred => Fares.Preferred;
    public static int FeeFor(PortalEntry? e) => Fares.FeeFor(e);
    /// <summary>
    /// TravelQuestions picks its option and fee through the same two methods, so a price shown
    /// elsewhere by way of these agrees with the question.
    /// </summary>
    public static PortalTravelOption? ChooseOption(PortalEntry entry) => Fares.ChooseOption(entry);
    public static string OptionLabel(PortalTravelOption option) => FareTexts.OptionLabel(option);
    public static string BaseItemName(string name) => FareTexts.BaseItemName(name);
    public static string JoinShared(IReadOnlyList<string> names) => FareTexts.JoinShared(names);
    public static string PiecesNoun(PortalEntry entry) => FareTexts.PiecesNoun(entry);
    public static string CostText(PortalEntry entry) => FareTexts.CostText(entry);

    // Journeys
    public static string? LastRequirement => Departure.LastRequirement;
    public static int PickObjectId(PortalEntry entry, PortalTravelOption? option) => Departure.PickObjectId(entry, option);
    /// <summary>
    /// Leads to QuestionFor and not to the method of the same name in TravelQuestions, so that the
    /// way home from a battlefield gets the recall's question.
    /// </summary>
    public static QelOverlay.ConfirmSpec TravelQuestion(Place place) => TravelQuestions.QuestionFor(place);
    /// <summary>
    /// False means that no journey began; SetOut then keeps the atlas open and does not remember
    /// the place.
    /// </summary>
    public static bool Travel(PortalEntry? entry) => Departure.Travel(entry);

    // Short forms
    public static string Initials(string? name) => AtlasKit.Initials(name);
    public static string Short(long v) => AtlasKit.Short(v);
    public static string ShortPool(string? name, string? dungeonName) => AtlasKit.ShortPool(name, dungeonName);
    public static string Age(long s) => LobbyBoard.Age(s);
    public static string ChanceText(QelDungeonClient.RewardTable table, QelDungeonClient.RewardRow row) =>
        RewardCards.ChanceText(table, row);
}
