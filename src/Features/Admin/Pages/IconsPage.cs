/*
 * Gives each kind of icon a counter, a bar and a button that starts or stops its IconChain. Start
 * asks for a batch, and the server's answer event calls GoOn, which asks for the next one or
 * stops. The chains go on while the page is hidden; only the painting waits until it is shown.
 */
using Selvane;
using static System.FormattableString;

namespace Qel;

/// <summary>Counts the icons that the client has, and fetches the missing ones in batches.</summary>
sealed class IconsPage : AdminPage
{
    readonly IconChain[] chains = IconChain.ForEachKind();

    readonly TextField icPart;

    public IconsPage(QelAdminWindow console, Wiring wiring) : base(console, "adm_page_icons")
    {
        icPart = Need<TextField>("adm_ic_part");
        foreach (var chain in chains)
        {
            wiring.Click(Need<Button>($"adm_ic_{chain.Name}_b"), () => Toggle(chain));
            wiring.Event(chain.Answered, () =>
            {
                chain.GoOn(PartCount);
                if (IsShown) PaintIconCounts();
            });
        }
    }

    /// <summary>
    /// Zero, a negative number and the fallback 0 all give the usual batch of 5.
    /// </summary>
    int PartCount => ParseInt(icPart, 0) is >= 1 and var batch ? batch : IconChain.UsualBatch;

    public override void Show() => PaintIconCounts();

    void Toggle(IconChain chain)
    {
        if (chain.Count is not var (loaded, total)) return;
        // Tested before IsRunning; a kind with no entries, 0 of 0, also counts as complete.
        if (loaded == total) Console.Foot(chain.AllThere);
        else if (chain.IsRunning) chain.Stop();
        else chain.Start(PartCount);
        PaintIconCounts();
    }

    void PaintIconCounts()
    {
        foreach (var chain in chains)
        {
            var count = chain.Count;
            Need<Label>($"adm_ic_{chain.Name}_v").Text = count is var (loaded, total) ? Invariant($"{loaded} / {total}") : "- / -";
            Need<Label>($"adm_ic_{chain.Name}_t").Text = chain.IsRunning ? "STOP" : "LOAD";
            // A total of 0 gives an empty bar instead of a division by zero; 30 of 120 gives 25
            // percent.
            Need<Element>($"adm_ic_{chain.Name}_f").Style.Width = Length.Percent(count is (var part, > 0 and var whole) ? 100f * part / whole : 0);
        }
    }
}
