/*
 * Makes one tab button for each equipment group and opens the group by its index. OpenTab only
 * sets the tab or enters the wardrobe; FollowTabChange then notices a changed face.Tab, closes the
 * pet popup and plays the animation.
 */
namespace Qel;

// The tabs of the equipment.
public sealed partial class QelInventoryWindow
{
    const float SealStep = 36;

    readonly List<Button> tabs = [];
    int lastTab = -1;
    /// <summary>
    /// Keeps adding up, 36, 72, 108, so that the seal always turns onward.
    /// </summary>
    float sealTurn;

    void BuildTabs(Wiring wiring)
    {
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

    void OpenTab(int index)
    {
        QelTooltip.HideMini();
        if (source.EquipGroups[index].name == WardrobePage.SkinGroupName && wardrobePage is not null) EnterWardrobe();
        else face.Tab = index;
        PaintSoon();
    }

    void FollowTabChange()
    {
        if (face.Tab == lastTab) return;
        // lastTab starts at -1, so the first tab shown is not animated.
        var isFirstPaint = lastTab < 0;
        lastTab = face.Tab;
        petPage.Popup.Close();
        if (!isFirstPaint) AnimateTab(face.ShowsPet);
    }

    void AnimateTab(bool petTab)
    {
        Need("iv_seal").Style.Rotate = sealTurn += SealStep;
        if (petTab) petPage.Root.PlayIn("pet--in");
        else heroPage.PlayEntrance();
    }
}
