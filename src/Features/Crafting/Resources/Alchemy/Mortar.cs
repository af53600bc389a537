/*
 * Turns fresh herbs and Verida into essence, for one chosen herb or for all herbs in turn. Paint
 * settles the chosen herb, works out the most that can be ground, and gives it to the shared
 * Batch, which owns the count, the buttons and the timed run. The Batch calls back here to send
 * one request or to get the plan for everything. Stocks, purse and prices are read anew at each
 * paint and plan.
 */
using Selvane;
using static Qel.Batch;
using static Qel.Garden;
using static Qel.QelResourcesWindow;

namespace Qel;

/// <summary>Fresh herbs and a fee make essence.</summary>
sealed class Mortar : ResourcesPart
{
    readonly Batch grinding = new("GRIND");
    readonly KeyedList<string, AlchemyPlant> grindRows;
    string grindSel = "";

    public Mortar(Wiring wiring, Element root, IResources resources) : base(root, resources)
    {
        grindRows = Rows<string, AlchemyPlant>("rs_mplants", "family", static herb => herb.key, PaintHerbRow, herb => ChooseHerb(herb.key));
        // The request reads grindSel when it is sent, so it follows the herb chosen by then.
        grinding.Bind(wiring, Need("rs_grinding"), times => LiveAlchemy?.Grind(grindSel, times), PlanGrindAll, resources.PaintSoon);
    }

    /// <summary>
    /// At least 1, because GrindMax and IsGrindable rely on it and GrindMax divides by it.
    /// </summary>
    public static int GrindRatio => Math.Max(1, Alchemy?.MortarRatio ?? 1);

    static long GrindFee => Math.Max(0, Alchemy?.MortarFee ?? 0);

    static IEnumerable<AlchemyPlant> Herbs => LiveAlchemy?.Plants.Where(IsHerb) ?? [];

    /// <summary>Whether there are herbs enough, whatever the purse says.</summary>
    bool IsGrindable(AlchemyPlant herb) => Have(herb.freshTid) >= GrindRatio;

    /// <summary>
    /// Prefers a herb with enough in stock, then the first herb of all, then an empty key when
    /// there are none.
    /// </summary>
    string FirstGrindable() => (Herbs.FirstOrDefault(IsGrindable) ?? Herbs.FirstOrDefault())?.key ?? "";

    /// <summary>
    /// The smaller of what the purse and the herbs allow. With a purse of 100, a fee of 30, a ratio
    /// of 5 and 25 herbs, that is min(3, 5) = 3. Without a fee the herbs alone decide, and nothing
    /// is divided by zero.
    /// </summary>
    int GrindMax(AlchemyPlant herb, long purse) =>
        (int)Math.Clamp(GrindFee > 0 ? purse / GrindFee : int.MaxValue, 0, Have(herb.freshTid) / GrindRatio);

    /// <summary>
    /// The count goes back to following the most, or a number set for the previous herb would carry
    /// over.
    /// </summary>
    public void ChooseHerb(string key)
    {
        grindSel = key;
        grinding.FollowMost();
    }

    /// <summary>Ends the grinding: nothing more is sent.</summary>
    public void CallOff() => grinding.CallOff();

    /// <summary>The steps that grind all herbs. When the purse does not pay for all, the first of the list are served first.</summary>
    IEnumerable<Action> PlanGrindAll()
    {
        // A local tally: the real purse changes only after requests are answered, while the Batch
        // draws the whole plan into its queue before the first is sent.
        var purse = Purse(Verida);
        foreach (var herb in Herbs)
        {
            if (GrindMax(herb, purse) is not (> 0 and var times)) continue;
            purse -= times * GrindFee;
            yield return () => LiveAlchemy?.Grind(herb.key, times);
        }
    }

    public void Paint()
    {
        // Keeps the choice while it is still a herb, even one that has run short, so the selection
        // does not jump during grinding.
        if (PlantOf(grindSel) is not { } chosen || !IsHerb(chosen)) grindSel = FirstGrindable();
        grindRows.Show(Herbs);
        var herb = PlantOf(grindSel);
        Show("rs_mort_bench", herb is not null);
        if (herb is null) return;

        var fresh = Have(herb.freshTid);
        SetPlain("rs_mort_n", herb.name);
        SetPlain("rs_mort_f", $"grinds into {herb.name} Essence");
        PlantArt(Need("rs_mfresh_ico"), herb);
        ItemOrPlant(Need("rs_mess_ico"), herb.essenceTid, herb);
        Need("rs_mfresh_glow").Style.Tint = Need("rs_mess_glow").Style.Tint = PlantTint(herb);
        SetPlain("rs_mfresh_n", QelNum.N(fresh));
        SetPlain("rs_mess_n", QelNum.N(Have(herb.essenceTid)));
        Need("rs_mfresh").Classes.Set("rs__step--zero", fresh == 0);
        SetPlain("rs_mratio", $"{GrindRatio} : 1");
        SetPlain("rs_mnote",
            $"{SelvaneInventoryItem.FirstCharToUpper(Count(GrindRatio))} Fresh herbs and {QelNum.N(GrindFee)} Verida make one Essence.");

        grinding.Paint(GrindMax(herb, Purse(Verida)), canMakeAny: Herbs.Any(IsGrindable));
        // Must follow grinding.Paint, which sets the Times that this sentence reads.
        grinding.Explain(
            W("of your"), N(fresh), W("Fresh into"), N(grinding.Times, jade: true), W("Essence for"), N(grinding.Times * GrindFee), W("Verida"));
    }

    void PaintHerbRow(Element row, AlchemyPlant herb)
    {
        row.Classes.Set("rs__fam--on", herb.key == grindSel);
        row.Classes.Set("rs__fam--ready", IsGrindable(herb));
        PlantArt(row.Need("ico"), herb);
        SetPlain(row, "n", herb.name);
        SetPlain(row, "s", $"{QelNum.N(Have(herb.freshTid))} Fresh  ·  {QelNum.N(Have(herb.essenceTid))} Essence");
    }
}
