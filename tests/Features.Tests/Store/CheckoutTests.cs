/*
 * Drives the checkout sheet through sales paid on the web shop and sales paid with Dovoz, from the
 * password to the delivery. AtTheTill enters the world and hands the test a Till, which starts
 * sales and presses the sheet's controls; tests that come by way of the store window use the Visit
 * directly. Orders asks for the order states, so that they can be compared with what the screen
 * says. Site.Troubles makes the site fail, stall or garble its answers, and the token kept by
 * QelShopCheckout decides whether a sale begins with the password or with PAY WITH.
 */
using System.Net;
using Qel;
using Selvane;

namespace Tests.Store;

public class CheckoutTests
{
    const int VipPass = 505388, Dru = 12001;

    static Realm.WebSite Site => GameServers.OwnRealm!.Site;

    static void AtTheTill(Func<Visit, Till, Task> body) => Visit.ToTheWorld(visit => body(visit, new(visit)));

    /// <summary>
    /// LastOrders is read after the refresh has called back, since before that it may hold an older
    /// list or none. The states are joined with spaces in the order of the list, so no orders give
    /// an empty string, on which one test loops.
    /// </summary>
    static async Task<string> Orders(Visit visit, Till till)
    {
        var isTold = false;
        till.Sheet.RefreshOrders(() => isTold = true);
        await visit.Game.Until(() => isTold);
        return string.Join(' ', QelShopCheckout.LastOrders!.Select(order => order.state));
    }

    [Fact]
    public void Orders_by_each_method_reach_the_mail_once_and_a_bad_reference_does_not() => AtTheTill(async (visit, till) =>
    {
        await till.SellFromTheWeb(VipPass, 299);
        await till.SignIn("wrong");
        await till.Says("qelsc_note", "Wrong password.");
        await till.SignIn();
        await till.Shows("PAY WITH");
        await till.Click("qelsc_more");
        await till.Click("qelsc_primary");
        await till.Shows("FINISH IN YOUR BROWSER");
        Assert.StartsWith(Site.Address, Browser.LastOpened);
        Assert.DoesNotContain("<input", (await Web.Get(Browser.LastOpened!)).Text);
        Assert.Equal("unpaid", await Orders(visit, till));
        // The same payment is confirmed twice and must be delivered once. The press on qelsc_more
        // made it an order for two passes, which the sum at the end counts on.
        for (var press = 0; press < 2; press++) await Till.ConfirmInTheBrowser();

        // No sign-in is needed here, because the token from the first sale still holds. The first
        // reference is accepted by the check and the second is rejected, though the sheet says
        // SENT FOR CHECK to both.
        foreach (var reference in (string[])["12345", "0000"])
        {
            await till.SellFromTheWeb(VipPass, 299);
            await till.OrderBySlip();
            await till.SendProof(reference);
            await till.Shows("SENT FOR CHECK");
        }
        // SENT FOR CHECK tells that the proof has gone out, not how the check ended, so the states
        // are read some seconds later.
        await visit.Game.Seconds(7);
        // The newest order stands first: 0000 was sent last and is the rejected one.
        Assert.Equal("rejected sent sent", await Orders(visit, till));
        // Two passes from the browser order, one from 12345 and none from 0000 make 3. A second
        // delivery on the second confirmation would make 5.
        Assert.Equal(3, visit.Guest.Belongings.In(Realm.Area.Mail).Where(item => item.Template == VipPass).Sum(item => item.Count));
    });

    /// <summary>
    /// The two bodies run before and after a restart of the game. The second never signs in, so
    /// reaching PAY WITH there shows that the token outlasted the restart, and the search through
    /// the json files shows that it was not kept in one of them as plain text.
    /// </summary>
    [Fact]
    public void The_password_is_asked_once_and_no_file_holds_the_token() => Visit.AcrossARestart(async visit =>
    {
        var till = new Till(visit);
        await till.SellFromTheWeb(VipPass, 299);
        await till.SignIn();
        await till.Shows("PAY WITH");
    }, async visit =>
    {
        var till = new Till(visit);
        await till.SellFromTheWeb(VipPass, 299);
        await till.Shows("PAY WITH");
        var files = Directory.GetFiles(Files.DataFolder, "*.json", SearchOption.AllDirectories);
        Assert.DoesNotContain(files, file => File.ReadAllText(file).Contains(QelShopCheckout.Token(), StringComparison.Ordinal));

        // A token that the site does not accept has to be forgotten as well as refused; if it were
        // kept, the next sale would run into the same refusal.
        QelShopCheckout.SetToken("forged");
        await till.SellFromTheWeb(VipPass, 299);
        await till.Shows("CONFIRM IT'S YOU");
        Assert.Empty(QelShopCheckout.Token());
    });

