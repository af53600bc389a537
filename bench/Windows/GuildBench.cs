/*
 * Measures the guild windows over a made-up crowd of 200 ashrams and 200 members. RunCanvas takes
 * the canvas panel with its emblem popup; Run takes the ashram browser, the emblem designer, the
 * roster and the officers' window. Both hand over a Crowd before the window is made, and change it
 * while the window is open. Slowest and Press are helpers for timing a change over several frames
 * and for pushing a button by name.
 */
using Qel;
using Selvane;

namespace Bench;

/// <summary>
/// With 200 ashrams or 200 members, a typed letter or a member's arrival may cost 8 ms. The designer is to open within 100 ms.
/// </summary>
static class GuildBench
{
    const int Many = 200;

    sealed class Crowd : GuildSource
    {
        /// <summary>
        /// Changed by Run between the browser and the roster, with a GUILD_UPDATE sent after it to
        /// tell the window. RunCanvas sets it before the panel is made.
        /// </summary>
        public string Guild = "";

        public override bool WorldReady => true;
        public override string GuildName => Guild;
        public override bool BrowserEnabled => true;
        public override int PlayerFaction => 9;
        public override long Currency(int id) => 5000;
        /// <summary>
        /// The remainders vary the rows: ashram 200 has level 1, the emblem "9|33|2" and is
        /// recruiting, while every third ashram is not.
        /// </summary>
        public override IReadOnlyList<QelGuildListing> Listings { get; } = [.. Enumerable.Range(1, Many).Select(static id => new QelGuildListing
        {
            guildId = id, name = $"Keepers of Lamp {id}", members = id % 50, cap = 50, level = id % 5 + 1, recruiting = id % 3 > 0, serverRank = id,
            emblem = $"{id % 12 + 1}|{id % 84 + 1}|{id % 9}", faction = 9, blurb = "We keep the ford lit.",
        })];

        public override IReadOnlyList<SelvaneGuildRank> Ranks { get; } =
            [new() { rankName = "Maharaja" }, new() { rankLevel = 1, rankName = "Raja" }];
        /// <summary>
        /// A list that can be changed, which Members hands out as it is. An addition to People is
        /// therefore seen by a window the next time it reads Members.
        /// </summary>
        public List<SelvaneGuildMember> People { get; } = [.. Enumerable.Range(1, Many).Select(static id => new SelvaneGuildMember
        {
            oid = new(id), name = $"Member {id}", level = id % 120, rank = 1, status = id % 2, race = "Deva", zone = "Zurorud", lastOnline = id,
        })];
        public override IReadOnlyList<SelvaneGuildMember> Members => People;
    }

    static void Press(GameWindow window, string button) => window.Need(button).Send(UiEvent.Take<Submit>());

    /// <summary>An event is heard in the next frame and painted in the one after.</summary>
    static double Slowest(Action change) =>
        new[] { change, static () => { }, static () => { }, static () => { } }.Max(Pace.Time);

    /// <summary>The roster of 200 may be filled in 50 ms, and the choice of an emblem opens within 150.</summary>
    [Measures("canvas-guild")]
    public static void RunCanvas()
    {
        Yard.Start();
        Camera.Main!.Mask = 0;
        Camera.Main.Clear = CameraClear.Colour;
        var crowd = new Crowd { Guild = "Lotus" };
        CanvasGuildPanel.Guild = crowd;
        var canvas = Resources.Load<Template>("canvas/interface")!.Make();
        var home = canvas.GetInChildren<QelGuildHomePanel>(inactive: true)!;
        Pace.Rest();
        Pace.MeasureOpenings(home.Show, home.Hide);
        home.Show();
        Pace.Rest();
        Pace.Cost("nothing", static _ => { });
        Pace.Cost("a member's arrival", round =>
        {
            crowd.People[2 * round].status = 1;
            home.Refresh();
        });
        // Puts the player into the roster, under the source's own PlayerOid, before the emblem
        // popup is opened.
        crowd.People.Add(new() { oid = OID.fromLong(crowd.PlayerOid)!, name = "Ann" });
        Pace.MeasureOpenings(home.emblemPopup.Open, home.emblemPopup.Get<CanvasPopup>()!.Hide);
        Pace.Cost("the pictures of the emblems", static _ => { });
        Engine.Stop();
    }

    [Measures("guild")]
    public static void Run()
    {
        Yard.Start();
        Yard.ShowHud();
        // The window covers the world, whose cost would only hide its own.
        Camera.Main!.Mask = 0;
        Camera.Main.Clear = CameraClear.Colour;
        var crowd = new Crowd();
        QelGuildWindow.MockSource = crowd;
        var window = SceneObject.Build("Ashram", static owner => owner.Add<QelGuildWindow>()).Get<QelGuildWindow>()!;
        Pace.Rest();
        Console.WriteLine($"the first opening: {Pace.Time(QelGuildWindow.Open):0.0} ms");
        Pace.Rest();
        // Apart from case, this text occurs in 11 of the 200 names: 19 and 190 to 199.
        SocialBench.Type(window, "gl_find", "lamp 19");

        Press(window, "gl_tab2");
        Pace.Rest();
        foreach (var which in (string[])["first", "second"])
        {
            Console.WriteLine($"the {which} opening of the designer: {Pace.Time(() => Press(window, "gl_munopen")):0.0} ms");
            Pace.Rest();
            // Cancelling brings the window back to where the first opening began, so the second
            // differs only in what has been loaded or made already.
            Press(window, "gl_muncancel");
            Pace.Rest();
        }

        crowd.Guild = "Lotus";
        SelvaneEventSystem.DispatchEvent(EVENTS.GUILD_UPDATE, [null]);
        Pace.Rest();
        // Nothing runs here yet, as Select is lazy. The nine updates are sent while Median reads
        // the sequence below, and so before the samples at rest are taken.
        var arrivals = Enumerable.Range(1, 9).Select(n => Slowest(() =>
        {
            crowd.People[2 * n].status = 1;
            SelvaneEventSystem.DispatchEvent(EVENTS.GUILD_UPDATE, [null]);
        }));
        // The slowest of four steps lies above an ordinary frame even when nothing happens. These
        // samples take the same maximum without a change, which gives the other figure something
        // fair to be compared with.
        var atRest = Enumerable.Range(1, 9).Select(static _ => Slowest(static () => { }));
        Console.WriteLine($"the slowest frame at a member's arrival: {Pace.Median(arrivals):0.0} ms, "
            + $"where the slowest of as many at rest takes {Pace.Median(atRest):0.0} ms");
        QelGuildWindow.Close();
        Pace.Rest();

        // The same crowd goes on to the officers' window, by now with a guild name.
        QelAshramWindow.MockSource = crowd;
        var officers = SceneObject.Build("Officers", static owner => owner.Add<QelAshramWindow>()).Get<QelAshramWindow>()!;
        Console.WriteLine($"the first opening for officers: {Pace.Time(QelAshramWindow.Open):0.0} ms");
        Press(officers, "as_tab_members");
        Pace.Rest();
        // Finds "Member 19" and "Member 190" to "Member 199" by name, again 11 of 200.
        SocialBench.Type(officers, "as_search", "er 19");
        QelAshramWindow.Close();
        Engine.Stop();
    }
}
