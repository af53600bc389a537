/*
 * Checks how the pointer's picture and its clicks follow from what an object offers and how far
 * away it stands. Tests of the world place a person with certain properties, move or click the
 * pointer at that person's spot on the screen, and then read the cursor state, the picture or the
 * requests sent. The pointer and its picture are shared state. Overhear has to come before the
 * click, because it gathers only what is asked afterwards.
 */
using Selvane;
using static Selvane.CursorState;
using static Tests.Controls.Playing;

namespace Tests.Controls;

public class CursorTests
{
    const string Person = "Bodies/Man/Guard";

    static SelvaneCursor Pointer => SelvaneCursor.Instance!;

    /// <summary>
    /// The direction is brought to length one first, so the result lies exactly the given distance
    /// away. Callers flip X to put a second person equally far off on the other side.
    /// </summary>
    static Vector3 At(float distance) => new Vector3(1, 0, 2).Normalised * distance;

    [Theory]
    [InlineData("lootable", true, 4, Loot, Loot_Error)]
    [InlineData("questavailable", true, 6, Speak, Speak_Error)]
    [InlineData("specialUse", "Intro", 6, Speak, Speak_Error)]
    [InlineData("arena_portal", 1, 6, Loot, Loot_Error)]
    [InlineData("skinnableLevel", 1, 5, Skin, Skin_Error)]
    [InlineData("attackable", true, 4, Attack, Attack_Error)]
    [InlineData("lootable", "of a wrong kind", 4, Default, Default)]
    public void The_picture_says_what_a_click_does_and_pales_out_of_range(string key, object value, float range, CursorState near, CursorState far) =>
        InTheYard(async visit =>
        {
            // The skinnableLevel row expects a range of 5, which comes from this setting and not
            // from a fixed number.
            Crafting.Instance!.SkinningDistance = 5;
            var close = await visit.Meet(Person, At(range - 0.1f), 0, (key, value), ("targetType", 0));
            var distant = await visit.Meet(Person, At(range + 0.1f) with { X = -At(range + 0.1f).X }, 0, (key, value), ("targetType", 0));
            await visit.Game.Point(InputKind.PointerMove, Visit.OnScreen(close));
            var picture = Cursor.Picture;
            Assert.Equal(near, Pointer.cursorState);
            await visit.Game.Point(InputKind.PointerMove, Visit.OnScreen(distant));
            // The picture must change exactly when the state does: a true lootable goes from Loot
            // to Loot_Error with another picture, while the value of a wrong kind stays at Default
            // and keeps the same one.
            Assert.Equal((far, near == far), (Pointer.cursorState, picture == Cursor.Picture));
            await visit.Game.Point(InputKind.PointerMove, new(5, 700));
            Assert.Same(Pointer.defaultCursor, Cursor.Picture);
        });

    [Theory]
    [InlineData("lootable", true, 4, "/lootAll", true)]
    [InlineData("arena_portal", 2, 6, "arena.getTypes", true)]
    [InlineData("arena_flag", 1, 6, "arena.pickupFlag", true)]
    [InlineData("Usable", true, 6, "sv.OBJECT_ACTIVATED", false)]
    [InlineData("itemavailable", true, 6, "/openMob", false)]
    public void A_click_asks_the_server_only_from_within_range(string key, object value, float range, string request, bool saysTooFar) =>
        InTheYard(async visit =>
        {
            var asked = Overhear(visit, request);
            visit.Listen(EVENTS.CHAT_MSG_SYSTEM);
            var distant = await visit.Meet(Person, At(range + 0.1f), 0, (key, value), ("targetType", 1));
            await visit.ClickAt(Visit.OnScreen(distant));
            await visit.Answered();
            Assert.Equal(distant.Oid, visit.World.TargetId);
            Assert.Empty(asked);
            // The pattern holds for exactly one message with one non-null argument. For a range of
            // 4 it must begin with "That object is too far away (4."; the rows with false expect
            // no such message.
            Assert.Equal(saysTooFar, visit.Told(EVENTS.CHAT_MSG_SYSTEM) is [[{ } line]] && line.StartsWith($"That object is too far away ({range}."));

            var close = await visit.Meet(Person, At(range - 0.1f) with { X = -At(range - 0.1f).X }, 0, (key, value), ("targetType", 1));
            await visit.ClickAt(Visit.OnScreen(close));
            await visit.Answered();
            Assert.Single(asked);
        });

