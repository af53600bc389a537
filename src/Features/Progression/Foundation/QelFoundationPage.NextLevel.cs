/*
 * Shows the next level of the selected foundation and sends the request to raise it.
 * BuildRightPlate must run first, as it makes the two requirement rows that the refreshes use.
 * RefreshSelected then rewrites the whole plate from the client's last report: level and cost,
 * stats, requirements, notice and buttons. The buttons come after the requirements because they
 * read whether a row is short.
 */
using static Qel.QelFoundationClient;

namespace Qel;

// The right plate: what the next level of the chosen foundation gives and takes, and the button that raises it.
public sealed partial class QelFoundationPage
{
    const string Raising = "RAISING…", CompleteLine = "FOUNDATION COMPLETE";

    ReqRow matReq = null!, fosReq = null!;

    /// <summary>
    /// After a raise, the verdict is still that of the level before until a new report arrives, so
    /// a stale price blocks the button as much as a pending request does.
    /// </summary>
    bool MayUpgrade => Ready && Selected is { maxed: false, serverSaysOk: true } && !UpgradePending && !IsPriceStale;

    void BuildRightPlate(Wiring wiring)
    {
        matReq = new(host.Need("fd_material"));
        fosReq = new(host.Need("fd_fossil"));
        wiring.Click(host.Need("fd_upgrade"), OnUpgrade);
        wiring.Click(host.Need("fd_source"), ShowSources);
    }

    void RefreshSelected()
    {
        var slot = Selected;
        Write("fd_name", $"{SlotNames[selected].ToUpperInvariant()} FOUNDATION");
        Write("fd_level", Ready ? $"LEVEL  {slot.level} / {Cap}" : Unknown);
        Write("fd_wait", Ready ? "" : AwaitingLine);
        Write("fd_cost", !Ready ? Unknown : slot.maxed ? "COMPLETE" : FormatNumber(slot.cost));
        host.Need("fd_progress").FillTo(slot.level, Cap);
        // The index reaches into the stat arrays, so the layout may hold no more than StatRows
        // children here.
        foreach (var (index, row) in host.Need("fd_next").Children.Index()) RefreshStat(row, index);

        ShowMaterial(matReq);
        // The material row already says that the foundation is complete, so this one stays blank.
        if (!Ready || slot.maxed) fosReq.Rest(Ready ? "" : AwaitingLine);
        else fosReq.Set(slot.fosTemplateId, slot.fosName, slot.fosCount, otherwise: "NO FOSSIL AT THIS LEVEL");
        RefreshNotice();
        RefreshButtons();
    }

    /// <summary>
    /// With a current value of -10 and a next of -12 for "damage_rec", the row reads "10%" and
    /// "+2%". An unchanged stat shows no gain, and a row without a code is emptied so that nothing
    /// stays from the slot shown before.
    /// </summary>
    void RefreshStat(Element row, int index)
    {
        var code = Selected.statCodes[index];
        var current = Selected.statCurrent[index];
        var gain = Selected.statNext[index] - current;
        if (string.IsNullOrEmpty(code)) WriteStat(row, "", "", "");
        else WriteStat(row, StatLabel(code, index, selected), FormatStatTotal(code, current), gain == 0 ? "" : FormatStatGain(code, gain));
    }

    void ShowMaterial(ReqRow row)
    {
        if (!Ready || Selected.maxed) row.Rest(Ready ? CompleteLine : AwaitingLine);
        else row.Set(Selected.matTemplateId, Selected.matName, Selected.matCount, otherwise: "");
    }

    void RefreshNotice()
    {
        var notice = host.Need<Label>("fd_notice");
        // The first that applies wins: no report yet, a request under way, the last refusal, then
        // a missing level. The refusal is the server's own text, so its markup is escaped.
        notice.Text = !Ready ? "The foundation answers once the server speaks."
            : UpgradePending ? Raising
            : LastError != "" ? RichText.Escape(LastError)
            : MissingLevel();
        notice.Classes.Set("fd-notice--wait", !Ready);
        notice.Classes.Set("fd-notice--work", Ready && UpgradePending);
    }

    /// <summary>The verdict does not say why it is no, so the level is named only to a player who is below it.</summary>
    string MissingLevel()
    {
        var needed = Selected.requiredCharLevel;
        if (Selected.serverSaysOk || Selected.maxed || QelSafeClient.Stat(QelSafeClient.Player, "level") >= needed) return "";
        return $"REQUIRES {(QelLevel.IsRidez(needed) ? QelLevel.Text(needed, upper: true) : $"CHARACTER LEVEL {needed}")}";
    }

    void RefreshButtons()
    {
        var upgrade = host.Need<Button>("fd_upgrade");
        var source = host.Need("fd_source");
        upgrade.Text = UpgradePending ? Raising : "UPGRADE";
        // The page must be refreshed when the client's state changes, or this goes out of date;
        // OnUpgrade therefore asks again.
        upgrade.Enabled = MayUpgrade;
        source.Enabled = !UpgradePending;
        // Points the player to the sources while the bags hold too little of either item.
        source.Classes.Set("k-b--go", matReq.IsShort || fosReq.IsShort);
    }

    void OnUpgrade()
    {
        if (!MayUpgrade) return;
        // The button offers the next level, at another price, as soon as this one is paid.
        Router.CountOnce();
        QelUIAudio.Confirm();
        // The server counts slots from 1, the page from 0.
        Upgrade(selected + 1);
        rig?.HighlightSlot(SlotNames[selected]);
    }

    /// <summary>An item that a level takes, with how many of it the bags hold.</summary>
    sealed class ReqRow(Element root)
    {
        /// <summary>
        /// Set only through Show, so it matches the class on the row.
        /// </summary>
        public bool IsShort { get; private set; }

        /// <param name="otherwise">What the row says when there is no such item.</param>
        public void Set(int template, string name, int need, string otherwise)
        {
            if (template < 1)
            {
                Rest(otherwise);
                return;
            }
            var have = CountInBags(template);
            // With 3 in the bags and 5 needed, it reads "3 / 5" and is short. A need of 0 is never
            // short.
            Show(RichText.Escape(name), $"{QelNum.N(have)} / {QelNum.N(need)}", dormantLine: null, isShort: have < need);
            LateIcon.Show(root.Need("icon"), () => IconOf(template));
        }

        /// <summary>Shows a line in place of an item.</summary>
        public void Rest(string line)
        {
            // A row at rest is not short, which also takes its call for the source button back.
            Show("", "", line, isShort: false);
            LateIcon.Clear(root.Need("icon"));
        }

        /// <summary>
        /// A null line means that an item is shown. Any other line makes the row dormant, and an
        /// empty one makes it blank as well.
        /// </summary>
        void Show(string name, string count, string? dormantLine, bool isShort)
        {
            root.Need<Label>("name").Text = name;
            root.Need<Label>("count").Text = count;
            root.Need<Label>("none").Text = dormantLine ?? "";
            root.Classes.Set("fd-req--dormant", dormantLine is not null);
            root.Classes.Set("fd-req--blank", dormantLine == "");
            root.Classes.Set("fd-req--short", IsShort = isShort);
        }
    }
}
