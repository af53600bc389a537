/*
 * Raises an item by one stone, with an optional aid and voucher, and shows chance, failure and
 * cost beforehand. The item sits in the base page's place; stone, aid and aid2 are places of this
 * page, and their items go into each quote and send. Paint takes its figures from the altar's
 * answer where there is one, and otherwise from local tables, or says that it is still asking.
 * OfferOf fills the pickers and keeps aid and voucher from being of one kind. Remember notes the
 * names of what will be spent, and Read weighs the item's new level against the old one and the
 * server's result.
 */
using static Qel.AltarItems;
using static Qel.AltarOdds;
using static Qel.ForgeWords;
using static Qel.QelForgeWindow;
using static Qel.QelNum;
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

/// <summary>Stone and aids, and beside them all that a player must know before the button: chance, failure and fee.</summary>
sealed class UpgradePage : PricedPage
{
    const string AllIsSpent = "The stone, the aids and the fee are spent whatever the roll.";
    /// <summary>
    /// The two ends of one range: Gains joins them into a single line and skips them among the
    /// other stats.
    /// </summary>
    const string LeastDamage = "dmg-base", MostDamage = "dmg-max";

    readonly AltarPrice price;
    /// <summary>
    /// Each holds an oid and finds its item from it, so the item can be null though an oid was
    /// laid.
    /// </summary>
    readonly AltarPlace stone = new(), aid = new(), aid2 = new();
    readonly KeyedList<string, Fact> breakdown;

    public UpgradePage(Wiring wiring, Element root, AltarPlace place, AltarPrice price, IForge forge) : base(root, place, price, forge)
    {
        this.price = price;
        breakdown = ForgeKit.FactList(Parts["fg_brk"]);
        WireSlot("fg_stone", stone, Picker.PickStone);
        WireSlot("fg_aid", aid, Picker.PickAid);
        WireSlot("fg_aid2", aid2, Picker.PickAid2);

        // The item is read through a lambda, so the tile follows later changes of the slot. The
        // part named with "_i" must exist for each slot.
        void WireSlot(string name, AltarPlace slot, Picker picker) =>
            ForgeKit.WireTile(wiring, Parts[name], Parts[$"{name}_i"], () => slot.Item, () => forge.OpenPicker(picker));
    }

    Item? Stone => stone.Item;
    Item? Aid => aid.Item;
    Item? Aid2 => aid2.Item;

    protected override string Verb => "UPGRADE";
    protected override bool IsReady => Enchantable(Cur) && Stone is not null;
    /// <summary>
    /// Covers the aids alone, since a missing stone already fails IsReady. Aids are optional, so
    /// their loss would not show there.
    /// </summary>
    protected override bool IsAllAtHand => aid.IsAsLaid && aid2.IsAsLaid;

    public override Choice Chosen => new(KindEnchant, Place.Oid, Level, stoneOid: stone.Oid, aidOid: aid.Oid, aid2Oid: aid2.Oid);

    protected override (Picker, int)? MissingSlot => IsReady ? null : (Picker.PickStone, 0);

    /// <summary>
    /// An item without a ladder is told so before its level or stone is looked at; asking for a
    /// stone would lead nowhere.
    /// </summary>
    protected override Step? MissingPiece => Cur switch
    {
        null => new("CHOOSE THE ITEM", IsLive: true),
        { enchantId: < 1 } => new("CANNOT BE UPGRADED", Message: "This item has no upgrade ladder."),
        { enchantLeval: >= TopRung } => new("AT +15"),
        _ when Stone is null => new("CHOOSE A STONE", IsLive: true),
        _ => null,
    };

    /// <summary>
    /// Sets the oids as given, without the check of kinds that LayAid makes.
    /// </summary>
    public void Lay(long stoneOid, long aidOid, long aid2Oid)
    {
        stone.Oid = stoneOid;
        aid.Oid = aidOid;
        aid2.Oid = aid2Oid;
    }

    public override void DropWhatIsGone()
    {
        stone.DropWhatIsGone();
        aid.DropWhatIsGone();
        aid2.DropWhatIsGone();
    }

