using Qel;
using Selvane;

namespace Tests;

// The quest book, the tracker, and the doors of the world.
public sealed partial class Visit
{
    public Element Book => QelChronicleWindow.Instance!.Root;
    public Element Tracker => QelQuestPreview.Instance!.Get<Document>()!.Root!;

    public static QuestDef Quest(string title) => QelQuestBook.Catalogue.quests.Single(quest => quest.title == title);

    public string BookText(string name) => Book.Need<Label>(name).Text;
    public Element TrackerRow(string title) => Tracker.Need($"qt_row_{Quest(title).id}");

    public async Task OpenBook()
    {
        await Game.Press(Key.U);
        await Game.Seconds(0.7);
    }

    /// <summary>Scrolls to it first, where it is in a list.</summary>
    public async Task ClickInBook(string name)
    {
        var element = Book.Need(name);
        foreach (var list in (string[])["qs_nav", "qs_rows", "qs_body"])
            if (Book.Need<ScrollView>(list) is var view && view.Holds(element)) view.ScrollTo(element);
        await Game.Frames(2);
        await Game.Click(element);
        await Game.Seconds(0.6);
    }

    public Task TurnTo(string title) => ClickInBook($"qs_row_{Quest(title).id}");

    public async Task PressTrackerVerb(string title)
    {
        await Game.Until(() => Tracker.Find($"qt_row_{Quest(title).id}") is { IsShown: true });
        await Game.Seconds(0.5);
        await Game.Click(TrackerRow(title).Need("qt_verb"));
        await Game.Frames(2);
    }

    /// <summary>Calls creatures and fells each with one blow of the player's, until the book has had time to count them.</summary>
    public async Task Fell(string creature, int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            var foe = await Summon(creature, new(0, 0, 5));
            InRealm(world => world.Get<Realm.Combat>().Hurt(Guest, Guest.Instance.Find(foe.Oid)!, QelSafeClient.Stat(foe, "health")));
            await Game.Until(() => foe.CheckBooleanProperty("deadstate"));
            await Game.Seconds(QelQuestKillWatch.TickEvery + 0.05);
        }
    }

    /// <summary>Goes to stand so many metres before a door of the fields, looking at it.</summary>
    public async Task<QelDoor> StandBefore(string door, float metres)
    {
        InRealm(world => world.Inhabit<Realm.Doors>());
        await SetOut("Fields");
        await Game.Until(() => DoorNamed(door) is not null);
        var found = DoorNamed(door)!;
        var place = found.Object.WorldPoint(new(0, 0, metres));
        InRealm(world => world.SetDown(Guest, new(place.X, place.Y, place.Z)));
        await Game.Until(() => (Player.Position - place).Flat.Length < 0.2f);
        await Settle();
        while (Vector3.Dot(Camera.Main!.Object.Forward.Flat.Normalised, found.Object.Forward) > -0.95f) await TurnView(new(30, 0));
        return found;
    }

    static QelDoor? DoorNamed(string name) =>
        Scenes.FindAllTagged(InteractWithObject.Tag).Select(thing => thing.Get<QelDoor>()).FirstOrDefault(door => door?.DisplayName == name);
}
