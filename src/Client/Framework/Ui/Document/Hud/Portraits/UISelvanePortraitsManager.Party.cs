/*
 * Fills the party's frames from the group's member list by position, the first member in the first
 * frame. FindMembers and FindLootRules must have run before ShowMembers, which UpdateData calls
 * again and again. For that reason memberEffects, which runs parallel to the frames, remembers the
 * effects last shown in each. AskToJoin stands apart: it turns an invitation event into a question
 * and passes the answer to the group.
 */
using Qel;
using static Selvane.Portrayed;

namespace Selvane;

public sealed partial class UISelvanePortraitsManager
{
    /// <summary>With more members, or more than one below the pets, each frame is smaller.</summary>
    const int Few = 3;
    /// <summary>The opacity of a member who is not there.</summary>
    const float Faint = 0.25f;

    readonly List<PortraitFrame> frames = [];
    readonly List<object?> memberEffects = [];
    Button lootRules = null!;

    static IReadOnlyList<GroupMember> Members => SelvaneGroup.Instance?.Members ?? [];

    void FindMembers(Element container)
    {
        // Both lists are refilled together, so that one place is valid in both.
        frames.Clear();
        memberEffects.Clear();
        foreach (var frame in container.Children)
        {
            frames.Add(new(frame));
            memberEffects.Add(null);
        }
    }

    /// <summary>How loot is shared is of interest only in company.</summary>
    void FindLootRules(Button button)
    {
        Wiring.ClickOnce(button, static () => Door<ILootRulesDoor>.Window?.Toggle());
        Wiring.Explain(button, static () => "How loot is shared");
        lootRules = button;
    }

    void ShowMembers()
    {
        lootRules.Displayed = Members.Count > 0 && Door<ILootRulesDoor>.Window is not null;
        // Pets have their place above the party.
        var isBelowPets = QelSafeClient.Player?.CheckBooleanProperty("hasPet") is true;
        var group = uiScreen!.Find("Group-panel");
        group?.Classes.Set("pt-party--below-pets", isBelowPets);
        // Without a pet the fourth member makes the frames small; with one, the second does.
        group?.Classes.Set("pt-party--full", Members.Count > (isBelowPets ? 1 : Few));
        foreach (var (place, frame) in frames.Index())
        {
            var member = Members.ElementAtOrDefault(place);
            frame.Root.Displayed = member is not null;
            // The test for null matters: a frame without a menu holds null as well, and would
            // otherwise match when no menu is open.
            if (member is not null) ShowMember(place, frame, member);
            else if (openMenu is not null && openMenu == frame.Menu) CloseMenu();
        }
    }

    void ShowMember(int place, PortraitFrame frame, GroupMember member)
    {
        // A missing level stays null, which hides the level instead of showing 0.
        int? level = member.properties.TryGetValue("level", out var told) ? told.ToInt() : null;
        frame.ShowName(member.name, level, Leads(member.oid.ToLong()));
        // A stat that the member lacks reads as 0, and a bar whose most is 0 hides itself.
        frame.ShowStats(stat => member.properties.ContainsKey(stat) ? member.GetPropertyStatWithPrecision(stat) : 0);
        frame.Root.Style.Opacity = member.status == 0 ? Faint : 1;

        var body = ClientAPI.GetObjectNode(member.oid.ToLong());
        // The portrait named in the member's properties comes first; that of the body fills in
        // when this gives none.
        frame.ShowPortrait(PortraitOf(member) ?? UTILS.GetPortrait(body));
        var effects = body?.Properties.GetValueOrDefault("effects").Boxed;
        // Compares references, not contents: the slots are filled again only when the property
        // holds another object.
        if (memberEffects[place] == effects) return;
        memberEffects[place] = effects;
        frame.ShowEffects(Abilities.Instance?.GetEffectsOn(body) ?? []);
    }

    /// <summary>For those who learn of an invitation by other ways than the party's own service.</summary>
    void AskToJoin(SelvaneEventData told)
    {
        // Asks only when there are at least three arguments and the second is a name that is not
        // empty.
        if (told.eventArgs is not [_, { Length: > 0 } name, var seconds, ..]) return;
        new Question
        {
            // Escaped, so that marks in the name show as letters and do not format the message.
            Message = $"{RichText.Escape(name)} {Translations.Say("has invited you to join their group")}",
            Verb = "Yes",
            WayOut = "No",
            Seconds = seconds.AsInt() ?? 0,
            Yes = () => SelvaneGroup.Instance!.ConfirmGroupRequestInvitation(),
            No = () => SelvaneGroup.Instance!.DeclineGroupRequestInvitation(),
        }.Put(this);
    }

    static Picture? PortraitOf(GroupMember member) =>
        member.properties.GetValueOrDefault("portrait").Boxed is string { Length: > 0 } name ? PortraitManager.Instance?.LoadPortrait(name) : null;
}