    protected override void AskPrice(Item item) => Src.EnchantQuote(item, Stone, Aid, Aid2);
    protected override void Send(Item item) => Src.Enchant(item, Stone, Aid, Aid2);

    public override void Paint()
    {
        var altar = price.Live;
        // The local table's rate for this stone and level, used wherever the altar has not
        // answered.
        var rate = TableRate(StoneGrade(Stone), Level);
        PaintSlot("fg_stone", Stone, StoneLine(rate));
        PaintSlot("fg_aid", Aid,
            Aid is null ? ("Optional · protects or helps", null) : AidLine(Aid, altar?.qelAidOk, altar?.qelAidRule));
        // The altar's error appears in this slot only if it refuses both the voucher and the whole
        // upgrade.
        PaintSlot("fg_aid2", Aid2,
            Aid2 is null ? ("Optional · a fee cut or a chance boost", null)
            : altar is { qelAid2Ok: false, qelOk: false } ? (altar.qelError, false)
            : AidLine(Aid2, altar?.qelAid2Ok, altar?.qelAid2Rule));

        var isWhole = HasTarget && Stone is not null;
        // The local rate needs both item and stone; otherwise NoRate leads to the dash below.
        var chance = altar?.qelChance ?? (isWhole ? rate : NoRate);
        // While the altar is being asked, dots stand in place of the local rate. A negative chance
        // is no percentage and shows as a dash.
        Parts.Set("fg_chance_v", altar is null && price.IsPending ? "…" : chance >= 0 ? $"{chance}%" : "—");
        // A negative chance from the altar is marked as a refusal; the idle mark is only for the
        // time without an answer.
        Parts.Mark("fg_chance_v", "odds__big--no", altar is { qelChance: < 0 });
        Parts.Mark("fg_chance_v", "odds__big--idle", altar is null && (price.IsPending || chance < 0));
        breakdown.Show(isWhole ? Breakdown(Stone!, altar?.qelBaseChance ?? rate) : []);
        PaintFailure(isWhole);
        Parts.Set("fg_spent", string.Join("  ·  ", Spent()));
        Parts.Set("fg_fee_s", FeeNote());
        Parts.Mark("fg_fee_s", "odds__sub--no", price.Poor || price.IsClosed);
    }

    /// <summary>The line of a slot, and whether what it holds will do; null where there is nothing to say.</summary>
    (string Line, bool? Fits) StoneLine(int rate)
    {
        var cannot = $"Cannot take +{Level} to +{Level + 1}";
        if (Stone is null) return (HasTarget ? "Required · tap to choose" : "Choose the item first", null);
        if (price.Live is { } altar)
        {
            // A negative chance or base means that this stone cannot take the step, and it is told
            // before the stone's own fitness.
            var line = altar.qelChance < 0 || altar.qelBaseChance < 0 ? cannot
                : altar.qelStoneOk ? $"Base {altar.qelBaseChance} % at +{Level}"
                : "Not an Altar stone";
            return (line, altar is { qelBaseChance: >= 0, qelStoneOk: true });
        }
        // AtTheTop and Refuses are special rates, so they are caught before the rate is put into
        // words. A rate below 1 gets no mark either way.
        return !HasTarget ? ("Choose the item for its rate", null)
            : rate == AtTheTop ? ("The item is at +15", null)
            : rate == Refuses ? (cannot, false)
            : ($"Base {TableWords(rate)} at +{Level}", rate >= 1 ? true : null);
    }

    /// <summary>
    /// The altar's rule is quoted only when it accepts the aid and gives one. Only a plain false
    /// marks the slot; null means no answer yet and stays neutral.
    /// </summary>
    static (string Line, bool? Fits) AidLine(Item aid, bool? isAccepted, string? rule) =>
        (isAccepted is true && rule is { Length: > 0 } ? Cap(rule) : AidWords(AidKind(aid)), isAccepted is false ? false : null);

