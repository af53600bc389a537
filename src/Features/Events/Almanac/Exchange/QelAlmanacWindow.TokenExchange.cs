/*
 * Turns the recipes that use up an event's token into rows of trade buttons and carries a trade
 * from the click to its outcome. Stage builds the rows once the recipes are there, and from then
 * on Refresh alone repaints them, along with the token strip and the last message. A click goes
 * through Trade, which refuses it, arms MAX or sends it. The window passes the answers of the
 * crafting to Take and Hear, which match them against the recipe remembered in sent.
 */
using static Qel.KitElements;
using static Qel.QelEventFeed;
using static Qel.RewardPieces;

namespace Qel;

public sealed partial class QelAlmanacWindow
{
    /// <summary>The trades of one event, and what came of the last one. It lasts until the player turns to another event.</summary>
    sealed class TokenExchange(QelAlmanacWindow window, string eventId)
    {
        /// <summary>So long a first press on MAX waits for the second, which trades everything.</summary>
        const double ArmSeconds = 4;

        readonly List<TradeRow> rows = [];
        /// <summary>The trades that have rows; null until there are any.</summary>
        string? book;
        /// <summary>
        /// Recipe ids, one at most in each: the trade awaiting its answer, and the row whose MAX
        /// was pressed once.
        /// </summary>
        string? sent, armed;
        double armedAt;
        (string Text, bool IsBad) word = ("", false);

        public string EventId => eventId;

        /// <summary>
        /// Not null here: StageExchange calls Ask on the source before it makes an exchange.
        /// </summary>
        static ICraftSource Source => Crafts!;

        /// <summary>Whether the rows are still those of the server's book.</summary>
        public bool IsCurrent(Ev one) => BookOf(one.token) == book;

        /// <summary>
        /// Joins the trades in book order, so a changed order also counts as a new book. Ingredient
        /// amounts and fees are left out: a change in those alone repaints the existing rows.
        /// </summary>
        static string BookOf(int token) => string.Join(';', TradesFor(token).Select(InShort));
        static string InShort(CraftRecipe recipe) => $"{recipe.id}|{recipe.outTid}|{recipe.qty}|{recipe.group}";

        /// <summary>The groups in the server's order; what has none comes last, without a heading.</summary>
        public void Stage(Ev one)
        {
            book = BookOf(one.token);
            rows.Clear();
            // False sorts before true, which puts the nameless group last. A group ranks by its
            // smallest groupSort, and equal ranks fall back to the name.
            var groups = TradesFor(one.token).GroupBy(static recipe => recipe.group.Trim())
                .OrderBy(static group => group.Key.Length == 0)
                .ThenBy(static group => group.Min(static recipe => recipe.groupSort))
                .ThenBy(static group => group.Key, StringComparer.Ordinal);
            foreach (var group in groups)
            {
                if (group.Key.Length > 0) window.evCards.Add(Words(group.Key, "t-label xch__h"));
                foreach (var recipe in group) Add(recipe, Capitals(Either(group.Key, "The exchange")));
            }
            Refresh(one);
        }

        void Add(CraftRecipe recipe, string heading)
        {
            var row = new TradeRow(window, recipe, heading);
            row.Trade.Clicked += () => Trade(row, all: false);
            row.Max.Clicked += () => Trade(row, all: true);
            rows.Add(row);
            window.evCards.Add(row.Card);
        }

        public void Refresh(Ev one)
        {
            // Once the source is no longer busy, no answer is awaited, even if none came.
            if (!Source.Busy) sent = null;
            if (Clock.UnscaledTime - armedAt >= ArmSeconds) armed = null;
            // A recipe may list the token more than once: lines of 5 and 3 make one mark at 8.
            // Trades of equal cost share the mark of the first.
            var marks = TradesFor(one.token).Select(recipe => new Mark(
                recipe.ings.Where(need => need.tid == one.token).Sum(static need => (long)need.n),
                new() { item = recipe.outTid, count = Math.Max(1, recipe.qty) }));
            window.PaintStrip(one, marks.DistinctBy(static mark => mark.Cost), Source.Have(one.token), "NEXT TRADE AT", "EVERY TRADE OPEN");
            if (word.Text.Length > 0) window.evProg.Add(Words(word.Text, "xch__rct").With("xch__rct--bad", word.IsBad));
            foreach (var row in rows) row.Paint(one.token, isSent: sent == row.Recipe.id, isArmed: armed == row.Recipe.id);
        }

        void Refresh()
        {
            // Delayed jobs can outlive the page or this exchange, and must not paint over another
            // event.
            if (window.IsTrading && window.exchange == this) Refresh(window.SelFeed!);
        }

        void Trade(TradeRow row, bool all)
        {
            var recipe = row.Recipe;
            if (Source.Busy) return;
            var most = Source.Affordable(recipe);
            // With 5 affordable, the first MAX press arms and a second within four seconds sends
            // 5; with 1 affordable, MAX sends at once.
            if (!Source.On || most < 1) Refuse(Source.On ? Missing(recipe) : "The exchange opens soon.");
            else if (all && most > 1 && armed != recipe.id) Arm(recipe);
            else Send(recipe, all ? most : 1);
        }

        void Arm(CraftRecipe recipe)
        {
            QelUIAudio.Tick();
            armed = recipe.id;
            armedAt = Clock.UnscaledTime;
            // Runs at 4050 ms, just past the limit, so that Refresh finds the arming expired.
            window.Root.Schedule.Once(Refresh, (float)ArmSeconds * 1000 + 50);
            Refresh();
        }

        void Send(CraftRecipe recipe, int times)
        {
            QelUIAudio.Confirm();
            armed = null;
            // Set before the call, so that an answer arriving during it would still match.
            sent = recipe.id;
            Source.Craft(recipe.id, times);
            Refresh();
            // A server that never answers must not keep the buttons.
            window.Root.Schedule.Once(Refresh, (QelCraftSource.BusyTimeout + 0.5f) * 1000);
        }

        public void Take(CraftReceipt receipt, Ev one)
        {
            if (sent is null || receipt.recipe != sent) return;
            // The first answer settles the trade; Take and Hear ignore whatever follows.
            sent = null;
            var made = $"Traded: {ItemName(receipt.tid)} ×{Math.Max(1, receipt.qty)}.";
            word = (Either(receipt.text, receipt.made < 1 ? "The trade failed." : made), receipt.made < 1);
            Refresh(one);
        }

        /// <summary>What the crafting says while a trade is under way is about that trade.</summary>
        public void Hear(string text, bool warns, Ev one)
        {
            if (sent is null || text.Length == 0) return;
            sent = null;
            word = (text, warns);
            Refresh(one);
        }

        void Refuse(string why)
        {
            QelUIAudio.Tick();
            word = (why, true);
            Refresh();
        }

        static string Missing(CraftRecipe recipe)
        {
            // Names the first ingredient that falls short, with the full amount: holding 3 of 10
            // reads as needing 10.
            if (Array.Find(recipe.ings, static need => Source.Have(need.tid) < need.n) is { } lacking)
                return $"You need {QelNum.N(lacking.n)} {Either(ItemName(lacking.tid), $"Item {lacking.tid}")} for one trade.";
            return recipe.fee > 0 ? $"You need {QelNum.N(recipe.fee)} Verida for one trade." : "You cannot make this trade yet.";
        }
    }
}
