/*
 * Carries out one use of a thing, called from Hold once the key has been held long enough.
 * Interact first looks for a component that marks ground loot, a portal, a token or a door, and
 * hands over to it. Failing that, it asks the object's node for what the server has set, in a
 * fixed order, and acts on the first match.
 */
using Qel;

namespace Selvane;

// What the key does to each kind of thing. The first that fits holds.
public abstract partial class ContextSensor
{
    static void Interact(ContextInfo info)
    {
        if (info.Get<GroundItemDisplay>() is { } item)
        {
            item.Loot();
            return;
        }
        if (info.Get<QelPortal>() is { } portal)
        {
            QelPortalWindow.Open(portal);
            return;
        }
        if (info.Get<QelRarirToken>() is { } token)
        {
            token.Use();
            return;
        }
        if (info.Get<QelDoor>() is { } door)
        {
            door.Press();
            return;
        }
        if (info.parentNode is not { } node) return;
        // A corpse with both lootable and skinnableLevel is searched; skinning can be reached only
        // when lootable no longer holds. Skinning passes the negated low 32 bits of the object id,
        // so 5000 becomes -5000.
        if (node.CheckBooleanProperty("lootable")) Inventory.Search(node.Oid);
        else if (Is("questconcludable") || Is("questavailable") || Is("questinprogress")) Speak();
        else if (Is("playerShop")) SelvanePlayerShop.Look(node);
        else if (Is("itemstosell")) Speak();
        else if (node.PropertyExists("dialogue_available"))
        {
            // One who says nothing may still keep a bank, a mistake that some servers count on.
            if (node.GetProperty("dialogue_available").ToInt() >= 1) Speak();
        }
        else if (Is("bankteller")) Speak();
        else if (Is("Usable")) SelvaneCursor.Activate(node);
        else if (Is("itemavailable")) SelvaneCursor.Unpack(node);
        else if (node.PropertyExists("skinnableLevel")) Crafting.Instance!.HarvestResource(-unchecked((int)node.Oid));
        else if (info.Get<ResourceNode>() is { } resource) resource.HarvestResource();
        else if (info.Get<InteractiveObject>() is { } thing) thing.StartInteraction();
        else info.Get<ClaimObject>()?.Interact();

        bool Is(string property) => node.CheckBooleanProperty(property);
        void Speak() => NpcInteraction.Instance!.GetInteractionOptionsForNpc(node.Oid);
    }
}
