using Selvane;

namespace Qel;

// What the server has said: of the pot, with how far an offer would raise it, and of the last offer.
public sealed partial class QelUrnWindow
{
    internal sealed record Done(bool Ok, long Points = 0, long Verida = 0, long Items = 0, string Why = "");

    public sealed class Pot
    {
        /// <summary>So much fill is one percent of upgrade chance.</summary>
        const long FillOfAPoint = 2000;

        /// <summary>Above <see cref="soft"/>, feeding counts so many times less.</summary>
        const int Slowing = 10;

        /// <summary>How full it is.</summary>
        public long scale;

        public long cap = 20_200, soft = 10_000;

        /// <summary>The Verida, or the price of gear, that raises it by one below <see cref="soft"/>.</summary>
        public long divisor = 225;

        /// <summary>Added to the chance of every upgrade, in percent.</summary>
        public long points;

        /// <summary>The player's Verida as the server counts them.</summary>
        public long purse;

        /// <summary>The server has answered at least once.</summary>
        public bool read;

        /// <summary>A key that is missing keeps its value, and so does a limit that is not above 0.</summary>
        public void Read(ReplyReader reply)
        {
            ReadFill(reply);
            cap = Limit("qelUrnCap", cap);
            soft = Limit("qelUrnSoft", soft);
            divisor = Limit("qelUrnDivisor", divisor);
            purse = Number(reply, "qelPurse", purse);

            long Limit(string key, long known) => reply.Long(key) is > 0 and var sent ? sent : known;
        }

        public void ReadFill(ReplyReader reply)
        {
            scale = Number(reply, "qelUrnScale", scale);
            points = Number(reply, "qelUrnPoints", points);
            read = true;
        }

        /// <summary>The fill after an offer. The gear goes in first, piece by piece, and then the Verida.</summary>
        public long After(IEnumerable<long> prices, long verida)
        {
            // Wide, since the server chooses every number here.
            Int128 fill = scale, slowDivisor = (Int128)divisor * Slowing;
            foreach (var price in prices) fill += fill < soft ? Math.Max(1, price / divisor) : Math.Max(0, price) / slowDivisor;

            var quick = Int128.Clamp(soft - fill, 0, Math.Max(0, verida) / divisor);
            fill += quick;
            if (fill >= soft) fill += (Math.Max(0, verida) - quick * divisor) / slowDivisor;
            return (long)Int128.Min(cap, fill);
        }

        /// <summary>"+4%  ›  +5%"; null when that fill is no better chance than the present one.</summary>
        public string? Gain(long after) =>
            after / FillOfAPoint is var then && then > points ? Between(then) : null;

        /// <summary>The same, and "+4%  ›  +4%" where it is none.</summary>
        public string Chance(long after) => Gain(after) ?? Between(points);

        string Between(long then) => $"+{QelNum.N(points)}%  ›  +{QelNum.N(then)}%";

        public string Landing(long after) =>
            Gain(after) is { } gain ? $"Upgrade chance {gain}"
            : after > scale ? "The urn rises"
            : scale >= cap ? "The urn is full"
            : "Too little to raise the urn";

        static long Number(ReplyReader reply, string key, long known) => reply.Has(key) ? reply.Long(key) : known;
    }
}
