using Qel;
using Selvane;

namespace Tests;

// The skill bar, under mouse and fingers.
public sealed partial class Visit
{
    public QelHudW7Skillbar SkillBar => QelHudW7Skillbar.Instance!;

    /// <summary>A master of a path, once the HUD shows the skills.</summary>
    public async Task TakeUp(int path)
    {
        await Settle();
        await Master(path);
        await Game.Until(() => Hud.IsShown && Hud.Need("slot_5").Classes.Has("slot--filled"), what: "the bar shows the path's skills");
    }

    public int ActionOf(string skill) => Bar.FindIndex(action => action.actionObject?.name == skill);

    /// <summary>The slot that shows a skill now.</summary>
    public Element SlotOf(string skill) => Hud.Need(QelHudW7SkillsModule.SlotName(
        Enumerable.Range(0, QelHudW7SkillsModule.KeyCount).First(key => QelHudW7SkillsModule.DesktopAction(key) == ActionOf(skill))));

    public Task Lay(string skill, int action)
    {
        Actions.Instance!.SetAction(0, action, Bar[ActionOf(skill)].actionObject, movingSlot: true, 0, ActionOf(skill));
        return Game.Until(() => ActionOf(skill) == action, what: $"{skill} lies in slot {action}");
    }

    public async Task Stock(QelConsumableSlots.Kind kind, string item, int count) =>
        QelConsumableSlots.Set(kind, (await Receive(item, count)).templateId);

    /// <summary>Gives the HUD a pet whose first two skills are slotted; the second has no icon.</summary>
    public static void SlotPetSkills() => QelPetSkillSlots.Sync(new InvPet
    {
        id = 1, state = InvPetState.Healthy, hudSkills = [0, 1, -1],
        skills = [new() { unlocked = true, icon = Resources.Load<Picture>("relief/fire/Fire") }, new() { unlocked = true }],
    });

    public Task HitCritically(SelvaneObjectNode whom, string skill)
    {
        var ability = ((SelvaneAbility)Bar[ActionOf(skill)].actionObject!).id;
        InRealm(world => world.Get<Realm.Combat>().Hurt(Guest, Guest.Instance.Find(whom.Oid)!, 1, ability, isCritical: true));
        return Answered();
    }

    /// <summary>A finger on an element, or so many of the layout's units to the right of its middle and above it.</summary>
    public static (int Finger, float X, float Y) On(Element element, float right = 0, float up = 0, int finger = 1)
    {
        var point = element.Panel!.ToScreen(element.PanelArea.Centre + new Vector2(right, -up));
        return (finger, point.X, point.Y);
    }

    /// <summary>Looks first, as <see cref="Visitor.Click(Element, int)"/> does, where something has just come or gone below the finger.</summary>
    public async Task Tap(Element element, double seconds = 0)
    {
        var (finger, x, y) = On(element);
        if (Router.IsTooSoon(finger, new(x, y))) await Game.Seconds(0.4);
        await Touch(InputKind.PointerDown, On(element));
        await Game.Seconds(seconds);
        await Touch(InputKind.PointerUp, On(element));
    }

    public async Task Flick(Element from)
    {
        await Touch(InputKind.PointerDown, On(from));
        await Touch(InputKind.PointerMove, On(from, up: 90));
        await Touch(InputKind.PointerUp, On(from, up: 90));
    }
}
