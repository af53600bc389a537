/*
 * Checks the loading and pooling of downloadable models against a depot that holds one model,
 * Boar. Ask adds the component to a new mob, and Settled waits until no load is pending, so that
 * children and log lines can be counted.
 */
using Selvane;
using Tests.Contents;

namespace Tests.Appearance;

public class DownloadableModelTests
{
    static void Play(Func<Game, Task> body)
    {
        using var depot = new Depot(("mobs/Boar.template", """{ "children": [{ "name": "Tusk" }] }"""));
        depot.Play(body);
    }

    static GetDownloadableModel Ask(string key, int pool = 5) => new SceneObject("Mob").Add<GetDownloadableModel>(model =>
    {
        model.m_DownloadableReference = new(key);
        model.PositionForModel = new(0, 1, 0);
        model.maxPoolSize = pool;
    });

    static async Task Settled(Game game)
    {
        // Loads do not start at once. Without these frames the count could still be 0 and the wait
        // would end too early.
        await game.Frames(2);
        await game.Until(() => GetDownloadableModel.PendingLoads() == 0);
        await game.Frames(2);
    }

    [Fact]
    public void Models_are_pooled_and_all_of_them_go_with_their_component() => Play(async game =>
    {
        var model = Ask("Boar", pool: 2);
        var mob = model.Object;
        await Settled(game);
        var first = Assert.Single(mob.Children);
        Assert.Equal(new(0, 1, 0), first.LocalPosition);
        // Nothing is free, so the call gives null but starts loading a second model. The same call
        // below starts none, because the pool of two is full.
        Assert.Null(model.GetPooledObject());
        await Settled(game);
        Assert.Null(model.GetPooledObject());
        Assert.Equal((2, 0), (mob.Children.Count, GetDownloadableModel.PendingLoads()));
        model.ReturnToPool(first);
        Assert.Same(first, model.GetPooledObject());

        model.Destroy();
        await game.Frames(3);
        Assert.Empty(mob.Children);
    });

    [Fact]
    public void A_model_that_nobody_waits_for_any_more_or_has_room_for_leaves_nothing_behind() => Play(async game =>
    {
        var gone = Ask("Boar");
        var full = Ask("Boar", pool: 0);
        await game.Until(() => GetDownloadableModel.PendingLoads() == 2);
        // The component goes while its load is still under way, so the model arrives with nobody
        // to take it.
        gone.DestroyNow();
        await Settled(game);
        Assert.Empty(gone.Object.Children.Concat(full.Object.Children));
    });

    [Fact]
    public void A_model_that_cannot_be_had_is_asked_for_four_times() => Play(async game =>
    {
        game.Expect("[Mob] Failed to load downloadable object. Status: Failed");
        game.Expect("Exceeded maximum retries");
        Ask("Unicorn");
        await Settled(game);
        // One first attempt and three retries make four.
        Assert.Equal(4, Log.Recent.Count(line => line.Text.StartsWith("[Mob] Failed", StringComparison.Ordinal)));
    });
}
