/*
 * Carries out the wardrobe's buttons and words the line below them. The primary button moves a
 * loose skin into the gallery or wears one that is there already; the others take a skin off or
 * send it to the bag. Each action ends in Say, which keeps its line for a few seconds and asks for
 * a repaint, and that repaint runs PaintWardrobeVerbs and PaintNote on the new state.
 */
using static Qel.QelSkinWear;
using static Qel.SkinFacts;

namespace Qel;

// The buttons for the selected skin, and the line that tells of it.
sealed partial class WardrobePage
{
    const float SaySeconds = 5;

    /// <summary>
    /// Null while the default note for the selection is shown.
    /// </summary>
    string? said;
    ScheduledJob? saying;

    bool HasFreeSocket => Gallery.Any(static socket => socket.IsEmpty);

    void WardrobePrimary()
    {
        if (selected.item is not { } skin) return;
        if (IsLooseSelected) ToGallery(skin);
        else if (SkinOf(skin) is { } entry) PutOn(skin, entry);
        else Refuse("This skin is not in this version's list yet. It needs the next app update.");
    }

    void ToGallery(InvItem skin)
    {
        // With no empty socket, no request is sent at all.
        if (!HasFreeSocket) Refuse("The gallery is full. Send a skin to the bag first.");
        else if (IsSent(source.Equip(selected, null), "EQUIP", skin)) LetGo($"{skin.name} goes into the gallery. Tap it there to wear it.");
    }

    void PutOn(InvItem skin, QelSkinCatalog.Entry entry)
    {
        // Comes before Say, so that the repaint it asks for finds the skin worn.
        Wear(skin.templateId, HandFor(skin));
        QelUIAudio.Equip(skin.itemType, skin.equipSlot);
        QelUIFx.Flare(Piece("floor"), "fxp_star", behind: false, new(1, 0.86f, 0.55f, 0.9f),
            size: 1.1f, riseMs: 140, holdMs: 120, fallMs: 700, spin: 40);
        QelUIFx.Sparkle(root.FindByClass("wdc--sel"), 7, new(1, 0.9f, 0.62f, 0.9f), size: 0.34f, spreadMs: 420);
        Say(WearLine(entry, HandFor(skin)));
    }

    static string WearLine(QelSkinCatalog.Entry skin, Hand hand)
    {
        var daggers = hand switch { Hand.Both => "both daggers", Hand.Off => "your off-hand dagger", _ => "your main-hand dagger" };
        if (IsDagger(skin.weaponType)) return $"{skin.skinName} now dresses {daggers}.";
        return HeldType(skin.weaponType)
            ? $"{skin.skinName} is worn."
            : $"{skin.skinName} is saved for your {skin.weaponType.ToLowerInvariant()}. It shows when you hold one.";
    }

    void WardrobeTakeOff()
    {
        if (GallerySkin is not { } skin || !IsWorn(skin.templateId)) return;
        // A double click would bare the other dagger as well.
        Router.CountOnce();
        // If both daggers wear the skin and one hand is picked, only that hand is bared. In all
        // other cases the skin comes off wherever it is worn.
        if (IsDaggerSkin(skin) && WornHands(skin.templateId) == Hand.Both && hand != Hand.Both) TakeOffHand("Dagger", hand);
        else TakeOff(skin.templateId);
        QelUIAudio.Unequip();
        Say($"{skin.name} taken off. Your real weapon shows again.");
    }

    void WardrobeToBag()
    {
        // The skin is taken off only once the request has been sent; after a refusal it stays worn
        // and selected.
        if (GallerySkin is not { } skin || !IsSent(source.Unequip(selected.equipSlot!), "UNEQUIP", skin)) return;
        TakeOff(skin.templateId);
        LetGo($"{skin.name} goes back to your bag.");
    }

    /// <summary>The window's own note lies behind the wardrobe, so a refusal is said here.</summary>
    bool IsSent(InvResult result, string verb, InvItem skin)
    {
        if (Report(result, verb, skin) is { } refusal) Say(refusal);
        return result == InvResult.Sent;
    }

    void LetGo(string line)
    {
        // The skin is leaving this cell, so the selection would point to a place it no longer
        // fills.
        selected = InvSlotRef.None;
        Say(line);
    }

    void Refuse(string why)
    {
        QelUIAudio.Error();
        Say(why);
    }

    void Say(string? line)
    {
        said = line;
        // Stops the timer of an earlier line, which would otherwise wipe this one too soon. A line
        // said at 0 s and another at 3 s leaves the second up until 8 s. The timer calls Say with
        // null, which starts no new one.
        saying?.Pause();
        saying = line is null ? null : root.Schedule.Once(() => Say(null), SaySeconds * 1000);
        Repaint();
    }

    void PaintNote()
    {
        Line("note").Text = RichText.Escape(said ?? DefaultNote());
        Line("note").Classes.Set("wd__note--said", said is not null);
    }

    string DefaultNote()
    {
        // An empty selection has to be handled first, since the later notes speak of a skin.
        if (selected.IsEmpty) return "One skin per weapon type. A sword and a shield each keep their own.";
        if (IsLooseSelected) return "TO GALLERY puts it in the first empty socket.";
        if (!IsDaggerSkin(selected.item)) return "WEAR changes only this weapon type. Your other skins stay as they are.";
        return hand == Hand.Both
            ? "This skin will dress both daggers."
            : "Tap MAIN HAND or OFF HAND to choose which dagger this dresses, or BOTH HANDS.";
    }

    void PaintWardrobeVerbs()
    {
        var skin = GallerySkin;
        var isWorn = skin is not null && IsWorn(skin.templateId);
        // A dagger skin counts as worn here only if the hands match exactly: worn on the main hand
        // with the off hand picked, the button still offers WEAR.
        var isWornThere = isWorn && (!IsDaggerSkin(skin) || WornHands(skin!.templateId) == hand);

        if (IsLooseSelected) SetVerb("wear", "TO GALLERY", enabled: HasFreeSocket, visible: true);
        else SetVerb("wear", isWornThere ? "WORN" : "WEAR", enabled: !isWornThere && SkinOf(skin) is not null, visible: true);
        SetVerb("off", "TAKE OFF", enabled: isWorn, visible: skin is not null);
        SetVerb("move", "TO BAG", enabled: true, visible: skin is not null);
        SetVerb("both", "BOTH HANDS", enabled: true, visible: IsDaggerSkin(skin));
        Piece("both").Classes.Set("wd__b--chip-on", hand == Hand.Both);
    }

    void SetVerb(string name, string text, bool enabled, bool visible)
    {
        var button = Piece(name);
        button.Classes.Set("wd__b--hide", !visible);
        button.Classes.Set("wd__b--off", !enabled);
        button.Enabled = enabled;
        Line(name + "_t").Text = text;
    }
}
