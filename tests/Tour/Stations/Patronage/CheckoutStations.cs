/*
 * Walks through the checkout for a web shop product and for a ware paid in Dovoz, and pictures its
 * screens. Both stations steer it through a Till, whose Says and Shows wait for a text before the
 * next click, so the steps must keep the order of a real purchase. The web station begins the sale
 * three times: to the finish, through a slip with proof, and into a server error.
 */
using System.Net;
using Qel;

/// <summary>Every screen of the checkout.</summary>
static class CheckoutStations
{
    const int VipPass = 505388, Dru = 12001;

    [Station]
    static async Task A_product_is_ordered_from_the_web_shop(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var till = new Till(visit);
        async Task Save(string name)
        {
            await tour.Seconds(0.5);
            await tour.Save($"checkout/{name}");
        }

        await till.SellFromTheWeb(VipPass, 299);
        await till.SignIn("wrong");
        await till.Says("qelsc_note", "Wrong password.");
        await Save("password");
        await till.SignIn();
        await till.Shows("PAY WITH");
        await till.Click("qelsc_more");
        await till.Click("qelsc_more");
        await Save("methods");
        await till.Click("qelsc_primary");
        await till.Shows("FINISH");
        await Save("finish");

        await till.SellFromTheWeb(VipPass, 299);
        await till.OrderBySlip();
        // The slip is an undrawn 64 by 48 picture made on the spot, so no image file is needed.
        await till.Attach(Texture.Draw(64, 48, static _ => { }).ToPng());
        await till.Says("qelsc_receipt", "OK");
        // The receipt's OK does not tell that the code's image has loaded, so that is waited for
        // separately.
        await tour.Until(() => till["qelsc_qr"].Style.BackgroundImage is not null);
        await Save("pay-to");
        await till.Click("qelsc_qr");
        await Save("zoom");
        await till.Click("qelsc_qrclose");
        await till.SendProof("12345");
        await till.Shows("SENT FOR CHECK");
        await Save("sent");

        // Set last, because it is not undone here and would spoil the sales above.
        GameServers.OwnRealm!.Site.Troubles.FailsWith = HttpStatusCode.InternalServerError;
        await till.SellFromTheWeb(VipPass, 299);
        await till.Says("qelsc_primary", "TRY AGAIN");
        await Save("try-again");
    }

    [Station]
    static async Task A_ware_is_bought_with_Dovoz(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var till = new Till(visit);
        // The purse and bags are arranged before the sale opens, so that the checkout starts from
        // known holdings.
        await visit.Arrange("give Dovoz 20", "give Dru 49", "fill");
        await till.SellForDovoz(Dru, 8);
        await till.Click("qelsc_more");
        await tour.Save("checkout/dovoz");
        await till.Click("qelsc_primary");
        await till.Shows("BOUGHT");
        await tour.Save("checkout/bought");
        await till.Click("qelsc_secondary");
        await tour.Save("checkout/short");
    }
}
