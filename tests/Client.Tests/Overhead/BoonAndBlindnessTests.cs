/*
 * Follows effects on the player through what they leave behind: the dates of a long boon, the veil
 * of blindness and the materials drawn ahead for skills. The boon tests share TakeBoon, which asks
 * for the effect and waits until WallClockEffectTracker has dated it. The tracker keeps its dates
 * in Preferences under the character's name, so a test that needs an older date stores it before
 * it takes the boon.
 */
using Qel;
using Selvane;

namespace Tests.Overhead;

public class BoonAndBlindnessTests
{
    const int Blessing = 220090;
    const string Bless = "effect Blessing of the Lake";

    static WallClockEffectTracker Tracker => Scenes.FindComponent<WallClockEffectTracker>()!;
    static bool IsBlessed => Abilities.Instance!.GetPlayerEffect(Blessing) is not null;
    static DateTime Now => TimeManager.Instance!.CurrentServerTime;

    static string KeyOf(Visit visit) => CharacterKey.Of("WCT_", visit.Player.Oid, $"_{Blessing}");

    static async Task TakeBoon(Visit visit)
    {
        await visit.Try(Bless);
        // Both are awaited, as the effect may be there before its date; a default date means that
        // none is known yet.
        await visit.Game.Until(() => IsBlessed && Tracker.GetEffectDates(Blessing, "").Consumed != default);
    }

    [Fact]
    public void A_boon_ends_after_its_days_of_the_calendar_and_its_date_is_forgotten() => Visit.ToTheYard(async visit =>
    {
        await TakeBoon(visit);
        // Here the boon is found by a part of its name, whatever the case, with 0 for the id.
        var (consumed, expiry) = Tracker.GetEffectDates(0, "of the LAKE");
        Assert.Equal(30, (expiry - consumed).TotalDays, 0.001);
        // 29 days are fewer than the 30 of the boon, and the 2 that follow make 31. Answered comes
        // before the check, so that an end caused by the first step would be seen.
        await visit.Try("days 29");
        await visit.Answered();
        Assert.True(IsBlessed);
        await visit.Try("days 2");
        await visit.Game.Until(() => !IsBlessed && !Preferences.Has(KeyOf(visit)));
    });

    [Fact]
    public void A_calendar_that_runs_fast_ends_no_boon() => Visit.ToTheYard(async visit =>
    {
        await TakeBoon(visit);
        // A year ahead is far more than 30 days, so a boon measured by this calendar would end at
        // once.
        await visit.BeTold("server_time", new() { ["year"] = Now.Year + 1, ["worldTimeSpeed"] = 24f });
        await visit.Game.Frames(3);
        await visit.Answered();
        Assert.True(IsBlessed);
    });

    /// <summary>
    /// Ten days fit into the boon's 30 and are kept; 200 do not. Words, a negative number and the
    /// largest long, which is more ticks than a DateTime holds, are dropped likewise, and the boon
    /// then counts from now.
    /// </summary>
    [Theory]
    [InlineData(10, null, 10), InlineData(200, null, 0), InlineData(0, "soon", 0), InlineData(0, "-5", 0), InlineData(0, "9223372036854775807", 0)]
    public void A_stored_date_counts_unless_it_is_stale_or_broken(int daysAgo, string? broken, int believed) => Visit.ToTheYard(async visit =>
    {
        // Until the server's time is known, Now is the earliest date there is, and taking days
        // from it would throw.
        await visit.Game.Until(() => Now != default);
        Preferences.Set($"WCT_{visit.Player.Oid}_{Blessing}", broken ?? $"{Now.AddDays(-daysAgo).Ticks}");
        await TakeBoon(visit);
        Assert.Equal(believed, (Now - Tracker.GetEffectDates(Blessing, "").Consumed).TotalDays, 0.1);
    });

    [Fact]
    public void A_boon_that_was_renewed_on_another_device_begins_its_days_anew() => Visit.ToTheYard(async visit =>
    {
        await visit.Game.Until(() => Now != default);
        Preferences.Set($"WCT_{visit.Player.Oid}_{Blessing}", $"{Now.AddDays(-29).Ticks}");
        // The stored pair agrees with itself: 29 days gone and 86,400 seconds, one day, left. The
        // boon just taken has more left than that, so the old date must yield.
        Preferences.Set($"WCT_{visit.Player.Oid}_{Blessing}_left", 86_400f);
        await TakeBoon(visit);
        Assert.Equal(0, (Now - Tracker.GetEffectDates(Blessing, "").Consumed).TotalDays, 0.1);
    });

    [Fact]
    public void Only_the_last_characters_dates_stay_on_the_device() => Visit.ToTheYard(async visit =>
    {
        var own = CharacterKey.NameOf(visit.Player.Oid);
        // The longer name contains the player's own, so an index searched for mere text would take
        // the own name as already listed.
        var longer = own + "2";
        Preferences.Set("WCT_OidIndex", longer);
        Preferences.Set($"WCT_{longer}_{Blessing}", "1");
        await TakeBoon(visit);
        Assert.Equal($"{longer}|{own}", Preferences.GetText("WCT_OidIndex"));
        var tracker = Tracker;
        // Switching the tracker off and on makes it tidy up: the last name in the index stays, and
        // the others lose their dates.
        tracker.Enabled = false;
        tracker.Enabled = true;
        Assert.Equal(own, Preferences.GetText("WCT_OidIndex"));
        Assert.Equal((false, true), (Preferences.Has($"WCT_{longer}_{Blessing}"), Preferences.Has($"WCT_{own}_{Blessing}")));
    });

    [Fact]
    public void The_veil_is_up_while_a_blinding_effect_lasts() => Visit.ToTheYard(async visit =>
    {
        await visit.Settle();
        var veil = Scenes.FindComponent<QelBlindVeil>()!;
        await visit.Try("effect Burning");
        await visit.Game.Seconds(0.5);
        Assert.False(veil.IsUp);
        await visit.Try("effect Blinded");
        await visit.Game.Until(() => veil.IsUp);
        var cover = veil.GetInChildren<Document>()!.Root!.Need("qel_blind_veil");
        await visit.Game.Until(() => cover.IsShown);
        // Nothing here takes the effect away; the cover must go when the effect runs out.
        await visit.Game.Until(() => !cover.IsShown);
        Assert.False(QelBlindVeil.LocalPlayerBlind());
    });

    [Fact]
    public void Each_material_of_the_skill_effects_is_drawn_once_ahead() => Game.Play(async game =>
    {
        static int Quads() => Scenes.Everything.Count(thing => thing.Name == "ofx_warm");
        // A hundred stages alternate between two kinds, and two skills share the template, yet two
        // quads are expected: one for each material.
        var spark = new Template("Spark", root => root.Add<OndaraFxEffect>(effect => effect.definition!.stages =
            [.. Enumerable.Range(0, 100).Select(i => new OndaraFxStage { type = i % 2 == 0 ? OndaraFxStage.Particles : OndaraFxStage.Plane })]));
        Resources.Add(OndaraSkillDatabase.Path,
            new OndaraSkillDatabase { universal = [new() { prefabAsset = spark }, new(), new() { prefabAsset = spark }] });
        new SceneObject("Camera") { Tag = "MainCamera" }.Add<Camera>();
        new SceneObject("Controls").Add<QelOndaraFxPrewarm>();
        // The quads exist only for a while, so the test waits for them to appear before it counts.
        await game.Until(() => Quads() > 0);
        Assert.Equal(2, Quads());
        await game.Until(() => QelOndaraFxPrewarm.IsDone && Quads() == 0);
    });
}