    [Fact]
    public void An_answer_to_an_earlier_opening_changes_no_screen_and_opens_no_page() => AtTheTill(async (visit, till) =>
    {
        await till.SellFromTheWeb(VipPass, 299);
        await till.SignIn();
        await till.Shows("PAY WITH");
        await visit.Game.Seconds(0.6);
        // Between two frames, so that no answer can come in between.
        till["qelsc_primary"].Send(new Click());
        // The press on qelsc_primary has already sent the order for one, so the count must stay at
        // x1 although no answer has come yet.
        till["qelsc_more"].Send(new Click());
        Assert.Equal("x1", till.Text("qelsc_qty"));
        till.Sheet.Close();
        await till.SellForDovoz(Dru, 8);
        while (await Orders(visit, till) == "") await visit.Game.Frames();
        // The loop above ends when the order of the closed opening is on the list. The extra
        // second lets its answer reach the game, so that a sheet which still listened to it would
        // change its title or open the payment page.
        await visit.Game.Seconds(1);
        Assert.Equal(("BUY WITH DOVOZ", null), (till.Text("qelsc_title"), Browser.LastOpened));
    });

    /// <summary>
    /// The two kinds of failure part here: a server error leaves the sheet open with a button to
    /// try again, while a refusal closes it and runs the callback given to the sale.
    /// </summary>
    [Fact]
    public void A_site_that_fails_can_be_tried_again_and_one_that_refuses_gives_way_to_its_page() => AtTheTill(async (visit, till) =>
    {
        var wentToThePage = false;
        // With a token in place the sale asks the site at once instead of asking for the password,
        // so the failure set below meets the first request.
        QelShopCheckout.SetToken("any");
        Site.Troubles.FailsWith = HttpStatusCode.InternalServerError;
        await till.SellFromTheWeb(VipPass, 299, () => wentToThePage = true);
        await till.Says("qelsc_primary", "TRY AGAIN");
        Site.Troubles.FailsWith = HttpStatusCode.Forbidden;
        await till.Click("qelsc_primary");
        await visit.Game.Until(() => wentToThePage);
        Assert.False(till.Sheet.IsOpen);
    });

    [Fact]
    public void Half_an_answer_leaves_the_screen_as_it_was_and_a_slow_one_is_waited_for() => AtTheTill(async (visit, till) =>
    {
        await till.SellFromTheWeb(VipPass, 299);
        Site.Troubles.Garbled = true;
        await till.SignIn();
        await till.Says("qelsc_note", "Could not reach the shop.");
        Site.Troubles.Garbled = false;
        Site.Troubles.Delay = TimeSpan.FromMilliseconds(300);
        // The password is not typed again. A press on the button is enough, which shows that the
        // broken answer left the sign-in screen and its field as they were.
        await till.Click("qelsc_primary");
        await till.Shows("PAY WITH");
    });

    [Fact]
    public void Where_the_answer_lacks_the_sum_the_one_that_was_agreed_to_is_asked_for() => AtTheTill(async (_, till) =>
    {
        await till.SellFromTheWeb(VipPass, 299);
        // The answer is handed to the sheet directly and carries an order number but no sum. The
        // amount shown must then come from the sale itself, which was opened at 299.
        till.Sheet.ShowPayTo(new() { ok = true, order = 7 });
        Assert.Equal("PHP 299", till["qelsc_amount"].Need<Label>("value").Text);
        Assert.StartsWith("Order #7.", till.Text("qelsc_note"), StringComparison.Ordinal);
    });

    [Fact]
    public void A_pay_address_that_is_no_web_page_is_not_opened_and_the_card_says_so() => AtTheTill(async (visit, till) =>
    {
        await till.SellFromTheWeb(VipPass, 299);
        // The address comes with an answer that is otherwise good, so the sheet has to look at its
        // scheme before it hands it to the browser.
        till.Sheet.ShowFinish(new() { ok = true, payUrl = "file:///bin/sh" });
        Assert.Equal(("Could not open the payment page.", false), (till.Text("qelsc_note"), till["qelsc_lead"].Displayed));
        Assert.Null(Browser.LastOpened);
    });

