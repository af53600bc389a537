using Qel;
using Selvane;

namespace Tests;

// Fighting the realm's own creatures.
public sealed partial class Visit
{
    public Element Veil => QelDeathVeil.Instance!.Get<Document>()!.Root!;

    public int Stat(string name) => QelSafeClient.Stat(Player, name);

    /// <summary>Calls one of the realm's creatures to a place so far from the player.</summary>
    public async Task<SelvaneObjectNode> Summon(string creature, Vector3 away)
    {
        var place = Player.Position + away;
        var id = 0L;
        InRealm(world => id = world.Spawn(creature, Guest.Instance, new(place.X, place.Y, place.Z)).Id);
        await Game.Until(() => World.GetObjectNode(id) is { CreatedGo: true }, what: $"{creature} is there");
        return World.GetObjectNode(id)!;
    }

    /// <summary>Selects somebody, and presses the attack key.</summary>
    public Task Attack(SelvaneObjectNode foe)
    {
        ClientAPI.SetTarget(foe.Oid);
        return Game.Press(Key.R);
    }

    public async Task Die()
    {
        await Try("die");
        await Game.Until(() => QelDeathVeil.IsUp, what: "the veil is up");
        await Answered();
    }

    /// <summary>Fights as a player does who looks where a great blow will fall: strikes, casts, and runs out of marked ground.</summary>
    public async Task FightByHand(SelvaneObjectNode foe, double seconds = 240)
    {
        const double Eyes = 0.6, Hands = 1.2;
        double end = Clock.Time + seconds, seenAt = double.MaxValue, handsFreeAt = 0;
        while (!foe.CheckBooleanProperty("deadstate") && !Player.CheckBooleanProperty("deadstate") && Clock.Time < end)
        {
            Realm.Place? safe = null;
            var isBarred = false;
            InRealm(world =>
            {
                var (combat, place) = (world.Get<Realm.Combat>(), foe.Position);
                (safe, isBarred) = (combat.WayOut(Guest), combat.IsBarred(Guest, new(place.X, place.Y, place.Z)));
            });
            seenAt = safe is null ? double.MaxValue : Math.Min(seenAt, Clock.Time + Eyes);
            if (safe is { } place && Clock.Time >= seenAt)
            {
                Steer(new Vector3(place.X, 0, place.Z) - Player.Position.Flat);
                handsFreeAt = 0;
            }
            else if (safe is null)
            {
                Steer(Vector3.Zero);
                // The attack would lead back into what has not fallen yet.
                if (Clock.Time >= handsFreeAt && !isBarred)
                {
                    handsFreeAt = Clock.Time + Hands;
                    if (Struck != foe.Oid) await Attack(foe);
                    else Bar.Select(static slot => slot.actionObject).OfType<SelvaneAbility>().Where(IsOfUse).MaxBy(static skill => skill.cost)?.Activate();
                }
            }
            await Game.Seconds(0.1);
        }
        Steer(Vector3.Zero);
    }

    /// <summary>One that is ready and can be paid for, at whoever is struck; what heals or shields, only for who is hurt.</summary>
    bool IsOfUse(SelvaneAbility skill)
    {
        const float Hurt = 0.7f;
        return skill is { cost: > 0, passive: false, toggle: false, targetType: TargetType.Single_Target, ReasonToWait: null }
            && skill.cost <= Stat(skill.costProperty)
            && (skill.targetSubType == TargetSubType.Enemy || Stat("health") < Hurt * Stat("health-max"));
    }

    /// <summary>Holds those of W, A, S and D that lead there, as the camera stands; none for no way.</summary>
    void Steer(Vector3 way)
    {
        const float Slant = 0.38f;
        var ahead = Quaternion.About(Vector3.Up, Controller.CameraYaw) * Vector3.Forward;
        var (forth, right) = (Vector3.Dot(way.Normalised, ahead), Vector3.Dot(way.Normalised, new(ahead.Z, 0, -ahead.X)));
        foreach (var (key, isWanted) in ((Key, bool)[])[(Key.W, forth > Slant), (Key.S, forth < -Slant), (Key.D, right > Slant), (Key.A, right < -Slant)])
        {
            if (!(isWanted ? steering.Add(key) : steering.Remove(key))) continue;
            Input.Feed(new(isWanted ? InputKind.KeyDown : InputKind.KeyUp) { Key = key });
        }
    }

    readonly HashSet<Key> steering = [];
}