    /// <summary>
    /// Part names are built from the slot's name, so a slot needs all of these suffixes. Fits has
    /// three states: the text turns "ok" only on true, while the slot itself lights up for an item
    /// unless Fits is false.
    /// </summary>
    void PaintSlot(string slot, Item? item, (string Line, bool? Fits) state)
    {
        Wells.Fill(Parts[$"{slot}_ico"], item);
        Parts.Set($"{slot}_n", item?.ShownName ?? "Empty");
        Parts.Set($"{slot}_s", state.Line);
        // A null item fails the comparison, so an empty slot and a single piece both show no
        // count.
        Parts.Set($"{slot}_m", item?.count >= 2 ? $"×{N(item.count)}" : "");
        Parts.Show($"{slot}_plus", item is null);
        Parts.Show($"{slot}_i", item is not null);
        Parts.Mark($"{slot}_s", "slot__s--ok", state.Fits is true);
        Parts.Mark($"{slot}_s", "slot__s--no", state.Fits is false);
        Parts.Mark(slot, "slot--on", item is not null && state.Fits is not false);
        Parts.Mark(slot, "slot--no", state.Fits is false);
    }

    Fact[] Breakdown(Item stone, int baseChance) =>
    [
        new($"{QelLocalize.T(stone.name.Or("Stone"))} {QelLocalize.T($"at +{Level}")}", baseChance < 0 ? "refuses" : $"{baseChance}"),
        new("The urn", price.Live is { } altar ? $"+{altar.qelUrn}" : price.IsClosed ? "—" : "…"),
        new("Aids", (RateUpWords(Aid) + RateUpWords(Aid2)).Trim().Or("none")),
    ];

    /// <summary>
    /// Failure comes from the altar's accepted answer, or from ClientFail when the altar is closed
    /// and both item and stone are there. Otherwise it is null, and the text gives the refusal, the
    /// next thing to choose, or the wait.
    /// </summary>
    void PaintFailure(bool isWhole)
    {
        var fail = price.Accepted?.qelFail ?? (price.IsClosed && isWhole ? ClientFail(Level, Aid, Aid2) : null);
        Parts.Set("fg_fail_s",
            fail is not null ? Cap(FailWords(fail, Level))
            : price.Refused ? price.Refusal
            : !HasTarget ? "Choose the item, then a stone."
            : !isWhole ? "Choose a stone."
            : "Asking the altar…");
        Parts.Mark("fg_fail", "fail--break", fail == "break");
        // Warns of outcomes between harmless and breaking, such as a reset, and of a refusal when
        // no outcome is known.
        Parts.Mark("fg_fail", "fail--warn", fail is null ? price.Refused : fail is not ("none" or "break"));
        Parts.Mark("fg_fail", "fail--idle", fail is null && !price.Refused);
    }

    IEnumerable<string> Spent()
    {
        // Without an altar answer the stone counts as spent; only an explicit "kept" leaves it
        // out.
        if (price.Altar is not { qelStoneKept: true }) yield return (Stone?.name).Or("the stone");
        if (Aid is { } aid) yield return aid.name.Or("the aid");
        if (Aid2 is { } voucher) yield return voucher.name.Or("the voucher");
        // A sum needs an altar answer, and a closed altar takes it from ClientFee. Without an
        // answer there are only words.
        yield return price.Altar is null ? price.IsPending ? "the fee (asking…)" : "the fee"
            : Money(price.IsClosed ? ClientFee(Cur, Level, Aid, Aid2) : price.Cost, VeridaId);
    }

    /// <summary>
    /// The two guarded arms ignore the value switched on, so they also hold when it is null. They
    /// come first because a closed altar or a lack of money matters more than a changed fee.
    /// </summary>
    string FeeNote() => price.Altar switch
    {
        _ when price.IsClosed => ClosedWords,
        _ when price.Poor => price.Shortfall,
        { qelStoneKept: true } => "Abate keeps the stone.",
        { } altar when altar.qelFee != altar.qelFeeBase => $"Fee was {N(altar.qelFeeBase)}",
        _ => "",
    };

