using Qel;

namespace Selvane;

/// <summary>One plain blow: people swing what they hold, creatures make the next of their attacks.</summary>
public sealed class CoordSwing : CoordinatedEffect
{
    public override void Execute(Dictionary<string, EncodedValue> props)
    {
        var told = new ReplyReader(props);
        var striker = ClientAPI.WorldManager.GetObjectNode(told.Oid("sourceOID"));
        if (striker?.SceneObject?.GetInChildren<SelvaneClipMixerDriver>() is { } driver)
        {
            driver.FaceTarget(ClientAPI.WorldManager.GetObjectNode(told.Oid("targetOID"))?.SceneObject, driver.faceDuration);
            driver.PlayByTrigger("Attack");
        }
        else striker?.MobController?.PlayAnimation("attack_normal", duration, "", 1);
        Object.Destroy();
    }

    /// <summary>The body plays it to its end.</summary>
    public override void CancelCoordEffect() { }
}
