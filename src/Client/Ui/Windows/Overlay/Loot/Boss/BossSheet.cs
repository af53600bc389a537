/*
 * Fills and shows the full-screen result of one boss. Open orders the fighters, writes the
 * heading, the MVP's card and a fresh row for each fighter, then shows the sheet and either rolls
 * the prize or lays it down at once. Close hides the sheet and stops a roll that is still running.
 * The elements are made once and reused, so each Open must set or clear whatever the last result
 * left behind.
 */
using static Qel.QelBossLootPopup;

namespace Qel;

/// <summary>A boss's whole result: the heading, the MVP with the prize, and what each fighter did and got.</summary>
sealed class BossSheet
{
    const string Between = "  ·  ";

    readonly Element sheet = Layout.Need("loot/boss-sheet").CreateOne();
    readonly Element stage;
    readonly PrizeRoll prize;

    public BossSheet(Element screen)
    {
        screen.Insert(0, sheet);
        sheet.Displayed = false;
        stage = sheet.Need("qel_bossloot_stage");
        prize = new(sheet.Need("prize_well"), Line("prize_name"));
        Paint.Beneath(sheet, Paint.Mode.Spot, "bl__light");
        Paint.Beneath(sheet.Need("mvp"), Paint.Mode.Spot, "bl-light");
        Paint.Beneath(sheet.Need("mvp"), Paint.Mode.Glow, "bl__mvp-glow");
        sheet.Need<Button>("qel_bossloot_close").Clicked += () => Close();
        // Padding is worked out again whenever the layout changes, since the insets can't be read
        // before the sheet is in a panel.
        sheet.On<GeometryChange>(_ => KeepClearOfNotches());
    }

    public bool IsOpen => sheet.Displayed;

    public void Open(Result result, bool rollPrize)
    {
        var fighters = Fighters(result);
        ShowHeading(result, fighters.Count);
        // Find gives null when the MVP is not among the fighters or has no name, and ShowMvp then
        // falls back to a general line.
        ShowMvp(result, fighters.Find(fighter => Same(result.mvpName, fighter.player)));
        ShowRows(result, fighters);
        sheet.Displayed = true;
        KeepClearOfNotches();
        // Taking the class off now and putting it back 30 ms later lets the entrance play again on
        // a reused stage.
        stage.Classes.Remove("bl__stage--in");
        stage.Schedule.Once(() => stage.Classes.Add("bl__stage--in"), 30);
        QelUIFx.Motes(sheet, 14, new(1, 0.85f, 0.5f, 0.7f), 42, 22);
        QelUIAudio.Open();

        if (result.mvpItem is not { } won) return;
        // The roll shows the first item of each fighter who got any, and the prize itself. With
        // four fighters of whom two got something, that makes three faces, and there is at least
        // one even when nobody did.
        if (rollPrize) prize.Roll(won, [.. fighters.SelectMany(fighter => Got(result, fighter.player).Take(1)), won]);
        else prize.Land(won);
    }

    /// <summary>False when it was not open.</summary>
    public bool Close()
    {
        // The answer lets the Escape handler tell whether the key closed anything here.
        if (!IsOpen) return false;
        // Without the stop, the roll would go on behind the hidden sheet and end with its flare
        // and sound.
        prize.Stop();
        sheet.Displayed = false;
        return true;
    }

    void ShowHeading(Result result, int fighters)
    {
        List<string> facts = [];
        if (fighters > 0) facts.Add(fighters == 1 ? "1 FIGHTER" : $"{fighters} FIGHTERS");
        if (result.fightSec > 0) facts.Add(ClockText.Of(result.fightSec));
        facts.Add(result.split.Count switch { 0 => "NOTHING DROPPED", 1 => "1 DROP SPLIT", var drops => $"{drops} DROPS SPLIT" });
        var place = Place(result);
        sheet.Classes.Set("bl--world", World(result));
        Line("kick").Text = Slain(result);
        Line("title").Plain = QelLocalize.T(result.bossName.ToUpperInvariant());
        Line("place").Plain = QelLocalize.T(place);
        // The leading dot parts the facts from the place before them, so it goes when the place is
        // empty.
        Line("meta").Text = (place.Length > 0 ? "·  " : "") + string.Join(Between, facts);
    }

    void ShowMvp(Result result, Fighter? mvp)
    {
        var name = result.mvpName;
        Line("mvp_name").Plain = name.Length > 0 ? name : QelLocalize.T("No MVP");
        // An empty name has no first letter to slice, and the slice would throw.
        Line("avatar").Plain = name.Length > 0 ? name[..1].ToUpperInvariant() : "-";
        Line("mvp_you").Displayed = IsMe(name);
        sheet.Need("mvp").Classes.Set("bl__mvp--me", IsMe(name));
        // The pattern turns away both a missing MVP and one known only by his loot, whose damage
        // is -1.
        Line("mvp_line").Text = mvp is { damage: >= 0 }
            ? $"{QelNum.N(mvp.damage)} damage{Between}{mvp.pct}% of the damage" + (mvp.heal > 0 ? $"{Between}{mvp.healPct}% of the healing" : "")
            : "The most damage dealt";
        sheet.Need("prize_well").Displayed = Line("prize_name").Displayed = result.mvpItem is not null;
        Line("prize_none").Displayed = result.mvpItem is null;
    }

