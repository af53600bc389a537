/*
 * Shows where to send a transfer and passes the player's proof to the site. ShowPayTo fills the
 * page from the order's reply and ties it to the record that Keep returns, so reference and
 * receipt outlast the card. PickReceipt goes through the gallery and Shrink to Attach, which puts
 * the picture into that record. SendProof posts both, and ShowSent drops the order from the
 * waiting ones once the site has accepted them. All of them work on shown, which ShowPayTo must
 * have set.
 */
namespace Qel;

// Paying by a transfer: where to send it, and the reference and receipt that staff check.
public sealed partial class QelShopCheckout
{
    public const int ReceiptMaxSide = 1600;

    /// <summary>
    /// 64 &lt;&lt; 20 is 67,108,864 bytes, or 64 MiB. The proof gets 60 seconds instead of the
    /// usual 15, since it carries a picture.
    /// </summary>
    const int ShortestReference = 4, ReceiptQuality = 82, ProofSeconds = 60, LargestReceiptFile = 64 << 20;

    /// <summary>
    /// Can be read only while shown is set.
    /// </summary>
    string OrderNote => $"{Named(shown!.Placed)} Staff check the receipt, then your items arrive in your mail by themselves.";

    static string PayToWarning => Practice
        ? "This is make-believe. Send no money to anybody."
        : "Send only your real payment. Fake or edited receipts get the account banned.";

    /// <summary>
    /// Three in each case, to fill the labels qelsc_step1 to qelsc_step3; a fourth would need a
    /// label of its own in the layout.
    /// </summary>
    static string[] PayToSteps => Practice
        ? ["Pretend that you have sent the amount.", "Make up a reference number.", "Attach any picture (optional). It is not kept."]
        :
        [
            "Scan the QR, or copy the number and send the exact amount.",
            "Type the reference number.",
            Device.IsMobile
                ? "Attach the receipt screenshot (it helps staff find it fast)."
                : "Attach the receipt screenshot if you have it (optional).",
        ];

    internal void ShowPayTo(Reply order)
    {
        // Without an account the texts are empty, and ShowQr and CopyRow hide their parts. The
        // method comes from chosen, which Resume restores before it calls this.
        var to = order.payTo ?? new();
        var method = chosen.label.ToUpperInvariant();
        // A site may leave out what the game knows as well.
        var amount = order.total > 0 ? (long)MathF.Round(order.total) : price * qty;
        Step($"PAY WITH {method}", ok: new("SEND FOR CHECK", SendProof), back: new("LATER", Close));
        // Has to follow Step, which clears shown, and precede OrderNote, which reads it. For an
        // order already kept this is the earlier record with its entries.
        var left = shown = Keep(order);
        Note(OrderNote);

        var page = Add("pay-to");
        page.Need<Label>("qelsc_warning").Text = PayToWarning;
        foreach (var (place, step) in PayToSteps.Index()) page.Need<Label>($"qelsc_step{place + 1}").Text = step;
        ShowQr(page.Need("qelsc_qrbox"), to.qr);
        // Shown as the site wrote it but copied without spaces: "12 34 56" is copied as "123456".
        CopyRow(page.Need("qelsc_number"), to.bank.Length > 0 ? to.bank.ToUpperInvariant() : $"{method} NUMBER",
            to.number, to.number.Replace(" ", ""));
        // The copy is the bare number, 450 for an amount shown as PHP 450.
        CopyRow(page.Need("qelsc_amount"), QelLocalize.T("AMOUNT", "Money"), Php(amount), $"{amount}");
        page.Need<Label>("qelsc_payee").Plain = to.name;
        OnTap(page.Need("qelsc_attach"), PickReceipt);
        var reference = page.Need<TextField>("qelsc_ref");
        // Filled in before the listener is added. From then on each change goes into the record,
        // so LATER loses nothing.
        reference.SetSilently(left.Reference);
        reference.On<ValueChange<string>>(change => left.Reference = change.Value);
        new Wiring().Return(reference, SendProof);
        ShowReceipt(left);
    }

