using static System.FormattableString;

namespace Selvane;

/// <summary>Uses one ability on the player's target whenever a key goes down. No played scene has it.</summary>
public sealed class ShootWeapon : Component
{
    public Key shootKey;
    public string shootKeyAction = "";
    public int ability;

    protected override void OnFrame()
    {
        if (Router.IsTyping || !SelvaneInputSystemManager.Instance.ButtonWasPressed(shootKey, shootKeyAction)) return;
        Log.Info("sending shoot");
        NetworkAPI.SendTargetedCommand(ClientAPI.GetTargetOid(), Invariant($"/ability {ability} -1 -1"));
    }
}
