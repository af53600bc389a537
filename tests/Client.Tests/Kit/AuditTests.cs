/*
 * Runs the two layout audits over one box whose children are sized just inside or outside the
 * limits, and compares the start of each report. The audits overlap only in part: the window audit
 * names the small font, the layout audit the collapsed element.
 */
using Qel;

namespace Tests.Kit;

public class AuditTests
{
    [Fact]
    public void Each_audit_finds_what_lies_beyond_its_limits() => KitScreen.Show("""
        <Element name="box">
          <Label name="tiny" text="Lamp"/> <Button name="low"/> <Button name="high"/> <Element name="wide"/>
          <Element name="flat"><Element/><Element/></Element>
        </Element>
        """, async (game, root) =>
    {
        var box = root.Need("box").Put(0, 0, 200, 400);
        // A height of 90 is too low for a button and 96 is enough, so "high" must not be reported.
        // "wide" passes its 200 wide parent by 4, and "flat" has children but no height.
        foreach (var (name, width, height) in ((string, float, float)[])
                 [("tiny", 100, 14), ("low", 100, 90), ("high", 100, 96), ("wide", 204, 10), ("flat", 100, 0)])
            (box.Need(name).Style.Width, box.Need(name).Style.Height) = (width, height);
        box.Need("tiny").Style.FontSize = 18;
        await game.Frames(2);

        List<string> defects = [], findings = [];
        QelWindowAudit.AuditTree(box, defects);
        QelLayoutAudit.Walk(box, findings, 0);
        Assert.Equal(["tiny: font-size 18", "tiny: height 14", "low: control height", "wide: spills its"],
            defects.Select(defect => string.Join(' ', defect.Split(' ')[..3])));
        Assert.Equal(["text-squashed", "below-tap-floor", "spills-parent", "collapsed"], findings.Select(finding => finding.Split(' ')[0]));
    });
}
