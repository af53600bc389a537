/*
 * Sets up the portraits screen and keeps it current. registerUI finds the frames first, since the
 * menus and events wired after them use them, and ends with a first fill. From then on UpdateData
 * redraws player, target and party on target and group events and at a steady beat. The player's
 * effects and shields come by an event and a reply of their own.
 */
using Qel;
using static Selvane.Portrayed;

namespace Selvane;

/// <summary>The frames of the player, the target and the party, with the menus that open on them.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed partial class UISelvanePortraitsManager() : UISelvaneWindowBase("framework/UIPortraitsScreen", isHud: true)
{
    const float LookMs = 100;

    PortraitFrame player = null!, target = null!;

    protected override bool registerUI()
    {
        // When the base refuses or there is no screen, nothing is wired and the frames stay null.
        if (!base.registerUI() || uiScreen is not { } screen) return false;
        player = new(screen.Need("Player"));
        target = new(screen.Need("Target"));
        foreach (var slot in player.Root.FindAll<UISelvaneEffectSlot>()) slot.IsOnPlayer = true;
        FindMembers(screen.Need("Group-members-container"));
        FindLootRules(screen.Need<Button>("Group-settings-button"));
        WireMenus();
        foreach (var bar in player.Root.FindAll<UISelvaneVitalityStatProgressBar>()) bar.Tooltip = TermOf(bar);

        Wiring.Event(EVENTS.EFFECT_UPDATE, ShowPlayerEffects);
        Wiring.Events([EVENTS.PLAYER_TARGET_CHANGED, EVENTS.TARGET_CLEAR, EVENTS.GROUP_UPDATE], UpdateData);
        Wiring.Event(EVENTS.GROUP_INVITE_REQUEST, AskToJoin);
        Wiring.Reply("shieldUpdate", ShowShield);
        Wiring.Every(screen, LookMs, UpdateData);
        ShowPlayerEffects();
        UpdateData();
        return true;
    }

    public override void UpdateData()
    {
        // Without a player's node nothing is redrawn, not even target and party: the frames keep
        // what they showed.
        if (QelSafeClient.Player is not { } own) return;
        ShowPlayer(own);
        ShowTarget(QelSafeClient.Target);
        ShowMembers();
    }

    /// <summary>
    /// Bars whose names begin with "shield" share one term; another bar is explained by its own
    /// name.
    /// </summary>
    static string TermOf(UISelvaneVitalityStatProgressBar bar) => bar.Name.StartsWith("shield", StringComparison.Ordinal) ? "Shield" : bar.Name;

    void ShowPlayer(SelvaneObjectNode own)
    {
        player.ShowName(NameOf(own), LevelOf(own), Leads(own.Oid));
        player.ShowStats(StatsOf(own));
        player.ShowPortrait(UTILS.GetPortrait(own));
    }

    void ShowPlayerEffects() => player.ShowEffects(Abilities.Instance?.PlayerEffects ?? []);

    /// <summary>Shows the rest of a shield: of its strength, or of the blows that it stops.</summary>
    void ShowShield(ReplyReader reply)
    {
        if (player.Root.Find<UISelvaneVitalityStatProgressBar>(reply.Text("name")) is not { } bar) return;
        // The c pair wins when cMax is above 0: with cMax 5 and cCur 2 the bar shows 2 of 5,
        // whatever sMax says.
        var (max, left) = reply.Int("cMax") > 0 ? (reply.Int("cMax"), reply.Int("cCur")) : (reply.Int("sMax"), reply.Int("sCur"));
        // A most of 0 hides the bar, so a shield that is used up vanishes instead of standing
        // empty.
        bar.Show(left, left > 0 ? max : 0);
    }
}
