using static Qel.KitElements;

namespace Qel;

/// <summary>The end of a task card: a mark or a button.</summary>
/// <param name="IsDone">There is nothing left to do, and the card steps back.</param>
sealed record CardEnd(Element? Mark = null, bool IsDone = false)
{
    public static CardEnd Claimed => new(Words("CLAIMED", "k-pip k-pip--on"), IsDone: true);
    public static CardEnd Done => new(Words("DONE", "k-pip k-pip--on"), IsDone: true);

    /// <summary>Leads to where it is done. Without an action there is nothing.</summary>
    public static CardEnd Go(Action? act) => new(act is null ? null : TaskCards.GoButton(act));
    public static CardEnd Soon(QelEventFeed.Ev one) => new(Words(AlmanacTexts.SoonWord(one), "k-pip k-pip--warn"));
    /// <summary>Without an action the button is switched off.</summary>
    public static CardEnd Claim(Action? act) => new(Verb("CLAIM", "k-b k-b--go tkc__claim", act));
}

/// <summary>The cards of which most pages are made: what is to do, and what it pays.</summary>
static class TaskCards
{
    /// <param name="need">0 for a task without a count.</param>
    /// <param name="from">Whose task it is.</param>
    public static Element TaskCard(
        string title, IEnumerable<Element> wells, CardEnd? end = null, long have = 0, long need = 0, string from = "")
    {
        Element[] pays = [.. wells];
        var head = Group("tkc__head", Words(title, "tkc__t"), from.Length > 0 ? Words("FROM " + Capitals(from), "tkc__from") : null);
        var card = Group("k-card tkc", head).With("tkc--done", end is { IsDone: true });
        if (pays.Length == 0 && need <= 0 && end?.Mark is null) return card.With("tkc--text");
        card.Add(Group("tkc__row",
            Group("tkc__wells", pays), Spacer(),
            need > 0 ? Words($"{QelNum.N(Math.Min(have, need))}/{QelNum.N(need)}", "tkc__count num") : null,
            end?.Mark));
        return card;
    }

    public static Button GoButton(Action act)
    {
        var go = Verb("", "k-b tkc__go", act);
        go.Add(Group("tkc__go-i"));
        return go;
    }
}
