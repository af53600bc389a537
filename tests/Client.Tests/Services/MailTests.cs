/*
 * Tests mail by letting the player write to himself, so one client sees both the sending and the
 * arrival. The Mailing singleton holds the draft, the list and the selected letter, and the
 * realm's answers update them. A second test checks the distance to the mail box.
 */
using Selvane;

namespace Tests.Services;

public class MailTests
{
    static Mailing Mail => Mailing.Instance!;

    [Fact]
    public void A_letter_is_written_announced_and_emptied() => Visit.ToTheWorld(async visit =>
    {
        await visit.Receive("Lampwort", 3);
        await visit.Try("give Verida 100");
        await visit.Receive("Small Amrita");
        var (herb, potion) = (visit.Carried("Lampwort"), visit.Carried("Small Amrita"));
        visit.Listen(EVENTS.NEW_MAIL, EVENTS.NO_NEW_MAIL, EVENTS.MAIL_SENT);

        Mail.StartComposingMail(visit.Player.Name);
        // The herb replaces the potion, which is released, and setting it again raises its use to
        // 2.
        foreach (var item in new[] { potion, herb, herb }) Mail.SetMailItem(4, item);
        Assert.Equal((0, 2), (potion.usedCount, herb.usedCount));
        Mail.SetMailCurrencyAmountConvert(1, 40);
        Mail.SendMail();
        await visit.Answered();
        var letter = Mail.SelectedMail = Assert.Single(Mail.MailList);
        // The filled slot 4 arrives as the first item, with the whole stack of 3.
        Assert.Equal(("Lampwort", 3, 40), (letter.items[0].item!.name, letter.items[0].count, letter.currencies[letter.GetMainCurrency()!]));
        Assert.Equal((1, 1), (visit.Told(EVENTS.MAIL_SENT).Length, visit.Told(EVENTS.NEW_MAIL).Length));

        Mail.TakeMailItem(0);
        Mail.SetMailRead(letter);
        await visit.Answered();
        Assert.Equal((null, 3), (Mail.SelectedMail.items[0].item, visit.Carried("Lampwort").count));
        Assert.Single(visit.Told(EVENTS.NO_NEW_MAIL));
    });

    [Theory]
    [InlineData(4.9f, 0)]
    [InlineData(5.2f, 1)]
    public void The_window_closes_once_away_from_the_box(float away, int closings) => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        visit.Listen(EVENTS.CLOSE_MAIL_WINDOW);
        var here = visit.Player.Position;
        // The given point is taken as the box: 4.9 away keeps the window open, and 5.2 closes it
        // once, not again in each frame.
        Mail.RequestMailList(here.X + away, here.Y, here.Z);
        await visit.Game.Frames(5);
        Assert.Equal(closings, visit.Told(EVENTS.CLOSE_MAIL_WINDOW).Length);
    });
}
