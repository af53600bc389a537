namespace Selvane;

// What has to cool down before it can be used again.
public sealed partial class Abilities
{
    /// <summary>The name of the cooldown that any skill starts for all of them.</summary>
    public const string Global = "GLOBAL";

    /// <summary>The cooldown of that name; with <paramref name="globalCooldown"/> the global one if that ends later. It may have ended.</summary>
    public Cooldown? GetCooldown(string cooldownName, bool globalCooldown)
    {
        var own = FindCooldown(cooldownName);
        return globalCooldown && FindCooldown(Global) is { } shared && (own is null || shared.expiration > own.expiration) ? shared : own;
    }

    Cooldown? FindCooldown(string name)
    {
        foreach (var cooldown in character.Value.Cooldowns)
            if (cooldown.name == name) return cooldown;
        return null;
    }

    void HandleCooldown(ReplyReader reply)
    {
        var started = new Cooldown
        {
            name = reply.Need<string>("CdType"),
            length = reply.Need<long>("CdLength") / 1000f,
            // Despite its name, this is what is left of it.
            expiration = Clock.Time + reply.Need<long>("CdStart") / 1000.0,
        };
        character.Value.Cooldowns.RemoveAll(cooldown => cooldown.name == started.name);
        character.Value.Cooldowns.Add(started);
        SelvaneEventSystem.DispatchIfHeard(EVENTS.COOLDOWN_UPDATE, "");
    }
}
