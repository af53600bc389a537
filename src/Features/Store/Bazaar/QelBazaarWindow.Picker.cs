/*
 * Runs the dialog in which the player picks one item from an opened pack. OpenPicker shows the
 * layer, asks the server which choices fit, and paints; turning to another kind, or a repaint,
 * goes through PaintPicker, which reads the choices afresh. Tapping an option only changes
 * pickItem and the foot, and nothing is sent until the confirm button calls Pick. pickPack,
 * pickItem and pickKind hold the state between paints.
 */
using static Qel.KitElements;
using Choice = Qel.QelStarterPacks.Choice;
using Pack = Qel.QelStarterPacks.Pack;

namespace Qel;

// The picker, in which the player chooses the weapon, piece or skin of an opened pack. It stays until the server has taken the pick.
public sealed partial class QelBazaarWindow
{
    const string WeaponKind = "weapon", GearKind = "gear";

    Element pickDim = null!;
    /// <summary>
    /// A pickItem of 0 means that nothing is chosen yet, and keeps the confirm button gated.
    /// </summary>
    int pickPack, pickItem;
    string pickKind = WeaponKind;

    public bool PickerOpen => IsBuilt && pickDim.Displayed;

    static bool Fits(Choice choice) => choice.ok == 1;

    /// <summary>
    /// Below 0 there is no answer yet. 0 is answered but not offered, and 1 is offered.
    /// </summary>
    static bool IsAnswered(Choice choice) => choice.ok >= 0;

    static bool IsGear(Choice choice) => choice.kind == GearKind;

    void BuildPicker(Wiring wiring)
    {
        pickDim = DimLayer(wiring, "bzs_dim", ClosePicker);
        wiring.Click(Piece("bzs_cancel"), ClosePicker);
        wiring.Tap(Piece("bzs_view"), () => OpenLookItem(pickItem, SkinName(pickItem)));
        // Sends the pick but does not close the layer here.
        wiring.Click(Piece("bzs_confirm"), () =>
        {
            QelUIAudio.Confirm();
            QelStarterPacks.Pick(pickPack, pickItem);
        });
    }

    void OpenPicker(int pack)
    {
        if (!IsBuilt || QelStarterPacks.Find(pack) is null) return;
        pickPack = pack;
        // Must come before TurnPickerTo, because PaintPicker does nothing while the layer is
        // hidden.
        pickDim.Displayed = true;
        // A mock source has no server to ask.
        if (!HasMockSource) QelStarterPacks.AskPicks(pack);
        TurnPickerTo(WeaponKind);
        Piece("bzs_pick").PlayIn("bz__rise");
        QelUIAudio.Prompt();
    }

    void ClosePicker()
    {
        if (PickerOpen) pickDim.Displayed = false;
    }

    void TurnPickerTo(string kind)
    {
        pickKind = kind;
        // The choice is dropped with the list it was made in, so an item on the tab just left
        // can't be confirmed unseen.
        pickItem = 0;
        Piece<ScrollView>("bzs_optscroll").Offset = default;
        PaintPicker();
    }

    void PaintPicker()
    {
        if (!PickerOpen) return;
        // The pack can be gone by the time of a repaint, and then there is nothing left to pick
        // from.
        if (QelStarterPacks.Find(pickPack) is not { } pack)
        {
            ClosePicker();
            return;
        }
        var choices = QelStarterPacks.ChoicesOf(pickPack);
        var fitting = choices.FindAll(Fits);
        var gear = fitting.Count(IsGear);
        Set("bzs_pickt", IsSkinPack(pack) ? "CHOOSE YOUR SKIN" : $"CHOOSE YOUR +{pack.enchant}");
        SetPlain("bzs_picks", $"{pack.name}{Dot}showing what your character can equip");
        Show("bzs_tabs", gear > 0);
        // With ten fitting choices of which four are gear, the tabs read WEAPONS (6) and GEAR (4).
        // Without gear both tabs are hidden.
        Piece("bzs_tabs").Refill(PickTab($"WEAPONS ({fitting.Count - gear})", WeaponKind), PickTab($"GEAR ({gear})", GearKind));
        // The waiting line stays until at least one choice is answered. Choices that don't fit are
        // left out altogether.
        Piece("bzs_opts").Refill(
        [
            choices.Exists(IsAnswered) ? null : Words("Checking what your character can equip...", "bzs__text"),
            .. fitting.Where(choice => IsGear(choice) == (pickKind == GearKind)).Select(choice => PickOption(choice.item, pack)),
        ]);
        PaintPickFoot(pack);
    }

    Button PickTab(string text, string kind) => Chip(text, null, kind == pickKind, () => TurnPickerTo(kind));

    Element PickOption(int choice, Pack pack)
    {
        var item = Src.Item(choice);
        var option = Group("bzs__opt k-card",
            Well(item, 1, "bzs__w bzs__w--l"),
            IsSkinPack(pack) ? null : Words($"+{pack.enchant}", "bzs__plus"),
            Words(Capitals(SkinName(choice)), "bzs__optn"),
            Words(item?.subType, "bzs__optk"));
        return option.With("bzs__opt--sel", choice == pickItem).OnClick(Ticking(() =>
        {
            pickItem = choice;
            // Moves the mark among the options in place, so the list is not rebuilt under the
            // pointer.
            foreach (var other in option.Parent!.Children) other.Classes.Set("bzs__opt--sel", other == option);
            PaintPickFoot(pack);
        }));
    }

    void PaintPickFoot(Pack pack)
    {
        // A skin has no enchant level, so its text ends at "in your mail"; for a pack of +7 it
        // goes on with " at +7".
        var (name, suffix) = IsSkinPack(pack) ? (SkinName(pickItem), "") : (NameOf(pickItem), $" at +{pack.enchant}");
        SetPlain("bzs_picktext", pickItem == 0
            ? $"Pick one. It arrives in your mail{suffix}."
            : $"{name} arrives in your mail{suffix}. You can't change your pick after you confirm.");
        Show("bzs_view", IsSkinPack(pack) && LookOf(pickItem) is not null);
        Gate("bzs_confirm", pickItem != 0);
    }
}
