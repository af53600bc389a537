/*
 * Checks how the player is offered things and told about them: the finder's verb, the notices
 * after pressing F, state reports for an object, music areas and opening hours. Lever puts an
 * interactive object one step beside the player, within its radius of 9, and a test then waits for
 * Finder.HasTarget before it presses the key. Notices reads what has been told since Listen, so
 * Listen has to come before the press. The opening hours are worked out without a visit.
 */
using Selvane;

namespace Tests.Interaction;

public class InteractionTests
{
    static InteractWithObject Finder => InteractWithObject.Instance!;

    static string?[] Notices(Visit visit) => [.. visit.Told(EVENTS.ERROR_MESSAGE).Select(arguments => arguments[0])];

    /// <summary>
    /// The set action runs inside the build, after Offer, because the InteractiveObject that it
    /// receives is not on the lever before that.
    /// </summary>
    static InteractiveObject Lever(Visit visit, Action<InteractiveObject> set) => SceneObject.Build("Lever", lever =>
    {
        lever.Position = visit.Player.Position + Vector3.Right;
        lever.Add<SphereCollider>(sphere => sphere.IsTrigger = true);
        InteractiveObject.Offer(lever, InteractiveObject.InstancePortal, 9001, radius: 9, "Lever");
        set(lever.Get<InteractiveObject>()!);
    }).Get<InteractiveObject>()!;

    [Fact]
    public void The_verb_follows_what_the_nearest_body_offers_now() => Visit.ToTheWorld(async visit =>
    {
        var body = await visit.MeetFoe(new(1.2f, 0, 0));
        // The steps build on one another, as the body keeps what it was given. playerShop is still
        // true in the last step, so "talk" also shows that dialogue goes before the shop, and that
        // a dialogue_available of 0 is enough.
        foreach (var (key, value, verb) in new (string, object, string)[]
        {
            ("lootable", true, "loot"), ("lootable", false, ""), ("playerShop", true, "shop"), ("dialogue_available", 0, "talk"),
        })
        {
            await visit.Change(body, (key, value));
            await visit.Game.Seconds(0.25);
            Assert.Equal((verb, verb.Length > 0), (Finder.Verb, Finder.HasTarget));
        }
    });

    [Fact]
    public void A_refusal_is_not_followed_by_word_of_success() => Visit.ToTheWorld(async visit =>
    {
        Lever(visit, lever => lever.minLevel = 20);
        visit.Listen(EVENTS.ERROR_MESSAGE);
        await visit.Game.Until(() => Finder.HasTarget);
        await visit.Game.Press(Key.F);
        await visit.Game.Frames(2);
        // Single fails on a second notice as well, so this also rules out a message of success
        // after the refusal.
        Assert.Equal("Your level is too low to go in there.", Assert.Single(Notices(visit)));
    });

    [Fact]
    public void Loot_that_is_still_there_is_not_called_collected() => Visit.ToTheWorld(async visit =>
    {
        // Of this one the realm knows nothing, so its loot stays as it does when the bags are full.
        var chest = Lever(visit, _ => { }).Get<SelvaneNode>()!;
        chest.AddLocalProperty("interactveObject", false);
        chest.AddLocalProperty("lootable", true);
        visit.Listen(EVENTS.ERROR_MESSAGE);
        await visit.Game.Until(() => Finder.HasTarget);
        await visit.Game.Press(Key.F);
        await visit.Game.Seconds(0.5);
        // Shows that the press did begin the looting. Without this the missing "Loot collected"
        // would prove nothing.
        Assert.Contains("Looting...", Notices(visit));
        Assert.DoesNotContain("Loot collected", Notices(visit));
        Assert.True(Finder.HasTarget);
    });

    [Fact]
    public void The_last_report_waits_for_its_object_and_later_ones_bring_it_back() => Visit.ToTheWorld(async visit =>
    {
        Task Report(bool active) => visit.Hear("interactive_object_state", new() { ["nodeID"] = 9001, ["active"] = active, ["state"] = "null" });
        // Both reports arrive before there is an object with the id 9001. The later one, inactive,
        // must win once the lever is built.
        await Report(true);
        await Report(false);
        var lever = Lever(visit, lever => lever.activateCoordEffects = ["Up", "Down"]);
        await visit.Game.Frames(2);
        Assert.False(lever.Object.Active);

        await Report(true);
        Assert.True(lever.Object.Active && lever.Active);
        // The reported state is the text "null", which is neither of the two effects. The lever
        // then counts as standing at "Up", so the next one is "Down".
        Assert.Equal("Down", lever.MoveToNextState());
    });

    [Fact]
    public void A_music_area_plays_its_next_track_at_each_entry_and_softly_once_it_is_left() => Visit.ToTheWorld(async visit =>
    {
        SoundClip[] tracks = [Resources.Load<SoundClip>("Music/town")!, Resources.Load<SoundClip>("Music/lake")!];
        var area = new SceneObject("Area").Add<MusicAreaTrigger>(area => (area.clips, area.fadeSpeed) = (tracks, 10));
        var body = visit.Player.SceneObject!.Get<Mover>()!;
        var source = area.Get<SoundSource>()!;
        foreach (var track in tracks)
        {
            area.OnEntered(body);
            await visit.Game.Seconds(1.2);
            Assert.Equal((track, 1f), (source.Clip, source.Volume));
            area.OnLeft(body);
            await visit.Game.Seconds(1.2);
            // Leaving lowers the music to a tenth and does not silence it. The 1.2 seconds give
            // the fade time to end.
            Assert.Equal(0.1f, source.Volume);
        }
    });

    /// <summary>
    /// From 22 to 6 the span wraps, so 23:30 and 5:59 are inside, while 6:00 is outside because the
    /// closing hour no longer counts. Equal hours make an empty span, not a whole day.
    /// </summary>
    [Theory]
    [InlineData(22, 6, 23, 30, true)]
    [InlineData(22, 6, 5, 59, true)]
    [InlineData(22, 6, 6, 0, false)]
    [InlineData(8, 8, 8, 0, false)]
    public void Opening_hours_may_run_over_midnight(int from, int until, int hour, int minute, bool isOn) =>
        Assert.Equal(isOn, new TimeEventController { activateHour = from, deactivateHour = until }.IsOnAt(hour, minute));
}
