/*
 * Takes a pack from its pass to the chosen item. AskActivate puts the question and sends the
 * activation; Agreed hears the server's replies, opening the picker after an activation and
 * closing it after a pick. PaintPicker redraws the open picker from what QelStarterPacks holds,
 * and can be called again when that changes. The choice lives in pickItem, where 0 means none, and
 * the tab in pickKind. Both are set back at each opening and each change of tab.
 */
using System.Globalization;
using static Qel.KitElements;
using static Qel.StarterOffers;
using static Qel.WareWells;
using Choice = Qel.QelStarterPacks.Choice;
using Pack = Qel.QelStarterPacks.Pack;

namespace Qel;

/// <summary>
/// Opens a pack: the question before its pass is used, and the picker, in which the player chooses the weapon, piece or skin. That stays
/// until the server has taken the pick.
/// </summary>
sealed class PackPicker
{
    const string WeaponKind = "weapon", GearKind = "gear";

    readonly Element pickDim;
    readonly Action<QelOverlay.ConfirmSpec, Action> confirm;
    int pickItem;
    string pickKind = WeaponKind;
    /// <summary>An activation was confirmed here, and the picker opens when the server agrees.</summary>
    bool pickAfterActivate;

    /// <param name="confirm">Asks a question, and acts on a yes.</param>
    /// <param name="view">Shows a skin in 3D.</param>
    public PackPicker(Wiring wiring, Element layer, Action<QelOverlay.ConfirmSpec, Action> confirm, Action<int> view)
    {
        pickDim = layer;
        this.confirm = confirm;
        layer.Displayed = false;
        wiring.ClickBeside(layer, ClosePicker);
        wiring.Click(layer.Need("bzs_cancel"), ClosePicker);
        wiring.Tap(layer.Need("bzs_view"), () => view(pickItem));
        wiring.Click(layer.Need("bzs_confirm"), () =>
        {
            QelUIAudio.Confirm();
            QelStarterPacks.Pick(PackId, pickItem);
        });
    }

    public bool IsOpen => pickDim.Displayed;

    /// <summary>The pack that it was opened for last.</summary>
    public int PackId { get; private set; }

    /// <summary>
    /// An ok of 1 is a choice that the character can equip and 0 one that it can't. Below 0 there
    /// is no answer yet.
    /// </summary>
    public static bool Fits(Choice choice) => choice.ok == 1;

    public static bool IsAnswered(Choice choice) => choice.ok >= 0;

    public static bool IsGear(Choice choice) => choice.kind == GearKind;

    public void AskActivate(Pack pack)
    {
        // A skin pack has no enchant worth naming, so the question speaks of a skin instead of,
        // say, +7.
        var choice = IsSkinPack(pack) ? "skin" : $"+{pack.enchant}";
        var question = new QelOverlay.ConfirmSpec
        {
            title = $"OPEN {RichText.Escape(Capitals(pack.name))}?",
            subject = QelLocalize.T($"STARTER PASS {Roman(pack.id)}"),
            icon = IconOf(QelBazaarWindow.Src.Item(pack.passItem)),
            meta = QelBazaarWindow.Src.PlayerName is { Length: > 0 } player ? $"ON {Capitals(player)}" : "",
            message = $"Uses 1 Starter Pass {Roman(pack.id)}. The pack items arrive now, with every level reward you already passed."
                + $" Then you choose your {choice}. One per character.",
            yes = "ACTIVATE",
            no = "CANCEL",
        };
        confirm(question, () =>
        {
            // Set before the request goes out, so that even a reply that comes at once finds it.
            pickAfterActivate = true;
            QelStarterPacks.Activate(pack.id);
        });
    }

    /// <summary>The server has agreed to what was asked of it.</summary>
    public void Agreed(string verb, string detail)
    {
        // A pick's reply closes the picker whatever its detail. An activation's reply carries the
        // pack's number as text, and opens the picker only if it was confirmed here.
        if (verb == "pick") ClosePicker();
        else if (verb == "activate" && pickAfterActivate && int.TryParse(detail, CultureInfo.InvariantCulture, out var pack))
        {
            // Used up by one reply, so a later activation that was not confirmed here opens
            // nothing.
            pickAfterActivate = false;
            OpenPicker(pack);
        }
    }

