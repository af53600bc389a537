/*
 * Keeps one frame in step with the player's target or the selected building. Changes of either end
 * in Follow, which drops the old watches, sets node and shownBuilding, draws the one that is there
 * and shows or hides the frame. Changed properties only set isStale, and OnFrame redraws once
 * however many came together. OnFrame also compares what is shown with what is current, which
 * catches changes that no event told. The menu and the stance work on the same node.
 */
using Qel;

namespace Selvane;

/// <summary>The frame of the target, or of the building that is selected: who it is, how it stands to the player, and what lasts on it.</summary>
[Needs(typeof(CanvasGroup))]
public sealed partial class CanvasTargetPortrait : ListeningComponent, IClickable
{
    /// <summary>
    /// A change of one of these marks the portrait stale. A property that is drawn but not named
    /// here shows its new value only when something else causes a redraw. Effects are left out
    /// because they have a watch of their own.
    /// </summary>
    static readonly string[] shownProperties =
    [
        "level", "petLevel", "reaction", "aggressive", "pvpMark", "pvpMarkTime", "pvpRankName", "displayName",
        "subTitle", "species", "mobType", "faction",
        "portrait",
    ];

    public CanvasLabel? name, RichName, levelText, RichDescriptionText, RichSpeciesText, RichLevelText;

    /// <summary>The second one is shown for an enemy.</summary>
    public CanvasPicture? portrait, agroImage;

    public List<CanvasEffect> effectButtons = [];
    /// <summary>Shows only effects that are active.</summary>
    public bool activeEffect = true;

    /// <summary>
    /// Holds the watches for the present target, apart from the wiring of the frame. Follow
    /// disposes it and fills it again at each change, so it is used again after Dispose.
    /// </summary>
    readonly Wiring watching = new();
    List<SelvaneEffect> targetEffects = [];
    SelvaneMobNode? node;
    ClaimObject? shownBuilding;
    SceneObject? shownBody;
    Picture? defaultPortrait;
    bool isStale;

    public void Show()
    {
        var group = Get<CanvasGroup>()!;
        group.Shown = true;
        group.Interactable = true;
        group.IgnoresOuterGroups = true;
    }

    /// <summary>
    /// Only the group changes. The object stays active, so OnFrame can go on looking for a building
    /// that is selected while nothing is shown.
    /// </summary>
    public void Hide()
    {
        var group = Get<CanvasGroup>()!;
        group.Shown = false;
        group.Interactable = false;
    }

    protected override void OnCreated()
    {
        // Kept before a first target can replace it. It is what a target or building without a
        // picture of its own falls back on.
        defaultPortrait = portrait?.Picture;
        Hide();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.PLAYER_TARGET_CHANGED, EVENTS.TARGET_CLEAR], () => Follow(QelSafeClient.Target));
        // Follow prefers a target to a building, so a selected building is drawn by passing null.
        // OnFrame then leaves it there, because without a node it compares only the buildings.
        wiring.Event(EVENTS.OBJECT_TARGET_CHANGED, () => Follow(Building is null ? QelSafeClient.Target : null));
        wiring.Event(EVENTS.EFFECT_ICON_UPDATE, CheckEffects);
        wiring.AtEnd(watching.Dispose);
        Follow(QelSafeClient.Target);
    }

    protected override void OnFrame()
    {
        // A target that leaves the world says no word, nor does a building that is let go.
        if (node is not null ? node != QelSafeClient.Target : shownBuilding != Building) Follow(QelSafeClient.Target);
        if (node is null) return;
        // A blinking mark redraws at each frame, since it can run out without a property changing.
        // Another scene object under the same node also calls for a redraw.
        if (isStale || isBlinking || shownBody != node.SceneObject) UpdatePortrait(node);
    }

    void Follow(SelvaneMobNode? target)
    {
        // The old watches go first, or they would pile up and the last target would still mark
        // this one stale. The menu closes because its buttons were chosen for the last target.
        watching.Dispose();
        popupMenu?.Close();
        node = target;
        shownBuilding = Building;
        if (target is not null)
        {
            watching.Properties(target, shownProperties, () => isStale = true);
            // The menu is for followers of one god, and the player can go over to another.
            if (QelSafeClient.Player is { } player) watching.Properties(player, ["faction"], () => isStale = true);
            watching.Properties(target, ["effects"], CheckEffects);
            UpdatePortrait(target);
        }
        else if (shownBuilding is { } building)
        {
            UpdatePortraitClaimObject(building);
        }
        // Runs for a building and for nothing too: node is null then, and the effects of the last
        // target are emptied.
        CheckEffects();
        if (target is null && shownBuilding is null) Hide();
        else Show();
    }

    void UpdatePortrait(SelvaneMobNode target)
    {
        // Cleared before the drawing, so that a change reported meanwhile is not lost.
        isStale = false;
        shownBody = target.SceneObject;
        ShowLevel(Portrayed.LevelOf(target));
        // Null when the property is missing, so that no definition matches and the mark of the
        // last target goes.
        var mark = ShowMobType(target.PropertyExists("mobType") ? QelSafeClient.Stat(target, "mobType") : null);
        ShowName(Portrayed.TranslatedNameOf(target), mark);
        (name, RichName).Tint(ShowStance(target));
        RichDescriptionText?.Plain = Portrayed.TextOf(target, "subTitle") is { Length: > 0 } title ? Translations.Find($"Mobs/{title}") ?? title : "";
        RichSpeciesText?.Plain = Portrayed.TextOf(target, "species") is { Length: > 0 } species ? Translations.Find(species) ?? species : "";
        portrait?.Picture = UTILS.GetPortrait(target) ?? defaultPortrait;
        menuPopupButton?.Active = IsTargetAnotherPlayer();
    }

    void UpdatePortraitClaimObject(ClaimObject building)
    {
        var template = WorldBuilder.Instance!.GetBuildObjectTemplate(building);
        // The same labels and pictures may have served a target before, so level, mark, lamp and
        // enemy picture are each put out.
        ShowLevel(null);
        ShowMobType(null);
        LightImage?.Enabled = false;
        agroImage?.Enabled = false;
        ShowName(template?.buildObjectName ?? "", "");
        (name, RichName).Tint(Colour.White);
        portrait?.Picture = template?.Icon ?? defaultPortrait;
        RichDescriptionText?.Text = building.Status;
        RichSpeciesText?.Text = "";
        menuPopupButton?.Active = building.IsOpenToHelp || building.IsDamaged;
    }

    /// <summary>The badge around it goes with it.</summary>
    void ShowLevel(int? level)
    {
        (levelText, RichLevelText).Write($"{level}");
        (RichLevelText ?? levelText)?.Object.Parent?.Active = level is not null;
    }

    /// <summary>Names are others' business: they show as they are.</summary>
    void ShowName(string text, string mark) => (name, RichName).WritePlain(mark == "" ? text : $"{mark} {text} {mark}");

    void CheckEffects()
    {
        // No node, no Abilities and a null answer all give an empty list, which clears the
        // buttons.
        targetEffects = node is null ? [] : Abilities.Instance?.GetEffectsOn(node) ?? [];
        CanvasEffectsPanel.Show(effectButtons, targetEffects, alsoInactive: !activeEffect);
    }
}
