/*
 * Turns crystals into the next grade for one chosen family and grade, or for all families at once.
 * The fields fam and tier hold the choice; the family rows and the steps set it, and Paint and the
 * batch read it. The batch in refining runs Refine for the chosen number of times or works through
 * PlanRefineAll. When the server reports a result, OnRefined says so and has the batch follow the
 * new most.
 */
using static Qel.Batch;
using static Qel.QelMineNet;

namespace Qel;

/// <summary>Five crystals of one grade make one of the next.</summary>
sealed class RefineryPage : ResourcesPage
{
    const int RefineRatio = 5;

    /// <summary>
    /// The index is the grade, and also the place of its item in a family's tids.
    /// </summary>
    static readonly string[] Grades = ["Rough", "Cut", "Radiant", "Divine"];

    readonly Batch refining = new("REFINE");
    readonly IResources resources;
    readonly KeyedList<string, Family> famRows;
    readonly Element[] steps;
    readonly FoundationAsks asks;
    string fam = "";

    /// <summary>The grade that is made, of the one below it.</summary>
    int tier = 1;

    public RefineryPage(Wiring wiring, Element root, IResources resources) : base(root, resources)
    {
        this.resources = resources;
        famRows = Rows<string, Family>("rs_fams", "family", static family => family.key, PaintFamily, family => ChooseFamily(family.key));
        steps = [.. Enumerable.Range(0, Grades.Length).Select(grade => Need($"rs_step_{grade}"))];
        // A step is pressed as the source: Rough, step 0, selects grade 1. The last step makes
        // nothing further and gets no click.
        foreach (var grade in Tiers) Click(wiring, $"rs_step_{grade - 1}", () => ChooseTier(grade));
        // fam and tier are read when the batch runs this, not when it is bound.
        refining.Bind(wiring, Need("rs_refining"), times => Refine(fam, tier, times), PlanRefineAll, resources.PaintSoon);
        asks = new(wiring, root, resources);
    }

    /// <summary>
    /// Keys without a family are skipped, and so are families that are not crystals.
    /// </summary>
    static IEnumerable<Family> CrystalOrder() => FamilyOrder.Select(FamilyOf).OfType<Family>().Where(static family => family.IsCrystal);

    /// <summary>Every grade that can be made of another.</summary>
    static IEnumerable<int> Tiers => Enumerable.Range(1, Grades.Length - 1);

    /// <summary>
    /// Whole division: 14 crystals allow 2 steps and leave 4. The grade must be at least 1, as the
    /// one below it is looked up.
    /// </summary>
    int MaxTimes(Family family, int grade) => Have(family.tids[grade - 1]) / RefineRatio;

    /// <summary>The steps that can be made now. The yield of one is not counted towards the next.</summary>
    int Refinable(Family family) => Tiers.Sum(grade => MaxTimes(family, grade));

    /// <summary>
    /// Prefers a family with something to refine, then takes the first crystal, and gives an empty
    /// key if there is none.
    /// </summary>
    string FirstReady() => (CrystalOrder().FirstOrDefault(family => Refinable(family) > 0) ?? CrystalOrder().FirstOrDefault())?.key ?? "";

    public override string TabLine =>
        CrystalOrder().Sum(Refinable) is > 0 and var refines ? $"{refines} TO REFINE" : "NOTHING TO REFINE";

    public override void Dismissed() => refining.CallOff();

    /// <summary>The server has made some of the next grade.</summary>
    public void OnRefined(string family, int grade, int count)
    {
        // The bounds keep the lookup in Grades valid and leave out grade 0, which is not made
        // here. The batch is brought up to date in either case.
        if (grade > 0 && grade < Grades.Length && count > 0)
            resources.Say($"Made {count} {Grades[grade]} {FamilyOf(family)?.name ?? "crystal"}.", warn: false);
        refining.FollowMost();
    }

    /// <summary>
    /// A new family starts again from its lowest step.
    /// </summary>
    public void ChooseFamily(string key)
    {
        fam = key;
        ChooseTier(1);
    }

    void ChooseTier(int grade)
    {
        tier = grade;
        refining.FollowMost();
    }

    /// <summary>
    /// One action for each family and grade with at least five crystals below it. The query is
    /// lazy: the counts are read as it is walked, and each action keeps its own number.
    /// </summary>
    IEnumerable<Action> PlanRefineAll() =>
        from family in CrystalOrder()
        from grade in Tiers
        let times = MaxTimes(family, grade)
        where times > 0
        select new Action(() => Refine(family.key, grade, times));

    public override void Paint()
    {
        // Also replaces a chosen key that no longer names a family.
        if (FamilyOf(fam) is null) fam = FirstReady();
        famRows.Show(CrystalOrder());
        var family = FamilyOf(fam);
        asks.Paint(family);
        Show("rs_ref_bench", family is not null);
        if (family is null) return;

        SetPlain("rs_ref_n", family.name);
        SetPlain("rs_ref_f", FoundationAsks.Feeds(family) is { Length: > 0 } slots ? $"feeds your {slots} Foundation" : "");
        foreach (var (grade, step) in steps.Index())
        {
            var tid = family.tids[grade];
            // With tier at 2, Cut is marked as the source and Radiant as the result.
            step.Classes.Set("rs__step--src", grade == tier - 1);
            step.Classes.Set("rs__step--dst", grade == tier);
            step.Classes.Set("rs__step--zero", Have(tid) == 0);
            step.Need($"{step.Name}_glow").Style.Tint = Ruzize.Tint(family);
            SetIcon(step.Need($"{step.Name}_ico"), tid);
            SetPlain(step, $"{step.Name}_n", QelNum.N(Have(tid)));
        }
        // The second argument looks at all families, so there may be something to make even if the
        // chosen one has nothing.
        refining.Paint(MaxTimes(family, tier), canMakeAny: CrystalOrder().Any(other => Refinable(other) > 0));
        refining.Explain(
            W("of your"), N(Have(family.tids[tier - 1])), W($"{Grades[tier - 1]} into"), N(refining.Times, jade: true), W(Grades[tier]));
    }

    void PaintFamily(Element row, Family family)
    {
        row.Classes.Set("rs__fam--on", family.key == fam);
        row.Classes.Set("rs__fam--ready", Refinable(family) > 0);
        SetIcon(row.Need("ico"), family.tids[1]);
        SetPlain(row, "n", family.name);
        SetPlain(row, "s", FoundationAsks.Feeds(family) is { Length: > 0 } slots ? slots : "Rough to Divine");
    }
}
