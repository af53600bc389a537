using Qel;

namespace Selvane;

/// <summary>Tells the server when the player begins to sprint, and always when that ends.</summary>
[StandsIn(Setups.Canvas | Setups.Documents, Made.InEachScene)]
public sealed class SprintKey : Component
{
    public bool IsSprinting { get; private set; }

    protected override void OnFrame()
    {
        var keys = SelvaneSettings.Instance?.GetKeySettings().sprint ?? new();
        if (IsSprinting ? !Input.IsHeld(keys.key) && !Input.IsHeld(keys.altKey) : Router.Take(keys.key) || Router.Take(keys.altKey)) Tell(!IsSprinting);
    }

    protected override void OnDisabled()
    {
        if (IsSprinting && QelSafeClient.HasPlayer) Tell(false);
    }

    void Tell(bool sprints)
    {
        IsSprinting = sprints;
        NetworkAPI.SendRequest("combat.SPRINT", new() { ["state"] = sprints ? 1 : 0 });
    }
}
