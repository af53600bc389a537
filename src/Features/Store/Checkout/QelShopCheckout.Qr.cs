/*
 * Loads the QR picture for the transfer screen, shows it enlarged and saves it to the gallery.
 * ShowQr fills qrTex, which the small and the large view share, and DropQr destroys it whenever
 * Leave ends a screen. The zoom hangs on the layer and not in the body, so clearing the body does
 * not remove it.
 */
namespace Qel;

// The picture to scan: on the card, zoomed, and saved among the player's own.
public sealed partial class QelShopCheckout
{
    const string Album = "Vesper Hollow";

    Texture? qrTex;
    Element? qrZoom;

    void ShowQr(Element box, string address)
    {
        box.Displayed = address.Length > 0;
        if (!box.Displayed) return;
        var picture = box.Need<Button>("qelsc_qr");
        picture.Clicked += ZoomQr;
        // Until this arrives, or if it fails, qrTex is null and a click on the picture does
        // nothing.
        Expect(LoadImage(address), loaded => picture.Style.BackgroundImage = qrTex = loaded);
    }

    void DropQr()
    {
        // The zoom shows the texture, so it goes before that is destroyed.
        CloseQrZoom();
        qrTex?.Destroy();
        qrTex = null;
    }

    void ZoomQr()
    {
        if (qrTex is null) return;
        CloseQrZoom();
        layer!.Add(qrZoom = Make("zoom"));
        qrZoom.Need("qelsc_band").Displayed = Practice;
        qrZoom.Need("qelsc_qrlarge").Style.BackgroundImage = qrTex;
        // Keeps a click on the sheet from reaching the zoom's own handler below, which closes it.
        qrZoom.Need("qelsc_qrsheet").On<Click>(static click => click.Stop());
        qrZoom.Need<Button>("qelsc_qrsave").Text = Device.IsMobile ? "SAVE TO PHOTOS" : "SAVE IMAGE";
        OnFirstClick(qrZoom.Need("qelsc_qrsave"), SaveQr);
        OnFirstClick(qrZoom.Need("qelsc_qrclose"), CloseQrZoom);
        OnFirstClick(qrZoom, CloseQrZoom);
        QelUIAudio.Tick();
    }

    void CloseQrZoom()
    {
        qrZoom?.RemoveFromParent();
        qrZoom = null;
    }

    void SaveQr()
    {
        var outcome = qrZoom!.Need<Label>("qelsc_qrnote");
        // The key is the site's word, and must not say where a file goes.
        var key = string.Concat(chosen.key.Where(static letter => char.IsAsciiLetterOrDigit(letter) || letter == '-'));
        // A key of "bank_1/x" gives Qel-pay-bank1x.png, and one with no usable letter gives
        // Qel-pay-qr.png.
        try
        {
            var path = Gallery.Save(Album, $"Qel-pay-{(key.Length > 0 ? key : "qr")}.png", qrTex!.ToPng(quickly: true));
            QelUIAudio.Confirm();
            outcome.Text = path is null ? "Could not save. Allow photo access and try again." : "Saved to your photos.";
        }
        catch (Exception failure)
        {
            Log.Warning($"{Tag} QR save", failure);
            outcome.Text = "Could not save the picture.";
        }
    }
}
