using Qel;

namespace Selvane;

/// <summary>
/// Which bodies have kept their loot although the player asked for it: it is a friend's, or the bags are full. The use key goes on to what else lies
/// around then.
/// </summary>
static class KeptLoot
{
    /// <summary>In seconds since it was first asked: further presses do not begin anew.</summary>
    const float Answers = 0.5f;

    /// <summary>When each was asked first.</summary>
    static readonly PerCharacter<Dictionary<long, double>> asked = new();

    public static void Ask(long body)
    {
        if (!WasAsked(body)) asked.Value[body] = Clock.Time;
    }

    public static bool IsIn(long body) => ClientAPI.GetObjectNode(body)?.CheckBooleanProperty("lootable") is true
        && WasAsked(body) && Clock.Time - asked.Value[body] > Answers;

    /// <summary>For when there is room again.</summary>
    public static void Forget() => asked.Value.Clear();

    /// <summary>Who has died since then has other loot, though servers may give him the same number again.</summary>
    static bool WasAsked(long body) => asked.Value.TryGetValue(body, out var when)
        && !(ClientAPI.GetObjectNode(body)?.Properties.GetValueOrDefault("deadstate_t").Is(out float died) is true && died > when);
}
