/*
 * Builds the question that is put to the player before a journey. QuestionFor chooses between the
 * recall from a battlefield and the ordinary journey; TravelQuestion then gathers the fare, the
 * fee, the purse and a possible bar, and puts them into one message and the rows about money.
 * Nothing is paid or sent here: acting on the answer is left to whoever shows the question.
 */
using ConfirmSpec = Qel.QelOverlay.ConfirmSpec;
using Place = Qel.QelAtlasWindow.Place;
using static Qel.Fares;
using static Qel.FareTexts;
using static Qel.GateRules;
using static Qel.PlaceRules;

namespace Qel;

/// <summary>The question before a journey, which says what it will cost.</summary>
static class TravelQuestions
{
    public static readonly Colour subjectColour = new(0.93f, 0.81f, 0.47f, 1);

    static ConfirmSpec RecallQuestion(PortalEntry home) => new()
    {
        title = "RETURN TO ZURORUD", yes = "BEGIN RECALL", no = "STAY",
        subject = QelLocalize.T(home.displayName), subjectColour = subjectColour,
        meta = $"FROM THE BATTLEFIELD   ·   {QelGodWar.RecallSeconds} SECONDS",
        message = $"No item needed. Stand still for {QelGodWar.RecallSeconds} seconds: taking a step or a hit cancels the recall.",
    };

    public static ConfirmSpec QuestionFor(Place place) => IsRecall(place.entry) ? RecallQuestion(place.entry) : TravelQuestion(place);

    /// <summary>
    /// A barred journey gets a question too: the reason takes the place of the sentence about the
    /// fare, and danger is set.
    /// </summary>
    public static ConfirmSpec TravelQuestion(Place place)
    {
        var entry = place.entry;
        var option = ChooseOption(entry);
        var fee = FeeFor(entry);
        var purse = Purse();
        var barred = WhyBarred(place);
        var question = new ConfirmSpec
        {
            title = "CONFIRM TRAVEL", yes = "TRAVEL", no = "CANCEL",
            subject = QelLocalize.T(entry.displayName), subjectColour = subjectColour,
            meta = $"{HomeOf(place).ToUpperInvariant()}   ·   {LevelBand(entry)}",
            icon = option is null ? null : AtlasKit.OptionSprite(option),
            message = barred ?? (option is null ? FeeSentence(fee, purse) : entry.allRequired ? SetSentence(entry) : ItemSentence(entry, option)),
            danger = barred is not null,
        };
        if (fee == 0) return question;
        question.Money("FEE", VeridaCurrencyId, fee, "VERIDA", strong: true);
        // An unknown purse makes the difference null, and the row is left out. A purse of 300
        // against a fee of 500 gives -200, shown with a warning.
        return purse - fee is { } left ? question.Money("LEFT AFTER", VeridaCurrencyId, left, "VERIDA", warn: left < 0) : question;
    }

    /// <summary>
    /// Null means that nothing bars the way. The gate's own reason comes before the rules on what
    /// is shown.
    /// </summary>
    static string? WhyBarred(Place place) =>
        !EntryOpen(place.entry, out var why) ? why
        : Shown(place) ? null
        : RuzizeBlocks(place.category) ? RuzizeTesting
        : "This road is not open to you.";

    /// <summary>
    /// A null purse is never less than the fee, so an unknown one gets the last sentence, not the
    /// one about being short.
    /// </summary>
    static string FeeSentence(int fee, long? purse) =>
        fee == 0 ? "No fee for this passage." : purse < fee ? "Your purse is short of the fee." : "The fee is paid at the gate.";

    static string SetSentence(PortalEntry entry)
    {
        var pieces = entry.Fares.Count();
        var sentence = $"Travels on all {SetName(entry)}.";
        // Null means that the pieces cannot be counted, so nothing is said about them. With 3 of 5
        // held, both the count and the need for all follow.
        if (PiecesHeld(entry) is not { } held) return sentence;
        sentence += $" You carry {held} of {pieces}.";
        return held < pieces ? $"{sentence} You need all {CountWord(pieces)} to make this journey." : sentence;
    }

    static string ItemSentence(PortalEntry entry, PortalTravelOption option)
    {
        var noun = BaseLabel(option);
        var sentence = $"Travels on {InWords.One(noun)}" + (option.consumed ? ", used up on the way." : ", which you keep.");
        if (HeldOfBase(entry, option) is not { } held) return sentence;
        sentence += $" You carry {held}.";
        // Needed is at least 1 even if the file says 0, so carrying none always adds this
        // sentence.
        return held < option.Needed ? $"{sentence} You need more to make this journey." : sentence;
    }
}
