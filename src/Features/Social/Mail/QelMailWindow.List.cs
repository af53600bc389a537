/*
 * Lists the letters of the chosen folder and paints the rail with its counts. A folder is only a
 * test on a letter, made by IsIn, so one letter can be in several and nothing is moved between
 * them. Choosing a folder, searching or reading changes folder, the search text or selId and asks
 * for a repaint. PaintList then filters the box, repairs the selection, and gives the letters to
 * the keyed list, which fills rows through BindRow. The foot's counts cover the whole box, not
 * just the letters shown.
 */
using Selvane;

namespace Qel;

// The folders on the rail, and the letters of the chosen one.
public sealed partial class QelMailWindow
{
    /// <summary>
    /// These numbers index FolderHeads and also end the names of the rail's elements, so they must
    /// change together.
    /// </summary>
    const int AllLetters = 0, Unread = 1, Gifts = 2, FromTheRealm = 3;
    const int PreviewMax = 3, MostOnABadge = 99;
    const float AlmostFull = 0.9f;

    static readonly string[] FolderHeads = ["ALL LETTERS", "UNREAD", "LETTERS WITH GIFTS", "FROM THE REALM"];
    static readonly int[] RailFolders = [AllLetters, Gifts, FromTheRealm];

    /// <summary>How many letters the meter calls full; 0 hides it.</summary>
    public static int MailboxCap { get; set; } = 100;

    KeyedList<int, MailEntry> rows = null!;
    /// <summary>
    /// selId holds the mailId of the selected letter; -1 stands for none.
    /// </summary>
    int folder, selId = -1;

    /// <summary>
    /// An unread letter from the realm with a gift passes every one of these tests. AllLetters has
    /// no arm of its own and falls to the last.
    /// </summary>
    static bool IsIn(int folder, MailEntry letter) => folder switch
    {
        Unread => !letter.read,
        Gifts => Carries(letter),
        FromTheRealm => Sys(letter),
        _ => true,
    };

    static int CountIn(int folder) => Box.Count(letter => IsIn(folder, letter));

    void BuildFolders(Wiring wiring)
    {
        rows = new(parts.Get<ScrollView>("ml_rows").Content, "mail/row", static letter => letter.mailId, BindRow)
        {
            SelectedClass = null,
            Clicked = (letter, _) => Read(letter),
        };
        foreach (var shown in RailFolders) wiring.Click(parts[$"ml_fold_{shown}"], () => ChooseFolder(shown));
        Field("ml_search").OnChange(_ => PaintSoon());
        wiring.Tap(parts["ml_claimall"], ClaimAll);
        wiring.Tap(parts["ml_delread"], DeleteRead);
        QelRailFx.Attach(parts["mlz_rail"]);
    }

    void ChooseFolder(int chosen)
    {
        // While composing, a click on the current folder still counts, since it leads back to the
        // list.
        if (chosen == folder && !composing) return;
        QelUIAudio.Tick();
        folder = chosen;
        // With no selection left, PaintList takes the first letter of the new folder.
        selId = -1;
        composing = false;
        parts.Get<ScrollView>("ml_rows").Offset = default;
        PaintSoon();
    }

    /// <summary>The letter that the window selects by itself stays unread until it is clicked, or all in it is taken.</summary>
    void Read(MailEntry letter)
    {
        // A selected letter that is still unread goes on, so that clicking it marks it read.
        if (letter.mailId == selId && letter.read) return;
        QelUIAudio.Tick();
        selId = letter.mailId;
        MarkRead(letter);
        PaintSoon();
    }

    static void MarkRead(MailEntry letter)
    {
        if (!letter.read) Mailing.Instance?.SetMailRead(letter);
        // Set here at once, so the next paint counts the letter as read without waiting for a new
        // list.
        letter.read = true;
    }

    void PaintRail()
    {
        var total = Box.Count;
        var unread = CountIn(Unread);
        var gifts = CountIn(Gifts);
        var system = CountIn(FromTheRealm);
        foreach (var shown in RailFolders) parts.Mark($"ml_fold_{shown}", "rw-ri--on", shown == folder && !composing);
        // With 3 unread among 12 this gives "3 unread", the dot and "12 letters"; with none unread
        // only the total stays.
        parts.Write("ml_folds_0", (unread > 0 ? $"{unread} unread  ·  " : "") + Counted(total, " letter", " letters"));
        parts.Write("ml_folds_2", gifts > 0 ? $"{gifts} to take" : "Nothing to take");
        parts.Write("ml_folds_3", system > 0 ? Counted(system, " letter", " letters") : "None");
        parts.Show("ml_foldp_0", unread > 0);
        parts.Show("ml_foldp_2", gifts > 0);
        parts.Write("ml_unread", unread > MostOnABadge ? "99+" : unread > 0 ? $"{unread}" : "");
        parts.Write("ml_meta", composing ? "" : Counted(total, " LETTER", " LETTERS"));
        PaintMeter(total);
        // While composing, PaintEnvelope writes ml_kind, so the line must not be overwritten here.
        if (composing) return;
        parts.Write("ml_kind", Scriptorium + (unread > 0 ? $"{unread} UNREAD" : "NOTHING UNREAD") + (gifts > 0 ? $"{Dot}{gifts} WITH GIFTS" : ""));
    }

