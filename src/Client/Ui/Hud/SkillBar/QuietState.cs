namespace Qel;

/// <summary>A skill slot at a glance.</summary>
/// <param name="Crit">Its last cast was a critical hit.</param>
/// <param name="NoTp">It costs more than the player has.</param>
/// <param name="Far">The target is out of its range.</param>
/// <param name="Aim">It is held, to place its area.</param>
public readonly record struct Readiness(bool Crit, bool Ready, bool NoTp, bool Far, bool Aim);

/// <summary>The rings, the chip and the tag that show a slot's <see cref="Readiness"/>.</summary>
sealed class QuietState(Element slot)
{
    readonly Element ready = slot.Need("qr_ready"), crit = slot.Need("qr_crit"), far = slot.Need("qr_far"), aim = slot.Need("qr_aim");
    readonly Element dim = slot.Need("qr_dim"), chip = slot.Need("qr_chip");
    readonly Label tag = slot.Need<Label>("qr_tag");
    Readiness? last;

    public void Paint(Readiness state)
    {
        if (state == last) return;
        last = state;
        Light(crit, state.Crit);
        Light(ready, state is { Ready: true, Crit: false });
        Light(far, state is { Far: true, Aim: false });
        Light(aim, state.Aim);
        Light(dim, state.NoTp);
        Light(chip, state.NoTp);

        // A tag that fades out keeps its word.
        if (state.Aim || state.Crit) tag.Text = state.Aim ? "PLACE" : "CRIT";
        tag.Classes.Set("qr-tag--on", state.Aim || state.Crit);
        tag.Classes.Set("qr-tag--crit", state is { Crit: true, Aim: false });
        tag.Classes.Set("qr-tag--aim", state.Aim);
    }

    static void Light(Element part, bool on) => part.Style.Opacity = on ? 1 : 0;
}
