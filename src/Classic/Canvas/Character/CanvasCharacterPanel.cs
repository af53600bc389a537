using Qel;

namespace Selvane;

/// <summary>The character window: the player, dressed as in the world, between all that can be worn.</summary>
public sealed class CanvasCharacterPanel : CanvasWindowBase
{
    /// <summary>Shows what the window's camera sees.</summary>
    public CanvasPicture? portrait;

    protected override bool KeyWasPressed => SelvaneInputSystemManager.Instance.CharacterWasPressed;

    public override ItemTaker<CanvasSelvaneActivatable>? TakesItems => new(ItemWork.AsUsual);

    protected override void Listen(Wiring wiring) { }

    protected override void Shown() => portrait?.Picture = PreviewStand.OfPlayer.Film(QelSafeClient.Player, mayStandIn: true);

    protected override void Hidden() => PreviewStand.OfPlayer.Clear();
}
