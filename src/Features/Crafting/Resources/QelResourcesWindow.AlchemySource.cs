namespace Qel;

// Alchemy as the herbs page, the mortar and the cauldron see it.
public sealed partial class QelResourcesWindow
{
    /// <summary>Null while there is no source.</summary>
    public static IAlchemySource? Alchemy
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (IsOpen) Instance!.FollowAlchemy();
        }
    }

    /// <summary>The source, once it has answered and while the server has alchemy switched on.</summary>
    internal static IAlchemySource? LiveAlchemy => Alchemy is { Ready: true, On: true } ? Alchemy : null;

    public static int ReadyBrews() => LiveAlchemy?.Brews.Count(static brew => brew.state == "done") ?? 0;

    public interface IAlchemySource
    {
        /// <summary>The catalogue has arrived.</summary>
        bool Ready { get; }
        bool On { get; }
        List<AlchemyPlant> Plants { get; }
        /// <summary>The map of today's Bloom; empty for none.</summary>
        string Bloom { get; }

        int MortarRatio { get; }
        long MortarFee { get; }
        void Grind(string plant, int times);

        int Rank { get; }
        int RankMax { get; }
        /// <summary>0 to 1 within the rank.</summary>
        float RankProgress { get; }
        List<AlchemyFamily> Families { get; }
        List<AlchemyRecipe> Recipes { get; }
        /// <summary>The cauldron's slots, also the free and the locked.</summary>
        List<AlchemyBrew> Brews { get; }
        int SlotsMax { get; }
        /// <param name="choice">An index into the recipe's choices, if it has any.</param>
        void Brew(string recipe, int choice);
        /// <param name="slot">From 0.</param>
        void Collect(int slot);

        void Ask();
        event Action? Changed;
        /// <summary>A sentence for the player, and whether it warns.</summary>
        event Action<string, bool>? Said;
    }

    public sealed class AlchemyPlant
    {
        public string key = "", name = "", kind = "herb", tint = "", role = "", note = "";
        public int freshTid, sacredTid, essenceTid, rareTid;
        /// <summary>The names of the maps where it grows, and of those where it is the main plant.</summary>
        public string[] maps = [], mainIn = [];
    }

    public sealed class AlchemyFamily
    {
        public string key = "", name = "", blurb = "";
    }

    public sealed class AlchemyIng
    {
        public string kind = "", key = "";
        /// <summary>Take the place of what the window would derive from kind and plant.</summary>
        public string label = "", from = "";
        public int tid, n;
    }

    public sealed class AlchemyChoice
    {
        public int tid;
        public string name = "";
    }

    public sealed class AlchemyRecipe
    {
        public string id = "", family = "", name = "", does = "";
        /// <summary>"3 a day"; empty without a cap.</summary>
        public string cap = "";
        public int outTid, qty = 1, rank = 1, successPct = 100, brewMin = 2;
        public long fee;
        /// <summary>−1 without a cap.</summary>
        public int capLeft = -1;
        public AlchemyIng[] ings = [];
        public AlchemyChoice[] choices = [];
    }

    public sealed class AlchemyBrew
    {
        /// <summary>From 0.</summary>
        public int slot;
        public string recipe = "";
        /// <summary>Which of the recipe's choices is brewed; −1 for none.</summary>
        public int choice = -1;
        /// <summary>Its begin and its end, on the unscaled frame clock.</summary>
        public double startAt, endAt;
        /// <summary>"brewing", "done", "failed" or "locked"; empty for a free slot.</summary>
        public string state = "";
        /// <summary>The tier that opens a locked one: "VIP" or "VVIP".</summary>
        public string lockWhy = "";
    }
}
