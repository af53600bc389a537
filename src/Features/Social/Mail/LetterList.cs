/*
 * Lists the letters of one folder, narrowed by the search words, and remembers which one is being
 * read. Paint does the work in order: it filters the box, settles the selection, fills the rows
 * and then writes the counts of head and foot. Clicks and typing change state and ask the desk for
 * a repaint. The selection is held as a mail id, because each new list brings new records.
 */
using Selvane;
using static Qel.LetterFacts;

namespace Qel;

/// <summary>The letters of a folder, the newest first.</summary>
sealed class LetterList
{
    /// <summary>
    /// The count of enclosed things up to which a row shows no "+n".
    /// </summary>
    const int PreviewMax = 3;

    readonly Element pane;
    readonly NamedParts parts;
    readonly MailDesk desk;
    readonly TextField searchField;
    readonly FieldHints hints;
    readonly KeyedList<int, MailEntry> rows;
    /// <summary>
    /// The id of the selected letter, or -1 for none.
    /// </summary>
    int selId = -1;

    public LetterList(Wiring wiring, Element pane, MailDesk desk, LetterClaims claims)
    {
        this.pane = pane;
        parts = new(pane);
        this.desk = desk;
        searchField = parts.Get<TextField>("ml_search");
        // Nothing is filtered here; Paint reads the field itself.
        searchField.OnChange(_ => desk.PaintSoon());
        hints = new(parts, ("ml_search", "ml_search_hint"));
        QelDragScroll.Enable(parts.Get<ScrollView>("ml_rows"));
        rows = new(parts.Get<ScrollView>("ml_rows").Content, "mail/row", static letter => letter.mailId, BindRow)
        {
            SelectedClass = null,
            Clicked = (letter, _) => Read(letter),
        };
        wiring.Tap(parts["ml_claimall"], claims.ClaimAll);
        wiring.Tap(parts["ml_delread"], DeleteRead);
        // It moves up to where the other was.
        parts["ml_delread"].Meaning = this;
    }

    /// <summary>The letter that is read.</summary>
    public MailEntry? Cur => selId < 0 ? null : LetterOf(selId);

    /// <summary>The next paint chooses the first letter.</summary>
    public void Deselect() => selId = -1;

    public void ScrollToTop() => parts.Get<ScrollView>("ml_rows").Offset = default;

    /// <summary>The letter that the window selects by itself stays unread until it is clicked, or all in it is taken.</summary>
    void Read(MailEntry letter)
    {
        // A second click on a letter already read does nothing. A selected one that is still
        // unread passes, which is how the letter chosen by Paint gets marked.
        if (letter.mailId == selId && letter.read) return;
        QelUIAudio.Tick();
        selId = letter.mailId;
        MarkRead(letter);
        desk.PaintSoon();
    }

    void DeleteRead()
    {
        // Copied into a list first, because deleting may change the very list that Box reads, and
        // that would break the enumeration.
        var spent = Box.Where(IsClearable).ToList();
        spent.ForEach(Delete);
        desk.PaintSoon();
        desk.Say(spent.Count > 0
            ? "Cleared " + Counted(spent.Count, " read letter.", " read letters.")
            : "Nothing to clear: every read letter still holds something.");
    }

    public void Paint(int folder)
    {
        var search = searchField.Value;
        var letters = Filtered(folder, search.Trim());
        // The selection stays while its letter is among those shown. Otherwise it moves to the
        // first, the newest, or to -1 when none are left; this does not mark the letter as read.
        if (!letters.Exists(letter => letter.mailId == selId)) selId = letters.FirstOrDefault()?.mailId ?? -1;
        parts.Set("ml_lh", MailFolders.FolderHeads[folder]);
        parts.Set("ml_lhn", $"{letters.Count}");
        parts.Set("ml_meta", Counted(Box.Count, " LETTER", " LETTERS"));
        pane.Classes.Set("mlp--empty", letters.Count == 0);
        parts.Set("ml_empty_t", Box.Count == 0 ? "Your mailbox is empty." : "No letters here." + (search.Length > 0 ? " Try another word." : ""));
        // BindRow compares with selId, so the selection has to be settled before the rows are
        // filled.
        rows.Show(letters);
        hints.Paint();
        PaintHead();
        PaintFoot();
    }

