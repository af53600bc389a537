using System.Globalization;
using Qel;

namespace Selvane;

// What a click on an object does. Press and release must fall on the same one.
public sealed partial class SelvaneCursor
{
    /// <summary>Clicks on the same creature ask for blows at most once in so many seconds.</summary>
    const float AttackGap = 1;

    SelvaneNode? _mouseDownObject1, _mouseDownObject2;
    /// <summary>The use of a thing that was clicked from afar, for when the player has come to it.</summary>
    (SelvaneNode Node, float Range, Action Use)? onArrival;
    double autoAttackLastUse;
    long autoAttackLastOID;

    /// <summary>The click of the primary button: it selects, and does the first thing that the object offers.</summary>
    public void OnRightClick(bool down, SelvaneNode? node)
    {
        if (!QelSafeClient.HasPlayer) return;
        if (down)
        {
            _mouseDownObject2 = GroundItemDisplay.TookThisPress ? null : node;
            return;
        }
        if (!SelvaneUiSystem.IsMouseOverFrame()) ResetCursor();
        if (node is null || node != _mouseDownObject2) return;
        // Who picks something up keeps his foe.
        if (node.IsTargetable && node.Get<GroundItemDisplay>() is null && !IsLootedInPassing(node))
            Select(node, answers: !node.CheckBooleanProperty("deadstate"));
        if (!node.PropertyExists("click_handler")) Use(node);
    }

    /// <summary>
    /// Whoever loots in a fight keeps his foe, so that the blows go on. An emptied corpse is no target at all: the second of two taps finds it so.
    /// </summary>
    static bool IsLootedInPassing(SelvaneNode node) => node.DistanceToPlayer < HandRange
        && (node.CheckBooleanProperty("lootable") ? Foes.OneIsChosen : node.CheckBooleanProperty("deadstate") && !node.IsUser);

    /// <summary>Whether a click here uses somebody, or something, from where the player stands.</summary>
    internal bool PointsAtHand =>
        ClickWalk.NodeOf(mouseOver.Live()) is { } node && !node.IsPlayer() && !ClickWalk.IsFoe(node) && WorldUse.Of(node.Object) is null
        && node.DistanceToPlayer < HandRange;

    void Use(SelvaneNode node)
    {
        // A drop hears the press itself, unless a finger fell beside it, and has no list.
        if (GroundItemDisplay.TookThisPress) return;
        if (node.Get<GroundItemDisplay>() is { } drop) drop.OnPointerPressed();
        else if (node.CheckBooleanProperty("lootable")) WhenCloser(node, HandRange, () => Inventory.Search(node.Oid));
        else if (node.QuestMark is { } mark) AskForQuests(node, mark);
        else if (node.CheckBooleanProperty("playerShop")) SelvanePlayerShop.Look(node);
        else if (node.CheckBooleanProperty("itemstosell")) WhenCloser(node, SpeakRange, () => Talk(node));
        else if (node.PropertyExists("dialogue_available")) StartDialogue(node);
        else if (node.CheckBooleanProperty("bankteller")) WhenCloser(node, SpeakRange, () => Talk(node));
        else if (ClickWalk.IsFoe(node)) RequestAttack(node);
        else if (node.PropertyExists("specialUse")) UseSpecially(node);
        else if (node.PropertyExists("arena_portal")) WhenCloser(node, SpeakRange, () => AskForArenas(node));
        else if (node.PropertyExists("arena_flag")) WhenCloser(node, SpeakRange, () => PickUpFlag(node));
        else if (!TryOpen(node) && node.PropertyExists("skinnableLevel")) SkinCorpse(node);
    }

    /// <summary>What has a place to stand at is used by the walk there.</summary>
    static (float Reach, Action Use)? ThingOf(SelvaneNode node) =>
        node.Get<ClickToMoveTargetableObject>() is null ? WorldUse.Of(node.Object) : null;

