using Selvane;

namespace Qel;

/// <summary>A letter's contents, and the words for them.</summary>
static class LetterFacts
{
    public const string Dot = "   ·   ";
    /// <summary>The number of a subject's letters that fit into a question.</summary>
    public const int LongestAsked = 44;
    const string Verida = "Verida";
    const int VeridaId = CurrencyIds.Verida, LongestSubject = 100;
    const double MsAnHour = 3_600_000, HoursADay = 24, HoursAWeek = 168;

    /// <summary>A letter's money, counted in the smallest coin of its chain.</summary>
    public readonly record struct Money(long Amount, int CurrencyId, string Name);

    public static IReadOnlyList<MailEntry> Box => Mailing.Instance?.MailList ?? QelMailWindow.ProbeBox ?? [];
    public static MailEntry? Draft => Mailing.Instance is { } mailing ? mailing.MailBeingComposed : QelMailWindow.ProbeDraft;

    public static MailEntry? LetterOf(int mailId) => Box.FirstOrDefault(letter => letter.mailId == mailId);

    public static bool Sys(MailEntry letter) => (letter.senderOid?.ToLong() ?? 0) == 0;
    public static string SenderName(MailEntry letter) =>
        letter.senderName.Length > 0 ? Told(letter, letter.senderName).Clipped() : QelLocalize.T(Sys(letter) ? "The Realm" : "(unknown)");
    public static string SubjectOf(MailEntry letter) =>
        letter.subject.Length > 0 ? Told(letter, letter.subject).Clipped(LongestSubject) : QelLocalize.T("(no subject)");

    /// <summary>The realm writes in the player's language, a player's words stand as they are.</summary>
    public static string Told(MailEntry letter, string text) => Sys(letter) ? QelLocalize.T(text) : text;

    public static int ItemsLeft(MailEntry letter) => letter.items.Count(static place => place.IsFilled);
    public static bool CoinLeft(MailEntry letter) => letter.unknownMoney > 0 || letter.currencies.Values.Any(static amount => amount > 0);
    public static long CoinBase(MailEntry letter) => MoneyOf(letter).Amount;

    /// <summary>Whether deleting it would lose something.</summary>
    public static bool Holds(MailEntry letter) => ItemsLeft(letter) > 0 || !letter.cashOnDelivery && CoinLeft(letter);

    /// <summary>Whether there is something to take.</summary>
    public static bool Carries(MailEntry letter) => ItemsLeft(letter) > 0 || !letter.cashOnDelivery && CoinBase(letter) > 0;

    /// <summary>Whether a price stands between the player and what is inside.</summary>
    public static bool IsUnpaid(MailEntry letter) => letter.cashOnDelivery && ItemsLeft(letter) > 0;

    public static bool IsClearable(MailEntry letter) => letter.read && !Holds(letter);

    public static Money MoneyOf(MailEntry letter)
    {
        if (letter.GetMainCurrency() is not { } currency)
            return letter.unknownMoney > 0 ? new(letter.unknownMoney, -1, "Unknown coin") : new(0, VeridaId, Verida);
        var amount = Math.Max(0, letter.currencies[currency]);
        if (Inventory.Instance is not { } inventory) return new(amount, currency.id, Verida);
        inventory.ConvertCurrencyToBaseCurrency(currency.id, amount, out var baseId, out var baseAmount);
        Purse(out var purseId);
        return new(baseAmount, baseId, baseId == purseId ? Verida : (inventory.GetCurrency(baseId) ?? currency).name);
    }

    /// <summary>The player's money in the main currencies, in their smallest coin.</summary>
    public static long Purse(out int baseId)
    {
        if (Inventory.Instance is { } inventory) return inventory.GetPlayerBaseCurrencyAmount(inventory.mainCurrencyGroup, out baseId);
        baseId = -1;
        return 0;
    }

    /// <summary>The player's money in the coin of a letter.</summary>
    public static long HeldOf(Money money) =>
        money.Name == Verida ? Purse(out _) : Inventory.Instance?.GetCurrency(money.CurrencyId)?.current ?? 0;

    /// <summary>Empty for a letter that stays for more than a week.</summary>
    public static string ExpiryText(MailEntry letter, out bool urgent)
    {
        var hours = letter.expiresAtMs > 0 ? ((double)letter.expiresAtMs - QelServerClock.NowOrDeviceMs) / MsAnHour : double.MaxValue;
        urgent = hours < HoursADay;
        return hours switch
        {
            > HoursAWeek => "",
            <= 0 => "EXPIRING",
            < 1 => "EXPIRES WITHIN THE HOUR",
            < HoursADay => $"EXPIRES IN {Math.Ceiling(hours)} H",
            _ => "EXPIRES IN " + Counted((int)Math.Ceiling(hours / HoursADay), " DAY", " DAYS"),
        };
    }

    public static void PaintExpiry(Label pip, MailEntry letter)
    {
        pip.Text = ExpiryText(letter, out var urgent);
        pip.Classes.Set("k-pip--warn", urgent);
    }

    /// <summary>The name of an enclosed item, also of one whose definition has not arrived.</summary>
    public static string NameOf(MailItem place) => place.item?.ShownName ?? "Unknown item";

    public static Picture? Ico(SelvaneInventoryItem? item) => item?.Icon;

    /// <summary>The letter counts as read, for the server as well.</summary>
    public static void MarkRead(MailEntry letter)
    {
        if (!letter.read) Mailing.Instance!.SetMailRead(letter);
        letter.read = true;
    }

    public static void Delete(MailEntry letter)
    {
        if (Mailing.Instance is { } mailing) mailing.DeleteMail(letter);
        else QelMailWindow.ProbeBox?.Remove(letter);
    }

    public static string From(MailEntry letter) => "FROM " + RichText.Escape(SenderName(letter).ToUpperInvariant());

    /// <summary>"1 letter", "3 letters".</summary>
    public static string Counted(int count, string one, string several) => count + (count == 1 ? one : several);
}