    void ShowRows(Result result, List<Fighter> fighters)
    {
        var table = sheet.Need<ScrollView>("rows");
        // Null when nobody has healed, which sets the sheet's no-heal class. Among equal healers
        // the first wins, and that is the one with more damage.
        var topHealer = fighters.Where(static fighter => fighter.heal > 0).MaxBy(static fighter => fighter.heal);
        // The appended 1 keeps Max from failing on an empty list and keeps the divisor in Stat
        // above zero when each share is 0 or -1.
        var mostDamage = fighters.Select(static fighter => fighter.pct).Append(1).Max();
        var mostHealing = fighters.Select(static fighter => fighter.healPct).Append(1).Max();
        sheet.Classes.Set("bl--noheal", topHealer is null);
        table.Clear();
        table.Offset = default;
        foreach (var (i, fighter) in fighters.Index())
        {
            var row = MakeRow(result, fighter);
            row.Need<Label>("rank").Text = $"{i + 1}";
            row.Classes.Set("bl__tr--top", i == 0);
            // Fighter is a record, so == would compare values; the reference marks just the one
            // row.
            row.Classes.Set("bl__tr--topheal", ReferenceEquals(fighter, topHealer));
            Stat(row, "damage", fighter.pct, fighter.damage, mostDamage);
            Stat(row, "heal", fighter.healPct, fighter.heal, mostHealing);
            table.Add(row);
            // Rows come in one after another: the first after 200 ms, the fourth after 410 ms.
            row.Schedule.Once(() => row.Classes.Add("bl__tr--in"), 200 + 70 * i);
        }
    }

    static Element MakeRow(Result result, Fighter fighter)
    {
        var row = Layout.Need("loot/boss-row").CreateOne();
        var isMe = IsMe(fighter.player);
        row.Classes.Set("bl__tr--me", isMe);
        if (isMe) Paint.Beneath(row, Paint.Mode.Wash, "bl__wash");
        row.Need<Label>("name").Plain = fighter.player;
        row.Need("is_mvp").Displayed = Same(result.mvpName, fighter.player);
        row.Need("is_me").Displayed = isMe;
        (long Amount, string Word)[] deeds = [(fighter.damage, "damage"), (fighter.heal, "healing")];
        // Amounts of 0 and the unknown -1 are left out, so a fighter known only by his loot has an
        // empty line.
        row.Need<Label>("deeds").Text = string.Join(Between, from deed in deeds where deed.Amount > 0 select $"{QelNum.N(deed.Amount)} {deed.Word}");

        var got = Got(result, fighter.player);
        row.Need("none").Displayed = got.Count == 0;
        row.Need("well").Displayed = got.Count > 0;
        if (got.Count > 0) Well(row.Need("well"), row.Need<Label>("got"), got[0]);
        // Only the first item gets the well; three items show it and "+2". Below two items the
        // label is hidden, whatever its text.
        row.Need<Label>("more").Text = $"+{got.Count - 1}";
        row.Need("more").Displayed = got.Count > 1;
        return row;
    }

    /// <summary>The longest bar of a column is full, and any deed shows as a sliver at least.</summary>
    static void Stat(Element row, string column, int percent, long amount, int most)
    {
        var didAny = amount > 0 || percent > 0;
        var fill = row.Need($"{column}_fill");
        // Bars are measured against the column's best: 30% beside a best of 60% fills half. 1%
        // beside 80% would fill 1.25 and is raised to 3.
        fill.Style.Width = Length.Percent(didAny ? Math.Clamp(percent * 100f / most, 3, 100) : 0);
        // A negative amount means unknown rather than none, so the whole bar disappears instead of
        // standing empty.
        if (amount < 0) fill.Parent?.Style.Visibility = Visibility.Hidden;
        var label = row.Need<Label>($"{column}_share");
        // A share that was rounded down to 0 although something was done reads "<1%"; the dash is
        // for nothing done or unknown.
        label.Plain = percent > 0 ? $"{percent}%" : amount > 0 ? "<1%" : "-";
        label.Classes.Set("bl__pct--none", !didAny);
    }

    void KeepClearOfNotches()
    {
        if (sheet.Panel?.InsetsOf(GameWindow.SafeAreaOverride ?? Screen.SafeArea) is not { } insets) return;
        // Both sides take the larger inset, which keeps the stage centred: 80 on the left alone
        // gives 124 on each side, while 30 gives the least, 96.
        stage.Style.PaddingLeft = stage.Style.PaddingRight = MathF.Max(MathF.Max(insets.Left, insets.Right) + 44, 96);
        stage.Style.PaddingBottom = MathF.Max(insets.Bottom + 18, 34);
    }

    Label Line(string name) => sheet.Need<Label>(name);
}