    void PaintMeter(int letters)
    {
        // With a cap of 100 the warning starts at 90 letters and turns to FULL at 100; 89 show the
        // bare numbers.
        var isNearlyFull = letters >= AlmostFull * MailboxCap;
        var warning = letters >= MailboxCap ? "FULL   ·   " : isNearlyFull ? "ALMOST FULL   ·   " : "";
        parts.Show("ml_meter", MailboxCap > 0);
        parts["ml_meter_fill"].FillTo(letters, MailboxCap);
        parts.Mark("ml_meter_fill", "k-bar-fill--warn", isNearlyFull);
        parts.Write("ml_meter_t", $"{warning}{letters} / {MailboxCap}");
        parts.Mark("ml_meter_t", "k-warn", isNearlyFull);
    }

    void PaintList()
    {
        var search = Field("ml_search").Value;
        var letters = Filtered(search.Trim());
        // When the selected letter has been deleted or filtered away, the first one shown takes
        // its place. An empty list gives -1. The letter is not marked read by this.
        if (!letters.Exists(letter => letter.mailId == selId)) selId = letters.FirstOrDefault()?.mailId ?? -1;
        parts.Write("ml_lh", FolderHeads[folder]);
        parts.Write("ml_lhn", $"{letters.Count}");
        parts.Mark("ml_listpane", "mlp--empty", letters.Count == 0);
        parts.Write("ml_empty_t", Box.Count == 0 ? "Your mailbox is empty." : "No letters here." + (search.Length > 0 ? " Try another word." : ""));
        rows.Show(letters);
        PaintFoot();
    }

    List<MailEntry> Filtered(string search)
    {
        // An empty search is contained in any text, so it filters nothing out.
        bool Has(string text) => text.Contains(search, StringComparison.OrdinalIgnoreCase);
        // Sender or subject may match, ignoring case. The highest mailId comes first, which also
        // decides what PaintList selects by itself.
        return [.. Box.Where(letter => IsIn(folder, letter) && (Has(letter.senderName) || Has(letter.subject)))
            .OrderByDescending(static letter => letter.mailId)];
    }

    void BindRow(Element row, MailEntry letter)
    {
        // Read state, selection and time left can change while the record stays the same, so they
        // are set before the early return.
        row.Classes.Set("mr--unread", !letter.read);
        row.Classes.Set("mr--sys", Sys(letter));
        row.Classes.Set("mr--on", letter.mailId == selId);
        PaintExpiry(row.Need<Label>("expiry"), letter);
        // The rest changes only with a new list, and each list makes new records.
        if (row.UserData == letter) return;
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
        // Each icon place takes the filled item with the same index. Places beyond the last item
        // are hidden and cleared, because a row may have shown another letter before.
        foreach (var (index, icon) in row.FindAllByClass("mr__it").Index())
        {
            icon.Displayed = index < enclosed.Count;
            if (icon.Displayed) LateIcon.Show(icon, () => Ico(enclosed[index].item));
            else LateIcon.Clear(icon);
        }
        // Five items give "+2" beside three icons, so PreviewMax has to agree with the number of
        // icon places in the row.
        row.Need<Label>("more").Text = enclosed.Count > PreviewMax ? $"+{enclosed.Count - PreviewMax}" : "";
        coin.Displayed = money.Amount > 0;
        coin.Classes.Set("mr__coin--cod", letter.cashOnDelivery);
        QelCurrencyArt.Apply(coin.Need("face"), money.CurrencyId);
        coin.Need<Label>("amount").Text = QelNum.N(money.Amount);
    }

    void PaintFoot()
    {
        // Counts things to take, not their worth: a letter with 2 items and 500 coins adds 3,
        // since Math.Sign turns any positive sum into 1. Letters sent for payment are left out
        // entirely.
        var claimable = Box.Where(static letter => !letter.cashOnDelivery).Sum(static letter => ItemsLeft(letter) + Math.Sign(CoinBase(letter)));
        var clearable = Box.Count(IsClearable);
        parts.Write("ml_claimall_t", $"CLAIM ALL   ·   {claimable}");
        parts.Write("ml_delread_t", $"CLEAR READ   ·   {clearable}");
        parts.Show("ml_claimall", claimable > 0);
        parts.Show("ml_delread", clearable > 0);
        parts.Show("ml_foot", claimable + clearable > 0);
    }
}