    public void OpenPicker(int pack)
    {
        if (QelStarterPacks.Find(pack) is null) return;
        PackId = pack;
        // Must come before TurnPickerTo, since PaintPicker does nothing while the picker is
        // hidden. PackId is set earlier still, because the painting looks up the pack by it.
        pickDim.Displayed = true;
        if (QelBazaarWindow.MockSource is null) QelStarterPacks.AskPicks(pack);
        TurnPickerTo(WeaponKind);
        pickDim.Need("bzs_pick").PlayIn("bz__rise");
        QelUIAudio.Prompt();
    }

    public void ClosePicker() => pickDim.Displayed = false;

    /// <summary>
    /// The choice is dropped with the tab, so a weapon picked before can't be confirmed unseen from
    /// the gear tab. Both fields are set before the repaint, which reads them.
    /// </summary>
    void TurnPickerTo(string kind)
    {
        pickKind = kind;
        pickItem = 0;
        pickDim.Need<ScrollView>("bzs_optscroll").Offset = default;
        PaintPicker();
    }

    public void PaintPicker()
    {
        if (!IsOpen) return;
        if (QelStarterPacks.Find(PackId) is not { } pack)
        {
            // Without its pack there is nothing left to choose from, so a repaint puts the picker
            // away.
            ClosePicker();
            return;
        }
        var choices = QelStarterPacks.ChoicesOf(PackId);
        var fitting = choices.FindAll(Fits);
        // Whatever fits and is not gear counts as a weapon. With 12 fitting choices, 4 of them
        // gear, the tabs read WEAPONS (8) and GEAR (4); with no gear the tabs are hidden.
        var gear = fitting.Count(IsGear);
        pickDim.Need<Label>("bzs_pickt").Text = IsSkinPack(pack) ? "CHOOSE YOUR SKIN" : $"CHOOSE YOUR +{pack.enchant}";
        pickDim.SetPlain("bzs_picks", $"{pack.name}{Dot}showing what your character can equip");
        pickDim.Need("bzs_tabs").Displayed = gear > 0;
        pickDim.Need("bzs_tabs").Refill(PickTab($"WEAPONS ({fitting.Count - gear})", WeaponKind), PickTab($"GEAR ({gear})", GearKind));
        // The waiting line stays until at least one choice has an answer. Choices that don't fit,
        // or have no answer yet, are left out.
        pickDim.Need("bzs_opts").Refill(
        [
            choices.Exists(IsAnswered) ? null : Words("Checking what your character can equip...", "bzs__text"),
            .. fitting.Where(choice => IsGear(choice) == (pickKind == GearKind)).Select(choice => PickOption(choice.item, pack)),
        ]);
        PaintPickFoot(pack);
    }

    Button PickTab(string text, string kind) => BazaarRail.Chip(text, null, kind == pickKind, () => TurnPickerTo(kind));

    Element PickOption(int choice, Pack pack)
    {
        var item = QelBazaarWindow.Src.Item(choice);
        var option = Group("bzs__opt k-card",
            Well(item, 1, "bzs__w bzs__w--l"),
            IsSkinPack(pack) ? null : Words($"+{pack.enchant}", "bzs__plus"),
            Words(Capitals(SkinName(choice)), "bzs__optn"),
            Words(item?.subType, "bzs__optk"));
        return option.With("bzs__opt--sel", choice == pickItem).OnClick(Ticking(() =>
        {
            pickItem = choice;
            // Moves the mark among the options that are there. A full repaint would build them all
            // anew for one changed class.
            foreach (var other in option.Parent!.Children) other.Classes.Set("bzs__opt--sel", other == option);
            PaintPickFoot(pack);
        }));
    }

    void PaintPickFoot(Pack pack)
    {
        // The suffix is shared by both texts below: a weapon pack ends with " at +7", while a skin
        // pack adds nothing. The name is used only once something is picked.
        var (name, suffix) = IsSkinPack(pack) ? (SkinName(pickItem), "") : (NameOf(pickItem), $" at +{pack.enchant}");
        pickDim.SetPlain("bzs_picktext", pickItem == 0
            ? $"Pick one. It arrives in your mail{suffix}."
            : $"{name} arrives in your mail{suffix}. You can't change your pick after you confirm.");
        pickDim.Need("bzs_view").Displayed = IsSkinPack(pack) && WareLooks.LookOf(pickItem) is not null;
        // The confirm handler sends pickItem as it stands, so this is what keeps a 0 from being
        // sent as a pick.
        pickDim.Need("bzs_confirm").Enabled = pickItem != 0;
    }
}