    public override Outlook OutlookOf(Item item)
    {
        // No next level at the top rung. Below it the altar's level on success wins, then a quoted
        // level of 0 or more, then one step up: +4 shows +5.
        int? next = item.enchantLeval >= TopRung ? null
            : price.Accepted?.LevelOnSuccess ?? (price.Quoted is { nextLevel: >= 0 } plain ? plain.nextLevel : item.enchantLeval + 1);
        return new($"{Family(item).ToUpperInvariant()}  ·  {(IsWorn(item) ? "WORN" : "IN BAG")}", next,
            price.Quoted is { } quoted ? [.. Gains(item, quoted.stats)] : null);
    }

    /// <summary>The damage first.</summary>
    static IEnumerable<string> Gains(Item item, List<StatLine> stats)
    {
        // The last entry of a name wins. A stat not quoted keeps its present value, so a quote
        // with only one end of the damage still gives a full range.
        long Next(string name) => stats.FindLast(stat => stat.name == name)?.value ?? StatNow(item, name);

        if (stats.Exists(stat => stat.name is LeastDamage or MostDamage))
        {
            var now = $"{N(StatNow(item, LeastDamage))}–{N(StatNow(item, MostDamage))}";
            yield return $"{QelLocalize.T("Damage")}  {now}  →  {N(Next(LeastDamage))}–{N(Next(MostDamage))}";
        }
        // Damage is already told above. Other stats appear only when they change.
        foreach (var (name, value) in stats)
            if (name is not (LeastDamage or MostDamage) && value != StatNow(item, name))
                yield return $"{QelLocalize.T(QelTooltip.StatName(name))}  {Figure(name, StatNow(item, name))}  →  {Figure(name, value)}";
    }

    /// <summary>
    /// The aid list leaves out only the very piece laid as voucher, while the voucher list leaves
    /// out the aid's whole kind. An aid of the voucher's kind can therefore be picked, and LayAid
    /// then empties the voucher slot.
    /// </summary>
    public override Offer OfferOf(Picker slot, int index) => slot switch
    {
        Picker.PickStone => new(
            "CHOOSE A STONE", IsStone,
            stone => HasTarget ? $"Base {TableWords(TableRate(StoneGrade(stone), Level))} at +{Level}" : "Choose the item for its rate",
            "No Altar Stone in your bag.", stone.Oid, stone.Lay),
        Picker.PickAid => new(
            "CHOOSE AN AID", one => IsAid(one) && Oid(one) != aid2.Oid, one => AidWords(AidKind(one)),
            "No Altar Aid in your bag.", aid.Oid, LayAid) { None = "No aid" },
        Picker.PickAid2 => new(
            "CHOOSE A VOUCHER", one => IsVoucher(one) && AidKind(one) != AidKind(Aid), one => AidWords(AidKind(one)),
            "No fee-cut or chance-boost aid in your bag.", aid2.Oid, aid2.Lay) { None = "No voucher" },
        _ => new(
            "CHOOSE THE ITEM TO UPGRADE", Enchantable, item => Family(item) + (item.enchantLeval > 0 ? $"  ·  +{item.enchantLeval}" : ""),
            "Nothing in your bag can be upgraded.", Place.Oid, Place.Lay) { EmptyWorn = "Nothing you wear can be upgraded." },
    };

    /// <summary>Two of one kind do not help each other.</summary>
    void LayAid(long oid)
    {
        // Laid first, because Aid must already be the new piece when its kind is compared.
        // Clearing with 0 leaves the voucher alone.
        aid.Lay(oid);
        if (oid != 0 && Aid2 is { } voucher && AidKind(voucher) == AidKind(Aid)) aid2.Oid = 0;
    }

