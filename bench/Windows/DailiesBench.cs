/*
 * Measures two windows one after the other: the dailies with their turning wheel, and the ledger
 * with 300 titles. Each half sets its window's data source before it builds the window. ManyTitles
 * supplies the achievements, and MeasureLedger adds a table of faces under the same ids.
 */
using Qel;
using Selvane;

namespace Bench;

/// <summary>The turning wheel is to keep 30 frames a second; with 300 titles and faces a chapter or a typed letter may cost 30 ms.</summary>
static class DailiesBench
{
    const int Titles = 300;

    [Measures("dailies")]
    public static void Run()
    {
        Yard.StartWithItems(1);
        MeasureWheel();
        MeasureLedger();
        Engine.Stop();
    }

    static void MeasureWheel()
    {
        QelDailiesWindow.MockSource = new QelDailiesMockSource();
        SceneObject.Build("Dailies", static owner => owner.Add<QelDailiesWindow>());
        Pace.MeasureOpenings(static () => QelDailiesWindow.OpenPage(3), QelDailiesWindow.Close);
        var wheel = QelDailiesWindow.Instance!.Need<QelDailiesWheel>("dl_wheel");
        // Each round turns on from the angle the last one left, so the wheel has a new position
        // every time.
        Pace.Cost("the wheel turning", _ => wheel.Turn(wheel.Angle + 7));
        // Closed so that the ledger is measured without an open wheel beside it.
        QelDailiesWindow.Close();
    }

    static void MeasureLedger()
    {
        // One line for each title, with fields parted by bars: title 7 begins "7|Title 7|Kind 1".
        // The ids 1 to 300 are those of ManyTitles.Achievements, and both must change together.
        var faces = Enumerable.Range(1, Titles)
            .Select(static id => $"{id}|Title {id}|Kind {id % 6}|Earned.|face-{id}|lotus|gold|#2F6C9C|Sword");
        Resources.Add(QelTitleBadges.Path, string.Join('\n', faces));
        QelLedgerWindow.Src = new ManyTitles();
        SceneObject.Build("Ledger", static owner => owner.Add<QelLedgerWindow>());
        Pace.MeasureOpenings(QelLedgerWindow.Open, QelLedgerWindow.Close);

        var ledger = QelLedgerWindow.Instance!;
        var search = ledger.Need<TextField>("lg_search");
        Pace.Cost("nothing", _ => { });
        // Goes back and forth between chapters 4 and 5, so consecutive rounds never ask for the
        // one already shown.
        Pace.Cost("another chapter", round => ledger.ShowChapter(4 + round % 2));
        Pace.Cost("a letter of the search", round => search.Value = round % 2 == 0 ? "title " : "title 1");
    }

    sealed class ManyTitles : QelLedgerWindow.ISource
    {
        public bool WorldReady => true;
        public bool ServiceReady => true;
        public string PlayerName => "Ann";
        public string GuildName => "";
        public string WornTitle => "";
        public int Level => 62;
        public int God => 9;

        /// <summary>
        /// Made once and kept, so reading it costs no more than a look-up. Every third title is
        /// active, 100 of the 300, and progress runs from 1 up to the full 300.
        /// </summary>
        public IReadOnlyList<SelvaneAchievement> Achievements { get; } =
        [
            .. Enumerable.Range(1, Titles).Select(static id => new SelvaneAchievement
            {
                id = id, name = $"Title {id}", desc = "Earned.", value = id, max = Titles, active = id % 3 == 0,
            }),
        ];

        public void Request() { }
        public void Wear(int id) { }
    }
}