    void PaintHead()
    {
        var unread = MailFolders.CountIn(MailFolders.Unread);
        var gifts = MailFolders.CountIn(MailFolders.Gifts);
        desk.WriteHead((unread > 0 ? $"{unread} UNREAD" : "NOTHING UNREAD") + (gifts > 0 ? $"{Dot}{gifts} WITH GIFTS" : ""));
    }

    List<MailEntry> Filtered(int folder, string search)
    {
        // An empty search matches each letter, since every text contains the empty one. The
        // highest mail id counts as the newest.
        return [.. Box.Where(letter => MailFolders.IsIn(folder, letter) && (Has(letter, letter.senderName) || Has(letter, letter.subject)))
            .OrderByDescending(static letter => letter.mailId)];

        // As it was written, or as the player reads it.
        bool Has(MailEntry letter, string text) => Holds(text) || Holds(Told(letter, text));
        // Within this method it hides LetterFacts.Holds, which asks something quite different:
        // whether a letter still has contents.
        bool Holds(string words) => words.Contains(search, StringComparison.OrdinalIgnoreCase);
    }

    void BindRow(Element row, MailEntry letter)
    {
        // The read flag, the selection and the time left can change while the record stays the
        // same, so they are painted at each bind, ahead of the early return.
        row.Classes.Set("mr--unread", !letter.read);
        row.Classes.Set("mr--sys", Sys(letter));
        row.Classes.Set("mr--on", letter.mailId == selId);
        PaintExpiry(row.Need<Label>("expiry"), letter);
        // The rest changes only with a new list, and each list makes new records.
        if (row.UserData == letter) return;
        // Remembers which record the row was painted from; a row given another letter, or a newer
        // record of the same one, is painted in full.
        row.UserData = letter;
        row.Need<Label>("who").Plain = SenderName(letter);
        row.Need<Label>("subject").Plain = SubjectOf(letter);
        row.Need("system").Displayed = Sys(letter);
        row.Need("cod").Displayed = IsUnpaid(letter);
        PaintCarry(row, letter);
    }

    static void PaintCarry(Element row, MailEntry letter)
    {
        var enclosed = letter.items.FindAll(static place => place.IsFilled);
        var money = MoneyOf(letter);
        var coin = row.Need("coin");
        foreach (var (index, icon) in row.FindAllByClass("mr__it").Index())
        {
            // Walks the icons of the row, not the items. Those left over are hidden and cleared,
            // so a reused row does not keep pictures of its former letter.
            icon.Displayed = index < enclosed.Count;
            if (icon.Displayed) LateIcon.Show(icon, () => Ico(enclosed[index].item));
            else LateIcon.Clear(icon);
        }
        // Five enclosed things give "+2"; three or fewer leave it empty.
        row.Need<Label>("more").Text = enclosed.Count > PreviewMax ? $"+{enclosed.Count - PreviewMax}" : "";
        coin.Displayed = money.Amount > 0;
        // For cash on delivery the same amount is a price and not a gift, and the class sets the
        // two apart.
        coin.Classes.Set("mr__coin--cod", letter.cashOnDelivery);
        QelCurrencyArt.Apply(coin.Need("face"), money.CurrencyId);
        coin.Need<Label>("amount").Text = QelNum.N(money.Amount);
    }

    void PaintFoot()
    {
        // Sign turns a sum of money into one thing to claim: two items and 500 coins count as 3.
        // Letters with cash on delivery are left out, as they are in ClaimAll.
        var claimable = Box.Where(static letter => !letter.cashOnDelivery).Sum(static letter => ItemsLeft(letter) + Math.Sign(CoinBase(letter)));
        var clearable = Box.Count(IsClearable);
        parts.Set("ml_claimall_t", $"CLAIM ALL   ·   {claimable}");
        parts.Set("ml_delread_t", $"CLEAR READ   ·   {clearable}");
        parts.Show("ml_claimall", claimable > 0);
        parts.Show("ml_delread", clearable > 0);
        // Both counts are zero or more, so the foot disappears just when both of its buttons do.
        parts.Show("ml_foot", claimable + clearable > 0);
    }
}
