using Selvane;

namespace Qel;

/// <summary>Takes a code to the web site. Its reward comes by mail.</summary>
sealed class RedeemSheet : MenuSheet
{
    const int TimeoutSeconds = 12;

    static readonly string[] Kinds = ["ok", "bad", "wait"];

    sealed record RedeemBody(string username, string code, string characterName);

    readonly QelMainMenu menu;
    readonly TextField entry;
    bool isBusy;

    public RedeemSheet(QelMainMenu menu, Wiring wiring) : base(menu.Root, wiring, "rdm")
    {
        this.menu = menu;
        entry = Scrim.Need<TextField>("rdm_field");
        wiring.On<ValueChange<string>>(entry, _ => Clean());
        wiring.Return(entry, Redeem);
        wiring.Tap(Scrim.Need<Button>("rdm_go"), Redeem);
        // No layer is asked while the player types, and here there is nothing but the field to go back to.
        wiring.On<KeyDown>(entry, key =>
        {
            if (key.Key != Key.Escape) return;
            key.Stop();
            Hide();
        }, Way.Down);
    }

    /// <summary>A code that is still being checked stays in sight, and keeps the next one waiting.</summary>
    public override void Show()
    {
        if (!isBusy)
        {
            entry.SetSilently("");
            SayRedeem();
        }
        base.Show();
        if (!Device.IsMobile) entry.Focus();
    }

    public override void Paint()
    {
        var isEmpty = entry.Value.Length == 0;
        var go = Scrim.Need<Button>("rdm_go");
        Scrim.Need("rdm_ph").Displayed = isEmpty;
        entry.ReadOnly = isBusy;
        go.Text = isBusy ? "CHECKING" : "REDEEM";
        go.Classes.Set("rdm__go--off", isEmpty || isBusy);
    }

    static string CleanCode(string raw) =>
        string.Concat(raw.ToUpperInvariant().Where(static letter => letter is >= 'A' and <= 'Z' or >= '0' and <= '9' or '-'));

    void Clean()
    {
        var typed = entry.Value;
        var code = CleanCode(entry.Value);
        if (code != typed)
        {
            var caret = CleanCode(typed[..Math.Min(entry.Caret, typed.Length)]).Length;
            entry.SetSilently(code);
            entry.Caret = caret;
        }
        SayRedeem();
        Paint();
    }

    void Redeem()
    {
        if (isBusy) return;
        var code = CleanCode(entry.Value);
        // A code that was taken has left the field empty, and whoever presses twice is still to read the good news.
        if (code.Length == 0 && Scrim.Need("rdm_msg").Classes.Has("rdm__msg--ok")) return;
        if (code.Length == 0) SayRedeem("Enter a code first.", "bad");
        else if (menu.redeemUrl.Length == 0) SayRedeem(RedeemOutcome.NotEnabled, "bad");
        else menu.StartRoutine(RedeemRoutine(code));
    }

    IEnumerable<Wait?> RedeemRoutine(string code)
    {
        isBusy = true;
        SayRedeem("Checking...", "wait");
        Paint();

        var asking = Web.Send(RequestFor(code));
        yield return Wait.Task(asking);
        var outcome = RedeemOutcome.Of(asking.Result);
        isBusy = false;
        if (outcome.IsAccepted) entry.SetSilently("");
        SayRedeem(outcome.Sentence, outcome.IsAccepted ? "ok" : "bad");
        // Put away by now, the sheet would next open without a word of it.
        if (!IsShown) menu.Say(Translations.Say(outcome.Sentence));
        Paint();
    }

    WebRequest RequestFor(string code)
    {
        List<(string, string)> headers = [("Content-Type", "application/json"), ("Accept", "application/json")];
        if (menu.apiToken.Length > 0) headers.Add(("X-Selvane-Token", menu.apiToken));
        var body = new RedeemBody(SelvaneClient.Instance?.LoginSettings.username ?? "", code, QelSafeClient.Player?.Name ?? "");
        return new(menu.redeemUrl) { Record = body, Headers = headers, Seconds = TimeoutSeconds };
    }

    void SayRedeem(string text = "", string kind = "")
    {
        var strip = Scrim.Need("rdm_msg");
        Label("rdm_txt").Plain = Translations.Say(text);
        strip.Classes.Set("rdm__msg--on", text.Length > 0);
        foreach (var one in Kinds) strip.Classes.Set("rdm__msg--" + one, one == kind);
    }
}
