using Selvane;

namespace Qel;

/// <summary>
/// A skill that is pressed while another is still under way, and follows it as soon as it can. Only the last such press counts, and only for
/// whoever stays where he is with the same target.
/// </summary>
sealed class EarlyPress
{
    /// <summary>Seconds after which a press is forgotten.</summary>
    const float Patience = 1.5f;
    /// <summary>In metres.</summary>
    const float AStep = 0.5f;

    sealed record Press(int Action, SelvaneAbility Ability, long Target, Vector3 Place, double Until);

    Press? press;
    int underWay = -1;

    static Vector3 Place => QelSafeClient.Player?.SceneObject.Live()?.Position ?? default;

    /// <summary>To be told of each press, just before it is tried. The same skill pressed twice is one wish.</summary>
    public void Note(int action, Activatable pressed)
    {
        press = null;
        if (pressed is not SelvaneAbility ability) return;
        if (!ability.MustWait) underWay = action;
        else if (action != underWay) press = new(action, ability, ClientAPI.GetTargetOid(), Place, Clock.Time + Patience);
    }

    /// <summary>The action whose time has come; null for none.</summary>
    public int? TakeDue()
    {
        if (press is not { } early) return null;
        var isMeant = Clock.Time < early.Until && ClientAPI.GetTargetOid() == early.Target && Vector3.Distance(Place, early.Place) < AStep;
        if (isMeant && early.Ability.MustWait) return null;
        press = null;
        return isMeant ? early.Action : null;
    }
}
