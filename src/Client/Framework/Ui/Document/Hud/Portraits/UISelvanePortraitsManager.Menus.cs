using Qel;
using static Selvane.Portrayed;

namespace Selvane;

// A right click on a portrait offers what can be done with whom it shows. A left one makes him the target.
public sealed partial class UISelvanePortraitsManager
{
    const int RightButton = 1;
    /// <summary>Before the windows: it lies above them.</summary>
    const float EscapeOrder = 90;

    /// <summary>By the names of the buttons in the target's menu.</summary>
    static readonly (string Button, string Verb)[] verbs =
    [
        ("Whisper", "whisper"), ("Trade", "trade"), ("Duel", "duel"), ("InviteToGroup", "party"), ("InviteToFriends", "add_friend"),
        ("InviteToGuild", "add_guild"),
    ];

    Element? openMenu;
    /// <summary>The member whose menu was opened last. When somebody leaves meanwhile, the others move up into the frames.</summary>
    OID? asked;

    public void ShowPopupMenu(Element menu)
    {
        CloseMenu();
        openMenu = menu;
        menu.Displayed = true;
        menu.Schedule.AfterLayout(() => UITools.SetToMousePosition(menu, uiScreen!, default));
    }

    void CloseMenu()
    {
        openMenu?.Displayed = false;
        openMenu = null;
    }

    // A click on an entry has been told by now.
    protected override void OnFrame()
    {
        base.OnFrame();
        if (openMenu is not null && Input.WasReleased(Key.Mouse0)) CloseMenu();
    }

    void WireMenus()
    {
        foreach (var frame in frames.Append(player).Append(target))
        {
            if (frame.Menu is not { } menu) continue;
            // Above all frames, also above those that stand behind its own in the layout.
            uiScreen!.Add(menu);
            menu.Displayed = false;
        }
        Wiring.Escape(EscapeOrder, () =>
        {
            var wasOpen = openMenu is not null;
            CloseMenu();
            return wasOpen;
        });

        OnPress(player, () => ClientAPI.SetTarget(QelSafeClient.PlayerOid), () => Members.Count > 0);
        OnClick(player, "LeaveGroup", () => SelvaneGroup.Instance!.LeaveGroup());

        OnPress(target, () => { }, OfferForTarget);
        foreach (var (button, verb) in verbs) OnClick(target, button, () => TargetVerbs.Do(verb));
        OnClick(target, "Info", () => Door<IInspectDoor>.Window?.UpdateCharacterData(ClientAPI.GetTargetOid()));
        OnClick(target, "PetInfo", () => Door<IPetSheetDoor>.Window?.UpdateCharacterData(ClientAPI.GetTargetOid()));
        OnClick(target, "HelpBuilding", () => Building?.Help());
        OnClick(target, "RepairBuilding", () => Building?.Repair());
        OnClick(target, "Despawn", () => NetworkAPI.SendTargetedCommand(ClientAPI.GetTargetOid(), "/petCommand despawn"));

        foreach (var (place, frame) in frames.Index())
        {
            OnPress(frame, () =>
            {
                if (MemberAt(place) is { } member) ClientAPI.SetTarget(member.ToLong());
            }, () => Leads(QelSafeClient.PlayerOid) && (asked = MemberAt(place)) is not null);
            OnClick(frame, "Promote", () => SelvaneGroup.Instance!.PromoteToLeader(asked!));
            OnClick(frame, "Kick", () => SelvaneGroup.Instance!.RemoveGroupMember(asked!));
        }

        static OID? MemberAt(int place) => Members.ElementAtOrDefault(place)?.oid;
    }

    void OnPress(PortraitFrame frame, Action select, Func<bool> offers)
    {
        if (frame.Icon is { } icon) Wiring.On<PointerDown>(icon, press =>
        {
            if (press.Button == 0) select();
            else if (press.Button == RightButton && frame.Menu is { } menu && offers()) ShowPopupMenu(menu);
        });
    }

    void OnClick(PortraitFrame frame, string name, Action act)
    {
        if (frame.Menu?.Find<Button>(name) is { } button) Wiring.Click(button, act);
    }

    /// <summary>Shows the entries that suit the target; false when none does.</summary>
    bool OfferForTarget()
    {
        if (target.Menu is not { } menu) return false;
        var entries = QelSafeClient.Target is { } node ? EntriesFor(node) : Building is { } building ? EntriesFor(building) : [];
        foreach (var button in menu.FindAll<Button>()) button.Displayed = entries.Contains(button.Name);
        return entries.Length > 0;
    }

    static string[] EntriesFor(ClaimObject building)
    {
        string[] help = building.IsOpenToHelp ? ["HelpBuilding"] : [];
        return building.IsDamaged ? [.. help, "RepairBuilding"] : help;
    }

    static string[] EntriesFor(SelvaneObjectNode node)
    {
        if (node.CheckBooleanProperty("pet"))
            return IsOwnPet(node) ? ["PetInfo", "Despawn"] : [];
        if (node.Oid == QelSafeClient.PlayerOid || !node.CheckBooleanProperty("combat.userflag") || IsHostile(node)) return [];
        string[] whisper = Door<IChatDoor>.Window is null ? [] : ["Whisper"],
            invite = GroupMemberTracker.IsGroupMember(node.Oid) ? [] : ["InviteToGroup"];
        string[] guild = TargetVerbs.MayInviteToGuild ? ["InviteToGuild"] : [];
        return [.. whisper, "Trade", "Duel", "Info", .. invite, "InviteToFriends", .. guild];
    }
}
