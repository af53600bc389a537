using System.Text.RegularExpressions;

namespace Qel;

// The player's total and claims, which only the web site knows.
public sealed partial class QelCumulativeWindow
{
    /// <summary>Empty for the endpoint and the token of the settings.</summary>
    public string ledgerUrl = "", apiToken = "";

    /// <summary>Set once, from where the servers are. While it is empty no token is sent.</summary>
    public static string DefaultApiToken { get; set; } = "";

    public WebSource Src => field ??= new(this);

    static string DefaultLedgerUrl => OnTheSite("/wp-json/qel/v1/cumulative");

    string Ledger => ledgerUrl.Length > 0 ? ledgerUrl : DefaultLedgerUrl;
    string Token => apiToken.Length > 0 ? apiToken : DefaultApiToken;

    /// <summary>Empty while no site is set.</summary>
    static string OnTheSite(string path) => GameSite.Home is "" or GameSite.Placeholder ? "" : GameSite.Home + path;

    public sealed partial class WebSource(QelCumulativeWindow w)
    {
        const int PatienceSeconds = 12;

        HashSet<string> taken = [];
        bool asked;
        int sent, newestRead;

        public bool WorldReady => IsWorldReady;
        public string PlayerName => QelSafeClient.Player?.Name ?? "";
        /// <summary>The total has been read.</summary>
        public bool Synced { get; private set; }
        public double Spent { get; private set; }
        /// <summary>A claim is under way, and no other is sent meanwhile.</summary>
        public bool Claiming { get; private set; }

        // Shops write the total as a number or as a text. No part of either pattern can run past the next one's beginning, so that a reply of
        // any length is read in one go.
        [GeneratedRegex("""
            "spent"[^:"]*:[\s"]*([-\d.]+(?:e[-+]?\d+)?)
            """, RegexOptions.IgnoreCase)]
        static partial Regex Total { get; }

        [GeneratedRegex("""
            "claimed"[^\["]*\[([^\[\]]*)\]
            """, RegexOptions.IgnoreCase)]
        static partial Regex Claims { get; }

        public bool Taken(string key) => taken.Contains(key);

        public async void Request()
        {
            if (w.Ledger.Length == 0 || asked) return;
            asked = true;
            await Exchange(new($"{w.Ledger}{(w.Ledger.Contains('?') ? '&' : '?')}character={Uri.EscapeDataString(PlayerName)}"));
            asked = false;
        }

        public async void Claim(string key)
        {
            if (w.Ledger.Length == 0 || key.Length == 0 || Claiming) return;
            Claiming = true;
            await Exchange(new(w.Ledger) { Record = new { character = PlayerName, rung = key } });
            Claiming = false;
            w.PaintSoon();
        }

        /// <summary>A reply without a total can still correct the rungs.</summary>
        internal void Read(string reply)
        {
            Overlay(reply);
            var spent = Total.Match(reply).Groups[1];
            // A reply that breaks off would give half a number, and make the rungs that are taken claimable again.
            if (Number(spent.Value) is not { } total || reply.LastIndexOf('}') < spent.Index) return;
            Spent = total;
            Synced = true;
            var keys = Claims.Match(reply).Groups[1].Value.Split(',');
            taken = [.. keys.Select(static key => key.Trim().Trim('"').Trim()).Where(static key => key != "")];
        }

        async Task Exchange(WebRequest request)
        {
            var number = ++sent;
            if (w.Token.Length > 0) request = request with { Headers = [("X-Qel-Token", w.Token)] };
            var answer = await Web.Send(request with { Seconds = PatienceSeconds });
            // A slow load must not undo the claim that has overtaken it.
            if (!answer.Succeeded || number < newestRead) return;
            newestRead = number;
            Read(answer.Text);
            w.PaintSoon();
        }
    }
}