    [Fact]
    public void A_quest_giver_is_spoken_to_when_press_and_release_fall_on_them() => InTheYard(async visit =>
    {
        var asked = Overhear(visit, "/getNpcInteractions");
        var giver = await visit.Meet(Person, At(5.9f), 0, ("questavailable", true), ("targetType", 1));
        var other = await visit.Meet(Person, new(-2, 0, 3), 0, ("targetType", 1));
        // Press and release fall on different people, so nobody is spoken to, although the giver
        // at 5.9 is within the range of 6.
        await visit.Game.Point(InputKind.PointerDown, Visit.OnScreen(other));
        await visit.Game.Point(InputKind.PointerUp, Visit.OnScreen(giver));
        await visit.Answered();
        Assert.Empty(asked);
        await visit.ClickAt(Visit.OnScreen(giver));
        await visit.Answered();
        Assert.Single(asked);
    });

    sealed class Lever : Component
    {
        public readonly List<string> Heard = [];

        [Notice]
        public void OnPointerOver()
        {
            Heard.Add("over");
            // The claim brings its own range of 4. The test's person stands at 5, so the tinted
            // picture is due.
            Pointer.SetMouseOverObject(Get<SelvaneNode>()!, Pointer.socketCursor, 4);
        }

        [Notice]
        public void OnPointerExit()
        {
            Heard.Add("exit");
            Pointer.ClearMouseOverObject(Get<SelvaneNode>()!);
        }

        [Notice]
        public void OnPointerDown() => Heard.Add("down");
    }

    [Fact]
    public void An_object_that_claims_the_pointer_gets_its_clicks_and_shows_its_own_picture() => InTheYard(async visit =>
    {
        var asked = Overhear(visit, "sv.OBJECT_ACTIVATED");
        var thing = await visit.Meet(Person, At(5), 0, ("Usable", true), ("targetType", 1));
        var lever = thing.SceneObject!.Add<Lever>();
        await visit.ClickAt(Visit.OnScreen(thing));
        await visit.Answered();
        Assert.Equal(SelvaneCursor.tintTexture2D(Pointer.socketCursor, new(1, 0, 0), 0.2f)!.Bytes, ((Texture)Cursor.Picture!).Bytes);
        await visit.Game.Point(InputKind.PointerMove, new(5, 700));
        Assert.Equal(["over", "down", "exit"], lever.Heard);
        // Without the claim, a Usable at a distance of 5 would send this request, as the click
        // test shows within 6.
        Assert.Empty(asked);
        Assert.Same(Pointer.defaultCursor, Cursor.Picture);
    });

    [Fact]
    public void A_tint_moves_the_colours_and_keeps_the_outline()
    {
        var tinted = SelvaneCursor.tintTexture2D(Texture.FromPixels(1, 1, (byte[])[0, 100, 255, 40]), new(1, 0, 0), 0.2f)!;
        // Each colour moves a fifth of the way to red: 0 + 0.2 × 255 = 51, 100 × 0.8 = 80, 255 ×
        // 0.8 = 204. The alpha of 40 is left alone.
        Assert.Equal([51, 80, 204, 40], tinted.Bytes.ToArray());
    }

    [Fact]
    public void An_item_that_is_no_bag_stays_on_the_pointer_until_the_player_has_it_no_more() => InTheYard(async visit =>
    {
        visit.Listen(EVENTS.CHAT_MSG_SYSTEM);
        Pointer.PickupOrPlaceBagItem(0, 0, new() { itemId = OID.fromLong(9), itemType = "Weapon" });
        Pointer.PlaceCursorItemAsBag(1);
        await visit.Game.Frames(2);
        Assert.Equal([["Only Bag items can be placed in Bag slots"]], visit.Told(EVENTS.CHAT_MSG_SYSTEM));
        Assert.Equal((true, None), (Pointer.CursorHasItem(), Pointer.cursorState));
        // The item was made up above and not put among the player's things, so this update finds
        // it gone and the pointer drops it.
        SelvaneEventSystem.DispatchEvent(EVENTS.INVENTORY_UPDATE);
        await visit.Game.Frames(2);
        Assert.Equal((false, Default), (Pointer.CursorHasItem(), Pointer.cursorState));
    });
}
