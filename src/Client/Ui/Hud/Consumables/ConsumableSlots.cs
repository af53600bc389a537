using static Qel.QelConsumableSlots;

namespace Qel;

/// <summary>The HUD's slots for potions, orb and Dru and its four free ones: a tap uses what they hold, a hold chooses it.</summary>
sealed class ConsumableSlots(Element root, AutomaticUse automaticUse)
{
    /// <summary>By kind.</summary>
    static readonly string[] names = ["slot_hp", "slot_tp", "slot_orb", "slot_dru", "slot_free_1", "slot_free_2", "slot_free_3", "slot_free_4"];

    readonly List<Face> faces = [];

    public static Kind? KindOf(Element slot) => Array.IndexOf(names, slot.Name) is >= 0 and var index ? (Kind)index : null;

    public void Wire(Wiring wiring)
    {
        foreach (var kind in Enum.GetValues<Kind>())
            if (root.Find(names[(int)kind]) is { } slot) faces.Add(new(slot, kind, wiring));
        Changed += RepaintConsumables;
        wiring.AtEnd(() => Changed -= RepaintConsumables);
        wiring.AtEnd(QelConsumablePicker.Close);
        RepaintConsumables();
    }

    public void RepaintConsumables()
    {
        foreach (var face in faces) face.PaintFace();
    }

    public void OnTap(Element slot)
    {
        if (KindOf(slot) is not { } kind) return;
        if (QelDesktopMode.On && !IsFree(kind)) SwitchOrPick(slot, kind);
        else UseOrPick(slot, kind);
    }

    public void OnHold(Element slot)
    {
        if (KindOf(slot) is { } kind) QelConsumablePicker.Open(root, slot, kind);
    }

    void SwitchOrPick(Element slot, Kind kind)
    {
        if (Get(kind) < 1)
        {
            QelConsumablePicker.Open(root, slot, kind);
            return;
        }
        Router.CountOnce();
        SetAuto(kind, !GetAuto(kind));
        QelUIAudio.Tick();
    }

    void UseOrPick(Element slot, Kind kind)
    {
        if (!QelSafeClient.HasPlayer || ItemOf(kind) is not { } item)
        {
            QelConsumablePicker.Open(root, slot, kind);
            return;
        }
        // A mount would let its rider down again at the second click of a double one, and a timed orb go out.
        if (IsMount(item) || QelTimedOrbs.IsTimed(item.templateId)) Router.CountOnce();
        if (kind == Kind.Dru) automaticUse.NoteDruByHand();
        item.Activate();
    }
}