    /// <summary>
    /// Goes the player's way, through the store window and not through a Till: buy, sign in, pay in
    /// the browser, then find the order under MY PURCHASES. The parcel in the mail is awaited last,
    /// as the order can be listed as sent before the letter is there.
    /// </summary>
    [Fact]
    public void What_is_ordered_in_the_store_is_followed_under_my_purchases() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 45");
        var store = await visit.OpenStore();
        await store.Click("POWER");
        await store.Press("BUY", within: "Lotus Lamp");
        await store.Click("qelsc_password");
        await visit.Game.Type(Till.Password);
        await visit.Game.Press(Key.Return);
        await visit.Game.Until(() => store.Text("qelsc_title") == "PAY WITH");
        await visit.Game.Seconds(0.6);
        await store.Click("qelsc_primary");
        await visit.Game.Until(() => Browser.LastOpened is not null);
        await Till.ConfirmInTheBrowser();
        await visit.Game.Seconds(2);
        await store.Click("qelsc_x", "MY PURCHASES");
        // The label is compared with what StateWords gives for the state, so a change of wording
        // does not break the test.
        await visit.Game.Until(() => store.Window.Root.FindAll<Label>().Any(label => label.Text == QelShopCheckout.StateWords("sent")));
        Assert.Contains(store.Window.Root.FindAll<Label>(), static label => label.Text.Contains("Pretend to pay now", StringComparison.Ordinal));
        await visit.Game.Until(() => visit.Letters.Any(letter => letter.subject == Realm.WebShop.Parcel.Subject));
    });

    [Fact]
    public void An_order_waits_with_its_reference_whatever_window_comes_and_goes() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 45");
        var store = await visit.OpenStore();
        await store.Click("POWER");
        await store.Press("BUY", within: "Lotus Lamp");
        var till = new Till(visit, store);
        await till.SignIn();
        await till.OrderBySlip();
        await till.Click("qelsc_ref");
        // The space is typed on purpose, as the field must give back what was typed and not a
        // tidied number.
        await visit.Game.Type("5521 00");
        await visit.Game.Press(Key.Escape);

        // Each key puts another window over the store. If one of these letters went into the
        // reference field instead, the comparison after the journey would show it.
        foreach (var key in (Key[])[Key.G, Key.K, Key.L, Key.N, Key.U])
        {
            await visit.Game.Press(key);
            await visit.Game.Seconds(0.3);
            Assert.False(store.Window.IsInSight);
            await visit.Game.Press(Key.Escape);
        }
        await visit.MoveTo("Lakeside");
        await visit.OpenStore();
        Assert.Equal("5521 00", ((TextField)till["qelsc_ref"]).Value);

        // Closing the sheet itself is the harder case: the order has to be found again through
        // CONTINUE in the list, and its reference must come back with it.
        await till.Click("qelsc_x");
        await store.Click("MY PURCHASES");
        await visit.Game.Until(() => store.Window.Root.FindAll<Button>().Any(static button => button.IsShown && button.Text == "CONTINUE"));
        await store.Press("CONTINUE");
        Assert.Equal("5521 00", ((TextField)till["qelsc_ref"]).Value);
        await till.Click("qelsc_primary");
        await till.Shows("SENT FOR CHECK");
    });

    [Fact]
    public void A_transfer_is_copied_zoomed_and_saved_and_takes_only_a_picture_as_its_receipt() => AtTheTill(async (visit, till) =>
    {
        await till.SellFromTheWeb(VipPass, 299);
        await till.SignIn();
        await till.OrderBySlip();
        await till.Click(till["qelsc_number"].Need("copy"));
        Assert.Equal("00000000000", Clipboard.Text);

        await till.Attach(Texture.Draw(8, 8, static _ => { }).ToPng());
        await till.Says("qelsc_receipt", "OK  receipt.png");
        // Three bytes that are no picture. They must be turned down with a note, and the picture
        // attached before does not stay either, as the empty receipt line below shows.
        await till.Attach([1, 2, 3]);
        await till.Says("qelsc_note", "That picture could not be read.");
        // Three digits are too short and are stopped in the sheet, whereas the four of 0000 in the
        // test of the mail are sent and rejected by the check.
        await till.SendProof("123");
        Assert.Equal(("", "Type the reference number from your receipt."), (till.Text("qelsc_receipt"), till.Text("qelsc_note")));

        // The code's picture arrives later than the screen around it, and until then there is
        // nothing to enlarge or save.
        await visit.Game.Until(() => till["qelsc_qr"].Style.BackgroundImage is not null);
        await till.Click("qelsc_qr");
        await till.Click("qelsc_qrsave");
        Assert.True(File.Exists(Path.Combine(Gallery.Folder, "Vesper Hollow", "Qel-pay-pretend-slip.png")));
        // The tuple is evaluated from left to right: the first CloseLayer takes away the enlarged
        // code and leaves the sheet open, the second closes the sheet. Both return true because
        // both had something to close.
        Assert.Equal((true, true, true, false), (till.Sheet.CloseLayer(), till.Sheet.IsOpen, till.Sheet.CloseLayer(), till.Sheet.IsOpen));
    });

    /// <summary>
    /// The longer side is brought down to 1600 and the other follows: 4000 by 3000 is scaled by 0.4
    /// to 1600 by 1200. A picture that already fits keeps its size. For 3200 by 1 the height would
    /// come to half a pixel, and it must stay at 1 for the picture to exist.
    /// </summary>
    [Theory]
    [InlineData(4000, 3000, 1600, 1200), InlineData(1600, 900, 1600, 900), InlineData(3200, 1, 1600, 1)]
    public void A_receipt_is_sent_small(int width, int height, int sentWidth, int sentHeight) => Game.Play(_ =>
    {
        var file = Texture.Draw(width, height, static _ => { }).ToPng(quickly: true);
        var sent = Texture.Decode(PictureFiles.ToJpeg(file, QelShopCheckout.ReceiptMaxSide, quality: 82))!;
        Assert.Equal((sentWidth, sentHeight), (sent.Width, sent.Height));
        return Task.CompletedTask;
    });

    [Fact]
    public void Whoever_counts_by_keys_buys_nothing_until_he_comes_to_the_button() => AtTheTill(async (visit, till) =>
    {
        await visit.Arrange("give Dovoz 100");
        await till.SellForDovoz(Dru, 8);
        await visit.Game.Seconds(0.6);
        while (!till["qelsc_more"].HasFocus) await visit.Game.Press(Key.Tab);
        // Return acts on the control that has the focus, here the plus button, so two presses turn
        // x1 into x3 and must not reach the buy button.
        for (var press = 0; press < 2; press++) await visit.Game.Press(Key.Return);
        Assert.Equal("x3", till.Text("qelsc_qty"));
        while (!till["qelsc_primary"].HasFocus) await visit.Game.Press(Key.Tab);
        await visit.Game.Press(Key.Return);
        await till.Shows("BOUGHT");
        // Three at 8 each cost 24, which leaves 76 of the 100.
        Assert.Equal((3, 76), (visit.CountOf("Dru"), visit.Purse(Till.Dovoz)));
    });

    [Fact]
    public void Dovoz_buy_once_at_the_price_shown_and_silence_frees_the_sheet() => AtTheTill(async (visit, till) =>
    {
        visit.Listen(EVENTS.ERROR_MESSAGE);
        await visit.Arrange("give Dovoz 16");
        await till.SellForDovoz(Dru, 8);
        await visit.Game.Seconds(0.6);
        // Both clicks fall on the buy button, and 16 Dovoz would pay for two. One Dru and 8 left
        // over show that the second click bought nothing.
        await visit.DoubleClick(till["qelsc_primary"]);
        await till.Shows("BOUGHT");
        Assert.Equal((1, 8), (visit.CountOf("Dru"), visit.Purse(Till.Dovoz)));

        await till.Click("qelsc_secondary");
        // Two would cost 16 and 8 are left, so the buy button is hidden until the count is back at
        // one.
        await till.Click("qelsc_more");
        Assert.False(till["qelsc_primary"].Displayed);
        await till.Click("qelsc_less");
        // The realm now asks 7 while the sheet still shows 8, and the next request is left without
        // an answer. The sheet must free its button after the silence, or the second press could
        // not be made.
        await visit.Arrange("price 7 Dru", "drop");
        await till.Click("qelsc_primary");
        await till.Says("qelsc_note", "No answer from the server.");
        await till.Click("qelsc_primary");
        await visit.Answered();
        // Even a lower price is not taken unseen: the purchase is refused, the sheet closes and
        // the 8 Dovoz stay.
        Assert.Equal((false, 8), (till.Sheet.IsOpen, visit.Purse(Till.Dovoz)));
        Assert.Contains(visit.Told(EVENTS.ERROR_MESSAGE), told => told[0] == QelDovozShop.Why("price_changed"));
    });
}
