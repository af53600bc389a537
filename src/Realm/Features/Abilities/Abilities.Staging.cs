namespace Realm;

// What clients are told of an ability that they stage: that it begins and how long it takes, and that it goes off.
// They know the rest, so all that is left to do here is to let the outcome come at the moment at which they show the blow.
public sealed partial class Abilities
{
    const string CastEffect = "Ondara/Cast", ApplyEffect = "Ondara/Apply";
    /// <summary>Seconds that a skill without a cast takes to get ready, and from the end of any cast to its blow.</summary>
    const float Readying = 0.2f, HitLead = 0.25f;
    /// <summary>Seconds by which a charge may be let go before it is full and still count as full for the eye.</summary>
    const float Hurry = 0.3f;
    /// <summary>Metres that a bolt flies beyond its target before clients take it to have landed, unless its ability says otherwise.</summary>
    const float UsualOvershoot = 2;

    static bool IsStaged(Definition ability) => ability.Flag("staged");

    void ShowCast(Attempt attempt, float seconds)
    {
        attempt.Shown = World.NextId();
        var order = OrderFor(attempt);
        order["length"] = seconds;
        attempt.Player.Show(CastEffect, attempt.Shown.Value, order);
    }

    static void CancelShown(Attempt attempt)
    {
        if (attempt.Shown is { } number) attempt.Player.Show(CastEffect, number, new() { ["cancel"] = true });
    }

    /// <summary>Tells after how many seconds it lands.</summary>
    double ShowBlow(Attempt attempt)
    {
        var readying = attempt.Shown is null || IsBeforeItsTime(attempt) ? Readying : 0;
        if (readying == 0) ShowCompleted(attempt);
        else
        {
            ShowCast(attempt, readying);
            attempt.Player.After(readying, () => ShowCompleted(attempt));
        }
        return readying + HitLead + FlightOf(attempt);
    }

    /// <summary>Clients draw a bow for as long as a full charge takes. Whoever lets go much earlier is shown to shoot at once.</summary>
    static bool IsBeforeItsTime(Attempt attempt) => attempt.IsCharge && attempt.Held < attempt.FullAfter - Hurry;

    void ShowCompleted(Attempt attempt)
    {
        attempt.Player.Show(ApplyEffect, World.NextId(), OrderFor(attempt));
        if (attempt.Ability.Has("falls")) attempt.Player.Show(attempt.Ability.Text("falls"), new() { ["dpoint"] = attempt.Ground });
    }

    static float FlightOf(Attempt attempt) => attempt is { Target: { } target, Ability: var ability } && ability.Has("speed")
        ? MathF.Max(0, Combat.Apart(attempt.Player.Place, target.Place) + ability.Float("beyond", UsualOvershoot)) / ability.Float("speed")
        : 0;

    /// <summary>An order names one target. Of those in an area it is the one in the middle; clients echo the impact on the others.</summary>
    Properties OrderFor(Attempt attempt)
    {
        var target = attempt.Ability.Has("area") ? FoesReached(attempt).MinBy(foe => (foe.Place - attempt.Ground).Length) : attempt.Target;
        return new() { ["targetOID"] = new Oid((target ?? attempt.Player).Id), ["abilityID"] = attempt.Ability.Id };
    }
}
