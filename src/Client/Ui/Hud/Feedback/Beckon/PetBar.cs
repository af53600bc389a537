/*
 * Shows the bar of a controllable pet and sends its orders as chat-like commands. Paint looks the
 * pet up afresh each time and falls back on the remembered controllablePetOid. The stance is known
 * only from the buttons pressed here, so Order sets it at once and Paint clears it when the pet
 * changes. Health is written only when its numbers differ from shownHealth.
 */
using Selvane;

namespace Qel;

/// <summary>The name and health of a pet that takes orders, and the four orders.</summary>
sealed class PetBar(Element screen)
{
    const float LowHealth = 0.5f;

    /// <summary>The last order of the two. The server does not tell it.</summary>
    enum Stance { None, Following, Staying }

    readonly Element bar = screen.Need("pb_root"), fill = screen.Need("pb_hpfill"), trail = screen.Need("pb_hptrail");
    readonly Element follow = screen.Need("pb_follow"), stay = screen.Need("pb_stay");
    readonly Label name = screen.Need<Label>("pb_name"), amount = screen.Need<Label>("pb_hpv"), stance = screen.Need<Label>("pb_stance");
    /// <summary>
    /// The pet that the bar last showed, or 0 for none.
    /// </summary>
    long controllablePetOid;
    (int Now, int Most)? shownHealth;

    public Element Bar => bar;

    public void Wire(Wiring wiring)
    {
        wiring.Click(screen.Need("pb_attack"), () => Order("attack"));
        wiring.Click(follow, () => Order("follow", Stance.Following));
        wiring.Click(stay, () => Order("stay", Stance.Staying));
        wiring.ClickOnce(screen.Need("pb_dismiss"), () => Order("despawn"));
        bar.Displayed = false;
    }

    public void Paint()
    {
        // The pet that came last may be one that takes no orders; then the earlier one keeps the bar.
        var pet = Controllable(ActivePetOid()) ?? Controllable(controllablePetOid);
        bar.Displayed = pet is not null;
        // Compared before the id is overwritten below; the other way round a new pet would inherit
        // the stance of the last one.
        if (pet?.Oid != controllablePetOid) ShowStance(Stance.None);
        controllablePetOid = pet?.Oid ?? 0;
        if (pet is null) return;
        name.Plain = Portrayed.TranslatedNameOf(pet);
        var combat = SelvaneCombat.Instance;
        PaintHealth(QelSafeClient.Stat(pet, combat?.HealthStat ?? "health"), QelSafeClient.Stat(pet, combat?.HealthMaxStat ?? "health-max"));
    }

    /// <summary>
    /// Gives 0 when there is no player or no pet. The property may hold an OID or a plain number,
    /// and both are read.
    /// </summary>
    static long ActivePetOid()
    {
        if (QelSafeClient.Player is not { } player || !player.CheckBooleanProperty("hasPet")) return 0;
        var active = player.Properties.GetValueOrDefault("aP");
        return active.Is(out OID? id) ? id.ToLong() : active.ToLong(0);
    }

    /// <summary>
    /// The var pattern also matches null, which IsControllablePet then turns down. An object that
    /// is gone or takes no orders thus gives null.
    /// </summary>
    static SelvaneObjectNode? Controllable(long oid) =>
        oid != 0 && ClientAPI.GetObjectNode(oid) is var node && QelBeckon.IsControllablePet(node) ? node : null;

    /// <summary>
    /// With 30 of 120 the bar is 25% wide and marked low, and exactly half counts as low too. A
    /// maximum below 1 empties the bar and its text instead of dividing by zero.
    /// </summary>
    void PaintHealth(int health, int most)
    {
        if ((health, most) == shownHealth) return;
        shownHealth = (health, most);
        var share = most < 1 ? 0 : Maths.Clamp01((float)health / most);
        amount.Text = most < 1 ? "" : $"{QelNum.N(health)} / {QelNum.N(most)}";
        fill.Style.Width = trail.Style.Width = Length.Percent(share * 100);
        fill.Classes.Set("pb__fill--low", share <= LowHealth);
    }

    void Order(string command, Stance? taken = null)
    {
        NetworkAPI.SendTargetedCommand(ClientAPI.GetTargetOid(), $"/petCommand {command}");
        // Attack and despawn pass no stance, so the one shown stays as it is.
        if (taken is not null) ShowStance(taken.Value);
    }

    void ShowStance(Stance taken)
    {
        stance.Text = taken switch { Stance.Following => "FOLLOWING", Stance.Staying => "STAYING", _ => "" };
        follow.Classes.Set("pb__b--on", taken == Stance.Following);
        stay.Classes.Set("pb__b--on", taken == Stance.Staying);
    }
}
