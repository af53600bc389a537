/*
 * Fills the store with invented packs, rewards, choices and progress, writing to the same fields
 * that the server's replies fill and ending with the same announcement. Mock sets the packs, the
 * numbered rewards and the choices first and the character's standing after them, since the claims
 * and the ready count are worked out from the rewards. MockRewards and MockChoices build their
 * lists with small local helpers.
 */
namespace Qel;

// A book to look at the store's pages without a server. Its items are those of the practice realm.
public static partial class QelStarterPacks
{
    /// <summary>
    /// Each run counts up from its first number and must end before the next begins: 13 weapons
    /// take 23501 to 23513, and gear starts at 23521.
    /// </summary>
    const int FirstMockWeapon = 23501, FirstMockGear = 23521, FirstMockJewel = 23531, FirstMockSkin = 23551;
    const int MockPet = 23541, MockBag = 23542, FirstMockCoinChest = 23543, LastMockClaimedLevel = 59;

    static readonly int[] mockGifts = [1301, 1302, 12001, 505103, 505396, 8001];

    /// <param name="active1">The first pack is open, and all of it claimed.</param>
    /// <param name="held3">Passes of the third in the bags.</param>
    public static void Mock(int level, bool active1, int held3)
    {
        packs =
        [
            new() { id = 1, name = "Starter Pack I", passItem = 508870, price = 995, enchant = 13, minLevel = 10 },
            new() { id = 2, name = "Starter Pack II", passItem = 508871, price = 2995, enchant = 13, minLevel = 40 },
            new() { id = 3, name = "Starter Pack III", passItem = 508872, price = 4995, enchant = 15, minLevel = 80 },
            new() { id = 4, name = "Starlight Skin Pass", passItem = 508877, price = 1499, minLevel = 1 },
        ];
        // Rewards are built with id 0 and numbered here from 1 by their place, because claims are
        // kept by id.
        Rewards = [.. MockRewards().Select(static (reward, place) => reward with { id = place + 1 })];
        Choices = [.. MockChoices()];
        foreach (var pack in packs) pack.Mine.Held = pack.id == 3 ? held3 : 0;
        if (active1) packs[0].Mine = new() { Active = true, Held = 0, Pick = FirstMockWeapon, Claimed = [.. Of(1).Select(IdOf)] };

        Mine.Level = level;
        Mine.Enabled = true;
        Mine.Heard = true;
        BookRev = 1;
        // At level 75 the rungs 10 to 50 are claimed while 60 and 70 stay open, so FreeReady
        // becomes 2.
        Mine.FreeClaimed = [.. Of(FreePack).Where(reward => reward.level <= Math.Min(level, LastMockClaimedLevel)).Select(IdOf)];
        // StateOf reads Level and FreeClaimed, so both must be set by now.
        Mine.FreeReady = Of(FreePack).Count(static reward => StateOf(reward) == Ready);
        Announce();

        static int IdOf(Reward reward) => reward.id;
    }

    static IEnumerable<Reward> MockRewards()
    {
        // The gifts start over when the rungs outnumber them: with six gifts, rung 6 gives the
        // first again.
        static IEnumerable<Reward> Ladder(int pack, int first, int rungs) => Enumerable.Range(0, rungs)
            .Select(rung => new Reward(0, pack, first + 10 * rung, mockGifts[rung % mockGifts.Length], 5));
        // Level 0 makes StateOf skip the level test, so these are ready once the pack is active.
        static IEnumerable<Reward> AtOnce(int pack, int first, int pieces, string label) => Enumerable.Range(first, pieces)
            .Select(item => new Reward(0, pack, 0, item, 1, label: label));
        static IEnumerable<Reward> Outfit(int pack) =>
        [
            .. AtOnce(pack, FirstMockGear, 6, "Forbidden Sun Set"),
            .. AtOnce(pack, FirstMockJewel, 4, "Forbidden Sun Accessory Set"),
            .. AtOnce(pack, MockPet, 1, "GM Pet (EXP +50%)"),
        ];

        return
        [
            .. Ladder(FreePack, 10, 12),
            new(0, 1, 0, 0, 0, CURRENCY_DOVOZ, 1000, "1,000 Dovoz"), .. Ladder(1, 10, 5),
            .. Outfit(2), .. AtOnce(2, FirstMockCoinChest, 1, "5,000,000 Verida"),
            .. Outfit(3), .. AtOnce(3, MockBag, 1, "Supreme PETA (30 bag slots)"), .. AtOnce(3, FirstMockCoinChest + 1, 1, "10,000,000 Verida"),
            .. Ladder(2, 40, 6), .. Ladder(3, 80, 4),
            .. mockGifts[..3].Select(static item => new Reward(0, 4, 0, item, 10)),
        ];
    }

    static IEnumerable<Choice> MockChoices()
    {
        // The first places, as many as "fitting" says, get 1 and the others 0, so no choice keeps
        // the -1 of an unanswered one.
        static IEnumerable<Choice> Offer(int pack, string kind, int first, int count, int fitting) => Enumerable.Range(0, count)
            .Select(place => new Choice(pack, first + place, kind) { ok = place < fitting ? 1 : 0 });

        return
        [
            .. Enumerable.Range(1, 3).SelectMany(static pack => Offer(pack, "weapon", FirstMockWeapon, 13, fitting: 7)),
            .. Offer(3, "gear", FirstMockGear, 6, fitting: 6),
            .. Offer(4, "weapon", FirstMockSkin, 11, fitting: 3),
        ];
    }
}
