using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>Writing, sending and emptying letters, as the older windows do it.</summary>
public sealed class Letters
{
    const float SecondsBetweenLetters = 1, SecondsToAnswer = 10;

    readonly Throttle gap = new(SecondsBetweenLetters);
    readonly InFlight<MailEntry> sending = new(SecondsToAnswer);

    static Mailing? Mail => Mailing.Instance;

    /// <summary>The letter that the player writes; one amount for each main currency.</summary>
    public static MailEntry? Draft => Mail?.MailBeingComposed;

    /// <summary>A lone sign or a text that is no amount counts as 0.</summary>
    public static void SetAmount(Currency currency, string text)
    {
        if (Draft is { } draft && draft.currencies.ContainsKey(currency))
            draft.currencies[currency] = long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var amount) ? amount : 0;
    }

    /// <summary>
    /// For fields that belong to each other: a sum for each chain of coins. It replaces also the coins that the new sum does not reach.
    /// </summary>
    public static void SetMoney(IReadOnlyDictionary<int, long> chains)
    {
        if (Draft is not { } draft) return;
        foreach (var currency in draft.currencies.Keys.ToArray()) draft.currencies[currency] = 0;
        foreach (var (currency, sum) in chains) Mail!.SetMailCurrencyAmountConvert(currency, sum);
    }

    public static string ReplyTo(string subject) => $"Re: {subject}";

    /// <summary>True when it is on its way. It is kept until the server has taken it.</summary>
    public bool Send(string recipient, string subject, string message)
    {
        if (Draft is not { } draft || sending.IsBusy && sending.About == draft || !gap.Try()) return false;
        // The answer about a letter that was put away meanwhile holds up no other.
        if (sending.About != draft) sending.Land();
        if (!sending.Begin(draft)) return false;
        draft.senderName = recipient.Trim();
        draft.subject = subject;
        draft.message = message;
        if (Mail!.SendMail()) return true;
        sending.Land();
        return false;
    }

    /// <summary>A letter that was refused can be mended and sent again. The answer may also be about an earlier one.</summary>
    public void TakeAnswer(ReplyReader reply)
    {
        if (Mail?.AnsweredMail is not { } letter) return;
        sending.LandIf(about => about == letter);
        if (reply.Text("result") is not { Length: > 0 } result) return;
        if (result != "Success")
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say(result));
            return;
        }
        SelvaneEventSystem.DispatchEvent(EVENTS.ANNOUNCEMENT, Translations.Say("Mail Sent"));
    }

    /// <summary>Whether the money is not enclosed, but the price of what is.</summary>
    public static bool IsUnpaid(MailEntry letter) => letter.cashOnDelivery && letter.currencies.Values.FirstOrDefault() > 0;

    /// <summary>Takes whatever is enclosed.</summary>
    public static void TakeAll(Component owner, MailEntry letter)
    {
        // Its button goes with what was enclosed, and the one that answers the letter comes up in its place.
        Router.CountOnce();
        PayFirst(owner, letter, () =>
        {
            if (letter.currencies.Values.FirstOrDefault() > 0) Mail!.TakeMailCurrency(letter);
            foreach (var (place, item) in letter.items.Index())
                if (item.IsFilled) Mail!.TakeMailItem(letter, place);
        });
    }

    public static void Take(Component owner, MailEntry letter, int place) => PayFirst(owner, letter, () => Mail!.TakeMailItem(letter, place));

    /// <summary>Only an empty letter can be deleted, so another one brings no question.</summary>
    public static void Delete(Component owner, MailEntry letter, Action done)
    {
        if (HoldsSomething(letter))
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("There is still something in that letter."));
            return;
        }
        new Question
        {
            Message = $"{Translations.Say("DeleteMailPopup")} {RichText.Escape(letter.subject.Length > 0 ? letter.subject : Translations.Say("No topic"))}?",
            Danger = true,
            Still = () => Mail?.GetMailEntryById(letter.mailId) is not null,
            Yes = () =>
            {
                Mail!.DeleteMail(letter);
                done();
            },
        }.Put(owner);
    }

    /// <summary>A price is no money that lies in it.</summary>
    static bool HoldsSomething(MailEntry letter) => letter.items.Exists(static item => item.IsFilled)
        || !letter.cashOnDelivery && letter.currencies.Values.Any(static amount => amount > 0);

    /// <summary>The first thing that is taken pays for all of it.</summary>
    static void PayFirst(Component owner, MailEntry letter, Action take)
    {
        if (!IsUnpaid(letter))
        {
            take();
            return;
        }
        var (currency, amount) = letter.currencies.First();
        new Question
        {
            Title = "CASH ON DELIVERY",
            Message = $"{Translations.Say("Pay for this letter:")} {amount:N0} {RichText.Escape(Translations.Say(currency.name))}?",
            Still = () => Mail?.GetMailEntryById(letter.mailId) is { } now && IsUnpaid(now),
            Yes = take,
        }.Put(owner);
    }
}