    void CopyRow(Element row, string label, string shown, string copy)
    {
        row.Need<Label>("label").Plain = QelLocalize.T(label);
        row.Need<Label>("value").Plain = shown;
        row.Displayed = shown.Length > 0;
        row.Need<Button>("copy").Clicked += () =>
        {
            Clipboard.Text = copy;
            Note("Copied.");
            QelUIAudio.Tick();
        };
    }

    /// <summary>
    /// The card is not busy while the gallery is open, so a proof may have been sent meanwhile; the
    /// Busy test then drops the choice. An empty path leaves an earlier receipt in place.
    /// </summary>
    void PickReceipt() => Expect(ChooseReceipt(), path =>
    {
        if (!string.IsNullOrEmpty(path) && !Busy) WaitFor(OrderNote, Shrink(path), jpeg => Attach(jpeg, Path.GetFileName(path)));
    });

    async Task<string?> ChooseReceipt()
    {
        // Go reads the task's Result, which would throw for a failed one, so a failure becomes
        // null here.
        try
        {
            return await Gallery.Choose("Pick the receipt");
        }
        catch (Exception failure)
        {
            Log.Warning($"{Tag} gallery", failure);
            Note("Could not open your photos.");
            return null;
        }
    }

    /// <summary>Beside the frame: a photo takes longer to read than many frames.</summary>
    static async Task<byte[]?> Shrink(string path)
    {
        try
        {
            // The size is tested before the file is read into memory. Too large a file gives null,
            // which Attach reports like an unreadable one.
            return await Clock.KeepPaceWith(Task.Run(() =>
                new FileInfo(path).Length > LargestReceiptFile
                    ? null
                    : PictureFiles.ToJpeg(File.ReadAllBytes(path), ReceiptMaxSide, ReceiptQuality)));
        }
        catch (Exception failure)
        {
            Log.Warning($"{Tag} receipt", failure);
            return null;
        }
    }

    /// <summary>
    /// A null picture also replaces an earlier receipt, so the line under the button goes blank.
    /// </summary>
    void Attach(byte[]? jpeg, string receiptName)
    {
        (shown!.Receipt, shown.ReceiptName) = (jpeg, receiptName);
        ShowReceipt(shown);
        if (jpeg is null) Note("That picture could not be read. Try a screenshot.");
    }

    void ShowReceipt(Unsettled order) => body.Need<Label>("qelsc_receipt").Plain = order.Receipt is null ? "" : $"OK  {order.ReceiptName}";

    void SendProof()
    {
        // Return in the reference field calls this directly, so Busy is tested here too.
        if (Busy || shown is not { } order) return;
        // Counted without the spaces around it: " 123 " has three characters and is refused,
        // "1234" passes.
        var refNo = body.Need<TextField>("qelsc_ref").Value.Trim();
        if (refNo.Length < ShortestReference)
        {
            Note("Type the reference number from your receipt.");
            return;
        }
        // The receipt is optional; without one the image is an empty text.
        var proof = new ProofBody(refNo, Convert.ToBase64String(order.Receipt ?? []));
        // A failure only changes the note, so reference and receipt stay for another try.
        WaitFor("Sending...", Call($"order/{order.Placed.order}/proof", proof, withToken: true, ProofSeconds), reply =>
        {
            if (reply is null) Note(Unreachable);
            else if (!reply.ok) Note(MessageOf(reply, "Not sent. Try again."));
            else ShowSent(order.Placed);
        });
    }

    void ShowSent(Reply placed)
    {
        // From here Awaits and Resume no longer find the order.
        waiting.Remove(placed.order);
        Step("SENT FOR CHECK", "Thank you. Staff will check your payment. Your items arrive in your mail by themselves once it is approved.",
            Done, foot: $"{Named(placed)} You can follow it under MY PURCHASES.");
    }
}
