using Qel;

namespace Tests;

// Finding something to mine, and working it as a player does.
public sealed partial class Visit
{
    public Element MinePrompt => Hud.Need("qel_mine_prompt");

    /// <summary>The texts of mining's toasts, the oldest first.</summary>
    public string[] MineToasts => [.. Hud.FindAll<Label>("mine__toast").Select(static toast => toast.Text)];

    /// <summary>What stands for a node in the scene; null while it is dark.</summary>
    public static SceneObject? NodeObject(int node) =>
        Scenes.Find("QEL Veins")?.Children.FirstOrDefault(child =>
            child.Name.Split(' ') is ["Vein" or "Herb" or "Tree" or "Shard", var id, ..] && id == $"{node}");

    /// <summary>Lets something grow before the player, as "/try mine grow" names it, and waits until it is offered.</summary>
    public async Task<int> Grow(string what)
    {
        await Try($"mine grow {what}");
        var node = QelMineNet.Nodes.Keys.Max();
        await Game.Until(() => NodeObject(node) is not null && QelMineWorld.NearestNode == node);
        await Game.Seconds(0.5);
        return node;
    }

    public async Task StartWork()
    {
        await Game.Click(MinePrompt);
        await Answered();
        await Game.Until(() => QelMineNet.Current is not null && Player.SceneObject!.Get<MinerView>() is not null);
        await Answered();
    }

    public async Task StrikeGlint(Element button)
    {
        var before = QelMineNet.Current!.strikes;
        await Game.Click(button);
        await Answered();
        await Game.Until(() => QelMineNet.Current!.strikes == before + 1, seconds: 1);
    }

    /// <summary>Hurries the realm's time to the result.</summary>
    public async Task FinishWork()
    {
        InRealm(world => world.Pass(TimeSpan.FromSeconds(QelMineNet.Current!.Left)));
        await Game.Until(() => QelMineNet.Current is null);
    }

    public async Task GoToRuzize()
    {
        await GoTo("Qel_Ruzize");
        await Game.Until(() => QelMineNet.InRuzize && QelMineLibrary.Loaded is not null && Qel.Journeys.Follower is not null);
        await Settle();
    }

    public async Task StandAt(Vector3 place)
    {
        InRealm(world => world.SetDown(Guest, new(place.X, place.Y, place.Z)));
        await Game.Until(() => (Player.Position - place).Flat.Length < 0.5f);
        await Settle();
    }

    /// <summary>Turns the view until it looks along a level way.</summary>
    public async Task LookAlong(Vector3 way)
    {
        for (var turns = 0; turns < 40 && Off() is var off && MathF.Abs(off) > 3; turns++) await TurnView(new(Math.Clamp(off * 3, -200, 200), 0));

        float Off() => Maths.Repeat(Quaternion.Look(way.Flat).Angles.Y - Camera.Main!.Object.Angles.Y + 180, 360) - 180;
    }

    public Task BeStruck()
    {
        InRealm(world => world.Get<Realm.Combat>().Hurt(world.Companion("Gopal"), Guest, 1));
        return Answered();
    }
}