    /// <summary>Does what a click on somebody means who stood too far off for the pointer, as soon as the player has walked up to him.</summary>
    internal void UseWhenThere(SelvaneNode node)
    {
        // A thing claims the pointer, so no click of the cursor's own has noted it.
        if (ThingOf(node) is { } thing) onArrival = (node, thing.Reach, thing.Use);
        else if (mouseOver.Live()?.Get<SelvaneNode>() != node) onArrival = (node, HandRange, () => Use(node));
    }

    /// <summary>A second click, for set-ups that give it a button: it throws away what is carried, or uses a thing and then selects it.</summary>
    public void OnLeftClick(bool down, SelvaneNode? node)
    {
        if (node is null && _mouseDownObject1.Live() is null)
        {
            if (!down && CursorHasItem() && !SelvaneUiSystem.IsMouseOverFrame()) StartItemThrowaway();
            return;
        }
        var pressed = _mouseDownObject1;
        _mouseDownObject1 = down ? node : null;
        if (down || node is null || node != pressed || !QelSafeClient.HasPlayer) return;
        if (node.PropertyExists("arena_portal")) WhenCloser(node, SpeakRange, () => AnnounceArenas(node));
        else if (!node.PropertyExists("itemstosell")) UseThing(node);
        if (node.IsTargetable && node.Oid != ClientAPI.GetTargetOid()) Select(node, answers: true);
    }

    static void UseThing(SelvaneNode node)
    {
        if (node.CheckBooleanProperty("playerShop")) SelvanePlayerShop.Look(node);
        else if (node.PropertyExists("arena_flag")) WhenCloser(node, SpeakRange, () => PickUpFlag(node));
        else if (node.PropertyExists("specialUse")) ShowIntro(node);
        else if (node.PropertyExists("DomeWarden")) AskWarden(node);
        else if (node.CheckBooleanProperty("Usable")) WhenInEarshot(node, () => Activate(node));
    }

    static void Select(SelvaneNode node, bool answers)
    {
        ClientAPI.SetTarget(node.Oid);
        if (answers && !node.IsPlayer()) node.Get<MobSoundSet>()?.PlaySoundEvent(MobSoundEvent.Response);
    }

    /// <summary>From further off, the same click may lead the player there. Else he is told how far it is.</summary>
    static void WhenCloser(SelvaneNode node, float range, Action use, bool tells = true)
    {
        var distance = node.DistanceToPlayer;
        if (distance < range) use();
        else if (IsLedTo(node)) Instance?.onArrival = (node, range, use);
        else if (tells) ClientAPI.Write(TooFar(distance));
    }

    /// <summary>Uses it on arrival. A player who goes his own way meanwhile, or clicks on something else, has changed his mind.</summary>
    void UseOnArrival()
    {
        if (onArrival is not { } plan) return;
        var isOff = !plan.Node.Exists() || Controls.ClickWasPressed || ClientAPI.GetTargetOid() != plan.Node.Oid || !IsLedTo(plan.Node);
        var isThere = !isOff && plan.Node.DistanceToPlayer < plan.Range;
        if (!isOff && !isThere && (Feet.AreLedBy(Leader.Errand) || Feet.AreLedBy(Leader.Click))) return;
        onArrival = null;
        if (isThere) plan.Use();
    }

    static bool IsLedTo(SelvaneNode node) => !node.IsPlayer() && !node.IsNoFoe && ClickToMoveTargetableObject.ClicksLead;

    static string TooFar(float distance) =>
        $"{Translations.Say("That object is too far away (")}{distance.ToString(CultureInfo.InvariantCulture)} {Translations.Say("meters)")}";

    void RequestAttack(SelvaneNode node)
    {
        if (node.IsNoFoe || node.IsUser || node.Oid == autoAttackLastOID && Clock.Time - autoAttackLastUse < AttackGap) return;
        AutoAttackController.Instance?.RequestAutoAttackWithChase(node.Oid, node.Object);
        autoAttackLastUse = Clock.Time;
        autoAttackLastOID = node.Oid;
    }
}
