namespace Qel;

// What comes of a pass, and the arrival of a chest.
public sealed partial class QelPatronWindow
{
    Receipt? receipt;

    void ClearReceipt() => receipt?.Show("");

    void OnResult(string verb, bool ok, string reason, string detail)
    {
        // The question about giving up a month is the service's own.
        if (verb is not ("activate" or "claim") || !ok && reason == "NeedsConfirm") return;
        if (ok)
        {
            Announce(PatronWords.Success(verb, detail), Receipt.Kind.Good);
            if (IsOpen) hero.Celebrate();
            QelUIAudio.Confirm();
        }
        else
        {
            Announce(PatronWords.Refusal(reason), Receipt.Kind.Bad);
            QelUIAudio.Error();
        }
    }

    void OnChest(string kind, int tier, List<(int Id, int Count)> items, List<(int Id, int Amount)> purses, int mailed)
    {
        Announce(PatronWords.Arrival(kind == ChestPage.Welcome, items.Count, purses.Count, mailed), Receipt.Kind.Good);
        PaintSoon();
    }

    /// <summary>A pass is also used from the bags, and a chest comes whenever its day does.</summary>
    void Announce(string text, Receipt.Kind kind)
    {
        if (IsOpen) receipt!.Show(text, kind);
        if (!IsInSight) QelOverlay.Admin(text);
    }
}
