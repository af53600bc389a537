/*
 * Shows one reward in the layer "ev_pv" and takes it away again. ShowPreview builds the card and,
 * for an item that has a look, passes the icon to Turn, which seats the shared turntable on the
 * stage. ClosePreview empties the layer and releases the turntable. BuildPreview has to run once
 * the layer exists, or a click beside the card closes nothing.
 */
using static Qel.KitElements;
using static Qel.RewardPieces;

namespace Qel;

// A closer look at a reward, over the page. What can be worn or ridden turns in 3D.
public sealed partial class QelAlmanacWindow
{
    LookTurntable? turntable;

    bool IsPreviewing => IsBuilt && Need("ev_pv").Displayed;

    void BuildPreview(Wiring wiring) => wiring.On<Click>(Need("ev_pv"), click =>
    {
        // A click on the card has a target further in, so only one on the bare layer closes the
        // preview.
        if (click.Target == Need("ev_pv")) Ticking(ClosePreview)();
    });

    /// <param name="kicker">Where it comes from.</param>
    void ShowPreview(QelEventFeed.Reward reward, string kicker, string line)
    {
        var look = QelBazaarWindow.LookOf(reward.item);
        var face = Icon(reward, "pv__art");
        var stage = Group("pv__stage", Group("pv__glow"), face);
        var name = QelLocalize.T(PrizeName(reward)) + (reward.count > 1 ? $"  × {QelNum.N(reward.count)}" : "");
        var words = Group("pv__w",
            Words(kicker, "k-cap"), Words(name, "t-h1 pv__n"), WordsIfAny(line, "pv__s"),
            Spacer(), Verb("Close", "k-b", Ticking(ClosePreview)));
        var card = Group("k-dialog pv__card", stage, words);
        card.IgnoresPointer = false;
        // Without a look the turntable is released, since it may still hold the reward shown
        // before.
        if (look is not null) Turn(stage.With("pv__stage--3d").With("pv__stage--wide", look.kind == "mount"), face, look);
        else turntable?.Release();

        Need("ev_pv").Refill(card);
        Need("ev_pv").Displayed = true;
        card.PlayIn("k-in", 24);
    }

    void Turn(Element stage, Element face, QelBazaarWindow.Look look)
    {
        turntable ??= new(Object);
        stage.Add(turntable.HangSeat(face).With("pv__seat"));
        stage.Add(Words("DRAG TO TURN", "pv__hint"));
        turntable.StageLook(look);
    }

    void ClosePreview()
    {
        if (!IsPreviewing) return;
        Need("ev_pv").Displayed = false;
        Need("ev_pv").Clear();
        turntable?.Release();
    }
}
