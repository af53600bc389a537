namespace Realm;

// Pushes and pulls. Only clients know the walls, so the caster's says where the victim has come to stand; a player's own says it of him.
public sealed partial class Spectacle
{
    /// <summary>In metres, beyond an ability's reach: clients see a walking body a little off its place.</summary>
    const float Leeway = 2;
    /// <summary>The realm knows no hills, only that the victim is not so many metres above or below the caster.</summary>
    const float Cliff = 20;
    /// <summary>Seconds after which a victim of whom nothing was heard is put back where it stood.</summary>
    const double AwaitsReport = 2;

    sealed record Push(Thing By, Thing Victim, float Reach, Alarm Silence);

    readonly List<Push> pushes = [];

    /// <summary>Pushes or pulls by an ability that "moves" somebody so many metres at most.</summary>
    public void Move(Thing by, Thing victim, Definition ability)
    {
        if (victim is Creature or Companion)
        {
            if (pushes.Find(push => push.Victim == victim) is { } earlier) Forget(earlier);
            (victim as Creature)?.Hold();
            var silence = World.After(AwaitsReport, () => Land(pushes.Find(push => push.Victim == victim)!, victim.Place));
            pushes.Add(new(by, victim, ability.Float("moves"), silence));
        }
        Show(ability.Text("shows"), by, victim);
    }

    /// <summary>Takes a client's report of a push. It counts once, from the caster alone, and within the reach of the push.</summary>
    [Request("sv.KNOCKBACK_POSITION")]
    void Report(Player player, Properties report)
    {
        var victim = report.Need<long>("targetOid");
        if (pushes.Find(push => push.By == player && push.Victim.Id == victim) is not { } push) return;
        var place = new Place(report.Need<float>("x"), report.Need<float>("y"), report.Need<float>("z"));
        var isInReach = Combat.Apart(place, push.Victim.Place) <= push.Reach + Leeway && MathF.Abs(place.Y - player.Place.Y) <= Cliff;
        Land(push, isInReach ? place : push.Victim.Place);
    }

    /// <summary>Clients send their report under this name too. Taken for a wish to travel, it would put the caster onto the victim.</summary>
    [Request("sv.GOTO", "targetOid")]
    static void IgnoreSecondReport() { }

    void Land(Push push, Place place)
    {
        Forget(push);
        if (push.Victim is Creature creature) creature.Release(place);
        else if (push.Victim is Player { HasLeft: false } companion) World.SetDown(companion, place);
    }

    void Forget(Push push)
    {
        push.Silence.Cancel();
        pushes.Remove(push);
    }
}
