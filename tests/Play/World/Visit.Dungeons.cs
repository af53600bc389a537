using Qel;

namespace Tests;

public sealed partial class Visit
{
    public Element? RunPlate => QelHudSystem.Instance?.Root?.Find("qel_dungeon_run");
    public Element? EndCard => QelOverlay.Instance?.Root.Find("qel_dungeon_end");

    public string OnRunPlate(string label) => RunPlate is { Displayed: true } plate ? plate.Need<Label>($"dgr_{label}").Text : "";

    /// <summary>The client asks for it at its arrival, and the answer would replace what a test makes up before then.</summary>
    public Task OfferIsKnown() => Game.Until(() => QelDungeonClient.Known);

    /// <summary>Enters as the atlas does, and waits until the run is under way.</summary>
    public Task Descend(string key = "vuded", int tier = 0)
    {
        QelDungeonClient.Enter(key, tier);
        return InTheHalls();
    }

    public async Task InTheHalls()
    {
        await Game.Until(() => QelDungeonClient.CurrentRun is { Running: true, IsPlayerAway: false } && IsConnected && GameWindow.IsWorldReady,
            what: "the run is under way");
        await Game.Until(() => QelPortal.All.Count > 0 && OnRunPlate("title") != "", what: "the daises and the plate are there");
        await Answered();
    }

    /// <summary>The first so many creatures that live, each with one blow of the player's.</summary>
    public Task Slay(int count)
    {
        InRealm(world =>
        {
            var living = Guest.Instance.Things.OfType<Realm.Creature>().Where(creature => !Realm.Combat.IsDead(creature));
            foreach (var foe in living.Take(count).ToArray()) world.Get<Realm.Combat>().Hurt(Guest, foe, 1_000_000);
        });
        return Answered();
    }

    public async Task StandAt(float x, float y, float z)
    {
        InRealm(world => world.SetDown(Guest, new(x, y, z)));
        await Game.Until(() => (Player.Position - new Vector3(x, y, z)).Flat.Length < 0.5f);
        await Answered();
    }
}
