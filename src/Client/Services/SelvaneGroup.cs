/*
 * Raises a GROUP_DICE event for each roll the server opens and sends the player's answer, 1 for
 * Roll and 0 for Pass, together with the target remembered from that message.
 */
namespace Selvane;

/// <summary>The player's party.</summary>
[Service]
public sealed class SelvaneGroup : ListeningComponent
{
    /// <summary>What the newest roll is about.</summary>
    OID? lootTarget;

    public static SelvaneGroup? Instance { get => field.Live(); private set; }

    protected override void OnCreated() => Instance ??= this;

    public void Roll() => AnswerDice(1);
    public void Pass() => AnswerDice(0);

    protected override void Listen(Wiring wiring)
    {
        // All three values are read before lootTarget is assigned, so a message that fails midway
        // keeps the earlier target.
        wiring.Reply("sv.GROUP_DICE", reply =>
        {
            (var time, var item, lootTarget) = (reply.Need<int>("time"), reply.Need<int>("itemId"), reply.Need<OID>("mob"));
            SelvaneEventSystem.DispatchEvent(EVENTS.GROUP_DICE, $"{time}", $"{item}");
        });
        wiring.StayEnded(() => lootTarget = null);
    }

    void AnswerDice(int roll) => NetworkAPI.SendRequest("inventory.LOOT_ROLL", new() { ["roll"] = roll, ["loottarget"] = lootTarget });
}
