using Selvane;

namespace Qel;

// What the book is made of.
public static partial class QelStarterPacks
{
    /// <summary>How far one character has come with a pack.</summary>
    internal sealed class Progress
    {
        public bool Active;
        public int Held = -1, Pick, Ready;
        public HashSet<int> Claimed = [];
    }

    /// <summary>A starter pack. Its fields are the book's; its properties are the present character's.</summary>
    public sealed class Pack
    {
        readonly PerCharacter<Progress> progress = new();

        public int id, passItem;
        /// <summary>The price of its pass, in the web shop's money.</summary>
        public int price;
        /// <summary>The enchantment of the gear that it gives; 0 or less for a skin pass.</summary>
        public int enchant;
        /// <summary>The level from which on it is recommended.</summary>
        public int minLevel;
        public string name = "", url = "";

        public bool active => Mine.Active;
        /// <summary>Its passes in the bags; -1 until the server has told.</summary>
        public int held => Mine.Held;
        /// <summary>The item that was chosen; 0 for none yet.</summary>
        public int pick => Mine.Pick;
        /// <summary>How many rewards can be claimed.</summary>
        public int ready => Mine.Ready;
        public IReadOnlySet<int> claimed => Mine.Claimed;

        internal Progress Mine { get => progress.Value; set => progress.Value = value; }
    }

    /// <summary>A number of an item or, with an item of 0, an amount of a currency.</summary>
    public sealed record Reward(int id, int pack, int level, int item, int qty, int currency = 0, long amount = 0, string label = "");

    /// <param name="kind">"weapon" or "gear".</param>
    public sealed class Choice(int pack, int item, string kind)
    {
        sealed class Verdict
        {
            public int Ok = -1;
        }

        readonly PerCharacter<Verdict> verdict = new();

        public readonly int pack = pack, item = item;
        public readonly string kind = kind;

        /// <summary>1 when the character can equip it, 0 when not, -1 until the server has told.</summary>
        public int ok { get => verdict.Value.Ok; internal set => verdict.Value.Ok = value; }
    }
}
