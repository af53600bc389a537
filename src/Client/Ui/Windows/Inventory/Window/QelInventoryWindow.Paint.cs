/*
 * Chooses between the wardrobe and the usual frame, paints the one chosen, and makes the tabs. A
 * tap runs OpenTab, which changes the tab and asks for a repaint. At the end of that paint
 * FollowTabChange compares tab with lastTab and plays the change.
 */
namespace Qel;

// Which face the window shows, and the tabs that choose it.
public sealed partial class QelInventoryWindow
{
    /// <summary>
    /// Added to the seal's rotation at each change of tab, so ten changes add 360.
    /// </summary>
    const float SealStep = 36;

    readonly List<Button> tabs = [];
    /// <summary>
    /// The -1 says that no tab has been painted yet.
    /// </summary>
    int tab, lastTab = -1;
    float sealTurn;

    /// <summary>
    /// Null when the index is out of range, as with no groups at all; IsPetTab is then false.
    /// </summary>
    InvEquipGroup? OpenGroup => source.EquipGroups.ElementAtOrDefault(tab);
    bool IsPetTab => OpenGroup is { isPetProfile: true };
    bool ShowsPet => IsPetTab && !vendMode && !WardrobeMode;
    /// <summary>
    /// A stall kept in person shows the character, because ShowsPet is false in vend mode whatever
    /// the tab.
    /// </summary>
    InvStageSubject StageSubject => vendMode && !QelVendState.KeepsInPerson ? InvStageSubject.Prop : ShowsPet ? InvStageSubject.Pet : InvStageSubject.Character;

    protected override void Paint()
    {
        PaintFace();
        if (WardrobeMode) PaintWardrobe(wardrobePage);
        else PaintFrame();
    }

    void PaintWardrobe(WardrobePage page)
    {
        ClearSkinStage();
        stage?.Focus(StageSubject);
        page.PaintWardrobe();
        ReportViewport();
        ApplyStageTexture();
    }

    void PaintFrame()
    {
        // The groups may have become fewer. This must precede whatever reads OpenGroup.
        if (tab >= source.EquipGroups.Count) tab = 0;
        PaintHead();
        PaintDisplayChannel();

        var showsHero = !ShowsPet && !vendMode;
        Need("iv_doll").Displayed = showsHero;
        petPage.Root.Displayed = ShowsPet;
        stage?.Focus(StageSubject);
        if (vendMode) stallPage.PaintVendPage();
        else if (ShowsPet) petPage.PaintPet();
        else if (showsHero) PaintHeroPage();
        PushHandsToSkins();
        PaintItems();
        // Without the character's page there is no skin group to paint, so the bar gets null.
        PaintSkinBar(showsHero ? SkinGroup : null);
        ReportViewport();
        ApplyStageTexture();
        seats.PaintBags();
        DropStaleCard();
        FollowTabChange();
    }

    void PaintFace()
    {
        dock.Classes.Set("iv--compact", compact);
        dock.Classes.Set("iv--commerce", commerce);
        dock.Classes.Set("iv--stall", stallBeside && commerce && !source.IsTrading);
        dock.Classes.Set("iv--vend", vendMode);
        dock.Classes.Set("iv--noconn", !source.IsConnected);
        dock.Classes.Set("iv--wardrobe", WardrobeMode);
    }

    void PaintHead()
    {
        Need<Label>("iv_title").Text = vendMode ? "Your stall" : "Inventory";
        Need<Label>("iv_mode").Text = vendMode ? "VEND" : commerce ? "COMMERCE" : "EQUIPMENT";
        foreach (var (index, button) in tabs.Index())
        {
            button.Classes.Set("ivtab--on", index == tab);
            button.Classes.Set("k-tab--on", index == tab);
        }
        PaintCoin();
    }

    void BuildTabs(Wiring wiring)
    {
        // PaintHead matches buttons to groups by index, so buttons of an earlier build must not
        // stay in the list.
        tabs.Clear();
        foreach (var (index, group) in source.EquipGroups.Index())
        {
            var button = new Button { Name = $"iv_tab_{index}", Classes = { "k-tab", "ivtab" } };
            button.Add(Pieces.Word(InventoryWords.Title(group.name), "k-tab-t"));
            wiring.Tap(button, () => OpenTab(index));
            Need("iv_tabs").Add(button);
            tabs.Add(button);
        }
    }

    /// <summary>
    /// The skins' tab opens the wardrobe and leaves tab as it was, so the player comes back to the
    /// same page. Without a wardrobe page it opens like any other tab.
    /// </summary>
    void OpenTab(int index)
    {
        QelTooltip.HideMini();
        if (source.EquipGroups[index].name == WardrobePage.SkinGroupName && wardrobePage is not null) EnterWardrobe();
        else tab = index;
        PaintSoon();
    }

    /// <summary>
    /// Runs on each paint but acts only on a change, including one forced by PaintFrame's fallback
    /// to 0. The first paint is remembered without an animation.
    /// </summary>
    void FollowTabChange()
    {
        if (tab == lastTab) return;
        var isFirstPaint = lastTab < 0;
        lastTab = tab;
        petPage.Popup.Close();
        if (!isFirstPaint) AnimateTab(ShowsPet);
    }

    void AnimateTab(bool petTab)
    {
        // The turn adds up, 36, 72, 108, so the seal keeps going the same way instead of
        // returning.
        Need("iv_seal").Style.Rotate = sealTurn += SealStep;
        if (petTab) petPage.Root.PlayIn("pet--in");
        else doll.PlayEntrance();
    }
}
