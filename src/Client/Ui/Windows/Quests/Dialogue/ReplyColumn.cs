using Selvane;
using static System.FormattableString;
using static Qel.QelDialogueWindow;
using static Qel.QelDialogueWindow.Face;
using static Qel.TalkKit;

namespace Qel;

/// <summary>The column of things that the player can say, and the number keys that say them.</summary>
sealed class ReplyColumn
{
    const int NumberKeys = 9;

    readonly ScrollView rows;
    readonly ITalk talk;
    List<Option> options = [];
    /// <summary>Tells whether the rows that stand are those of the options.</summary>
    string rowsKey = "";

    public ReplyColumn(ScrollView rows, ITalk talk)
    {
        this.rows = rows;
        this.talk = talk;
        QelDragScroll.Enable(rows);
    }

    /// <summary>The reply that was taken and waits for its answer; -1 for none.</summary>
    public int pick { private get; set; } = -1;

    public void Paint()
    {
        options = talk.Face == Chat ? Src.DialogueActions() : Src.Interactions();
        BuildRows();
        PaintPick();
    }

    void BuildRows()
    {
        var key = (talk.Face == Chat ? "c|" : "o|")
            + string.Concat(options.Select(one => Invariant($"{one.type}~{one.title}~{one.currency}~{one.amount}~{one.itemId}|")));
        if (key == rowsKey) return;
        rowsKey = key;
        rows.Content.Clear();
        rows.Offset = default;
        foreach (var (i, option) in options.Index()) rows.Add(ReplyRow(i, option));

        var goodbye = Row("dlg_rep_bye", "bye", "Goodbye", "", talk.End);
        goodbye.Classes.Add("rep--bye");
        rows.Add(goodbye);
    }

    Element ReplyRow(int i, Option option)
    {
        var (title, badge) = SplitTitle(option);
        var row = Row(Invariant($"dlg_rep_{i}"), KindFor(option.type), title, badge, () => TakeReply(i));
        row.Classes.Set("rep--new", IsNewQuest(option.type));
        row.Classes.Set("rep--pri", i == 0);
        // The next page comes up under the pointer: a double click is not to pay for what nobody has read.
        if (option is { currency: > 0, amount: > 0 } or { itemId: > 0 }) row.Meaning = option;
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
        foreach (var (i, row) in rows.Content.Children.Take(options.Count).Index())
        {
            row.Classes.Set("rep--on", i == pick);
            row.Classes.Set("rep--sent", pick >= 0 && i != pick);
        }
    }

    /// <summary>A key that is taken here no longer reaches the skill of its slot.</summary>
    public void TakeKey()
    {
        // On a quest's page they do nothing: who pressed the same key twice does not want to strike the villager.
        var isOnQuest = talk.Face >= Offer;
        var numbers = isOnQuest ? NumberKeys : Math.Min(options.Count, NumberKeys);
        for (var i = 0; i < numbers; i++)
        {
            if (!Router.Take(Key.Alpha1 + i) && !Router.Take(Key.Keypad1 + i)) continue;
            if (!isOnQuest) TakeReply(i);
            return;
        }
    }

    void TakeReply(int i)
    {
        if (options.ElementAtOrDefault(i) is not { } option) return;
        pick = i;
        PaintPick();
        QelUIAudio.Tick();
        Src.Take(fromDialogue: talk.Face == Chat, option.index);
        // Every other kind leads to a window of its own.
        if (!IsQuestType(option.type) && !IsTalk(option.type)) talk.End();
    }
}
