using Selvane;
using static System.FormattableString;

namespace Qel;

// The column of things that the player can say.
public sealed partial class QelDialogueWindow
{
    const int NumberKeys = 9;

    List<Option> options = [];
    /// <summary>Tells whether the rows that stand are those of the options.</summary>
    string rowsKey = "";
    /// <summary>The reply that was taken and waits for its answer; -1 for none.</summary>
    int pick = -1;

    ScrollView Rows => Need<ScrollView>("dlg_rows");

    public static string KindFor(string type) => type switch
    {
        "Quest" or "offered_quest" => "quest",
        "QuestProgress" or "progress_quest" or "QuestPregerss" => "progress",
        "Merchant" or "merchant" => "shop",
        "Bank" => "bank",
        "Repair" => "repair",
        "Auction" => "auction",
        "Mail" => "mail",
        "GearModification" => "upgrade",
        "GuildWarehouse" => "vault",
        "Ability" => "learn",
        _ => "talk",
    };

    public static bool IsQuestType(string type) => KindFor(type) is "quest" or "progress";
    public static bool IsNewQuest(string type) => KindFor(type) == "quest";
    public static bool IsTalk(string type) => type is "Dialogue" or "dialogue";

    /// <summary>Takes the server's tags out of a title, and words them as a badge.</summary>
    public static (string Title, string Badge) SplitTitle(Option option)
    {
        var (title, isComplete) = Strip(option.title, "(Complete)");
        if (!isComplete) (title, isComplete) = Strip(title, NpcInteractionEntry.CompleteTag);
        (title, var isRepeatable) = Strip(title, "(Repeatable)");

        List<string> words = [];
        if (IsNewQuest(option.type)) words.Add("New quest");
        else if (IsQuestType(option.type)) words.Add(isComplete ? "Turn-in" : "In progress");
        if (isComplete) words.Add(QuestTerms.Complete);
        if (isRepeatable) words.Add("Repeatable");
        return (title, string.Join(" · ", words));
    }

    public static (string Text, bool Found) Strip(string text, string tag) =>
        text.IndexOf(tag, StringComparison.Ordinal) is >= 0 and var at ? (text.Remove(at, tag.Length).Trim(), true) : (text, false);

    void BuildRows()
    {
        var key = (face == Face.Chat ? "c|" : "o|")
            + string.Concat(options.Select(one => Invariant($"{one.type}~{one.title}~{one.currency}~{one.amount}~{one.itemId}|")));
        if (key == rowsKey) return;
        rowsKey = key;
        Rows.Content.Clear();
        Rows.Offset = default;
        foreach (var (i, option) in options.Index()) Rows.Add(ReplyRow(i, option));

        var goodbye = Row("dlg_rep_bye", "bye", "Goodbye", "", Close);
        goodbye.Classes.Add("rep--bye");
        Rows.Add(goodbye);
    }

    Element ReplyRow(int i, Option option)
    {
        var (title, badge) = SplitTitle(option);
        var row = Row(Invariant($"dlg_rep_{i}"), KindFor(option.type), title, badge, () => TakeReply(i));
        row.Classes.Set("rep--new", IsNewQuest(option.type));
        row.Classes.Set("rep--pri", i == 0);
        if (option is { currency: > 0, amount: > 0 }) AddCost(Src.Cost(option.currency, option.amount));
        if (option.itemId > 0) AddCost(Src.Item(option.itemId) is { name.Length: > 0 } item ? item.ShownName : Invariant($"Item {option.itemId}"));
        row.Hold(Pieces.Word(Invariant($"{i + 1}"), "dlg__cap")).Classes.Set("dlg__cap--keyless", i >= NumberKeys || FingerPlay.IsOn);
        return row;

        void AddCost(string text) => row.Hold(Pieces.Mark("rep__cost")).Add(Quote(text, "rep__cost-t"));
    }

    static Element Row(string name, string kind, string title, string badge, Action take)
    {
        var row = Tappable("rep", _ => take());
        row.Name = name;
        row.Add(Pieces.Mark("rep__sheen"));
        row.Add(Pieces.Word("", $"rep__g rep__g--{kind}"));
        var identity = row.Hold(Pieces.Mark("rep__id"));
        identity.Add(Quote(title, "rep__t"));
        if (badge.Length > 0) identity.Add(Pieces.Word(badge, "rep__badge"));
        return row;
    }

    void PaintPick()
    {
        foreach (var (i, row) in Rows.Content.Children.Take(options.Count).Index())
        {
            row.Classes.Set("rep--on", i == pick);
            row.Classes.Set("rep--sent", pick >= 0 && i != pick);
        }
    }

    /// <summary>A key that is taken here no longer reaches the skill of its slot.</summary>
    void TakeKey()
    {
        if (!TakesKeys || QelSafeClient.UIHasFocus()) return;
        // On a quest's page they do nothing: who pressed the same key twice does not want to strike the villager.
        var numbers = IsOnQuest ? NumberKeys : Math.Min(options.Count, NumberKeys);
        for (var i = 0; i < numbers; i++)
        {
            if (!Router.Take(Key.Alpha1 + i) && !Router.Take(Key.Keypad1 + i)) continue;
            if (!IsOnQuest) TakeReply(i);
            return;
        }
    }

    void TakeReply(int i)
    {
        if (options.ElementAtOrDefault(i) is not { } option) return;
        pick = i;
        PaintPick();
        QelUIAudio.Tick();
        Src.Take(fromDialogue: face == Face.Chat, option.index);
        // Every other kind leads to a window of its own.
        if (!IsQuestType(option.type) && !IsTalk(option.type)) Close();
    }

    /// <summary>There while the card is open. As a component it has its turn before the skill keys have theirs.</summary>
    sealed class ReplyKeys : Component
    {
        protected override void OnFrame()
        {
            if (Input.AnyWasPressed) Instance?.TakeKey();
        }
    }
}
