/*
 * Shows one reward at a time as a dialog card in a layer that it is handed, and empties that layer
 * on closing. ShowPreview builds a new card on each call and replaces the old one; whether the
 * layer is displayed is the sole record of being open. The turntable is staged for a reward with a
 * look and released otherwise, so a model from the previous reward does not linger.
 */
using static Qel.KitElements;
using static Qel.RewardPieces;

namespace Qel;

/// <summary>A closer look at a reward, over the page. What can be worn or ridden turns in 3D.</summary>
sealed class RewardPreview
{
    readonly Element layer;
    readonly LookTurntable turntable;

    public RewardPreview(Wiring wiring, Element layer, LookTurntable turntable)
    {
        this.layer = layer;
        this.turntable = turntable;
        wiring.ClickBeside(layer, Ticking(ClosePreview));
    }

    public bool IsOpen => layer.Displayed;

    /// <param name="kicker">Where it comes from.</param>
    public void ShowPreview(QelEventFeed.Reward reward, string kicker, string line)
    {
        var look = QelBazaarWindow.LookOf(reward.item);
        var face = Icon(reward, "pv__art");
        var stage = Group("pv__stage", Group("pv__glow"), face);
        // The name is translated before the count is added, so the number is no part of the
        // looked-up text.
        var name = QelLocalize.T(PrizeName(reward)) + (reward.count > 1 ? $"  × {QelNum.N(reward.count)}" : "");
        var words = Group("pv__w",
            Words(kicker, "k-cap"), Words(name, "t-h1 pv__n"), WordsIfAny(line, "pv__s"),
            Spacer(), Verb("Close", "k-b", Ticking(ClosePreview)));
        var card = Group("k-dialog pv__card", stage, words);
        card.IgnoresPointer = false;
        if (look is not null) Turn(stage.With("pv__stage--3d").With("pv__stage--wide", look.kind == "mount"), face, look);
        else turntable.Release();

        layer.Refill(card);
        layer.Displayed = true;
        card.PlayIn("k-in", 24);
    }

    void Turn(Element stage, Element face, QelBazaarWindow.Look look)
    {
        stage.Add(turntable.HangSeat(face).With("pv__seat"));
        stage.Add(Words("DRAG TO TURN", "pv__hint"));
        turntable.StageLook(look);
    }

    public void ClosePreview()
    {
        // On a closed preview this does nothing, and the turntable is not released.
        if (!IsOpen) return;
        layer.Displayed = false;
        layer.Clear();
        turntable.Release();
    }
}