    protected override Stakes StakesOf(string item)
    {
        var altar = price.Altar;
        var isBreaking = altar?.qelFail == "break";
        var chance = altar is null ? "—" : altar.qelChance < 0 ? "REFUSED" : $"{altar.qelChance} %";
        var failure = altar is null ? "—" : FailWords(altar.qelFail, Level);
        // Chance and failure stay as dots until the price is told. A chance of 50 is coloured
        // "up", 49 "no".
        List<Fact> facts =
        [
            new("STONE", Stone?.name ?? "—"),
            new("AID", Aid?.name ?? "none"),
            new("VOUCHER", Aid2?.name ?? "none"),
            new("CHANCE", price.IsTold ? chance : "…", altar is null ? "" : altar.qelChance > 49 ? "up" : "no"),
            new("FEE", price.Fee),
            new("IF IT FAILS", price.IsTold ? failure : "…", altar is { qelFail: not "none" } ? "no" : "up"),
        ];
        var subject = $"{item}  ·  +{Level}  →  {(altar is null ? "next" : $"+{altar.LevelOnSuccess}")}";
        // A possible break gets its own title, the item's name in the warning, and the grave form;
        // other failures share the plain one.
        return isBreaking
            ? new("UPGRADE?  THE ITEM CAN BREAK", subject, facts, $"A FAILED ROLL DESTROYS {item.ToUpperInvariant()}. {AllIsSpent}",
                $"RISK IT  ·  {N(price.Cost)}", IsGrave: true)
            : new("UPGRADE?", subject, facts, AllIsSpent + (altar is { qelStoneKept: true } ? " Abate keeps the stone." : ""), GoCaption);
    }

    /// <summary>
    /// Keeps names, not items, since the stone and aids may be gone by the time Read words the
    /// verdict.
    /// </summary>
    protected override Snapshot Remember(Snapshot now) => now with
    {
        stoneName = Stone?.name,
        aids = [.. new[] { Aid, Aid2 }.OfType<Item>().Select(static aid => aid.name)],
    };

    /// <summary>The spent stone may well be told before the raised item is.</summary>
    protected override Verdict? Read(Item? item, Snapshot was, Ending ending)
    {
        var done = ending.Done;
        var spent = string.Concat(was.aids.Select(static aid => $"\n{aid} was spent."));
        // The stone's line goes before those of the aids, each on a new line. It says "kept" only
        // if the server's result does.
        if (was.stoneName is { Length: > 0 }) spent = $"\n{was.stoneName} was {(done is { stoneKept: true } ? "kept" : "spent")}.{spent}";
        // A missing item is "destroyed" only if the result says both break and destroyed. A result
        // that does not speak of destruction gives null until the timeout, as the item may yet
        // appear.
        if (item is null)
            return done is { result: "break", destroyed: true }
                ? Verdict.Lost("DESTROYED", $"{done.itemName.Or("the item")} broke at +{was.level} and is gone.{spent}")
                : done is null or { destroyed: true } || ending.IsTimedOut ? Verdict.ItemIsGone : null;

        var name = item.ShownName;
        var level = item.enchantLeval;
        // Waits while the bag and the result disagree. If the result says +8 and the item still
        // shows +7, there is no verdict yet; the same holds if it is said to be destroyed but is
        // here. Without a result, some change must have been seen first.
        if (done is null ? !ending.HasSeenChange : done.destroyed || done.level >= 0 && done.level != level) return null;
        // From +6 to +8 is more than one step, so the note on two rungs is added.
        if (level > was.level)
            return Verdict.Won(
                $"SUCCESS  ·  +{level}", $"{name} is now +{level}{(level > was.level + 1 ? " (two rungs at once)" : "")}.{spent}");
        // Must come before the next test, which would also catch a fall to +0 and call it a mere
        // drop.
        if (done?.result == "reset" || level == 0 && was.level > 0)
            return Verdict.Lost("FAILED  ·  RESET TO +0", $"{name} fell from +{was.level} to +0.{spent}");
        if (level < was.level) return Verdict.Lost($"FAILED  ·  NOW +{level}", $"{name} fell from +{was.level} to +{level}.{spent}");
        // Reached only when the level is unchanged, since higher and lower levels have returned
        // above.
        var lost = was.aids.Count == 0 ? "Only the fee" : "The fee";
        return Verdict.Lost($"FAILED  ·  STAYS +{level}", $"{name} stays +{level}. {lost} was lost.{spent}");
    }
}
