/*
 * Registers the client's own slash words with SelvaneCommand when the component starts, and holds
 * their handlers. A handler receives one text, named _ where it is ignored. Most handlers pass the
 * work on at once, to the network, the group, the guild, a window behind a Door or the animations,
 * and keep no state here. The only shared state is the instance that owns the registration.
 */
using Qel;

namespace Selvane;

/// <summary>The words behind a slash that the client knows itself. Every other one goes to the server.</summary>
[Service]
public sealed partial class StandardCommands : Component
{
    const int AdminLevel = 3;

    static StandardCommands? instance;

    /// <summary>
    /// Worked out anew at each use, so a changed level counts from the next command on. Without a
    /// player the outcome rests on what Stat gives for null.
    /// </summary>
    static bool IsAdmin => QelSafeClient.Stat(QelSafeClient.Player, "adminLevel") >= AdminLevel;

    public static void Quit() => Engine.Quit();

    protected override void OnStarted()
    {
        // While an earlier instance is live, a second one leaves the handlers alone. Once that one
        // is gone, the next to start takes over and registers again.
        if (instance.Live() is not null) return;
        instance = this;
        // This has to come before the registrations below, as it would wipe them otherwise. It
        // also drops handlers that other code registered before this start.
        SelvaneCommand.ClearCommandHandlers();
        Register(HandleLoc, "loc");
        Register(HandleOrient, "orient");
        Register(HandleProperties, "props");
        Register(HandleProperty, "prop");
        Register(HandleSay, "say", "s");
        Register(HandleGroupChat, "group", "p");
        Register(HandleLeaveGroup, "leave");
        Register(HandleSpawnPet, "pet");
        Register(HandlePurchaseSkillPoint, "purchaseSkillPoint");
        Register(HandleBuildingGridProbe, "probe");
        Register(HandleToggleBuilder, "spawner");
        Register(HandleClaim, "claim");
        Register(HandleAdmin, "admin");
        Register(HandleCreateGuild, "gcreate");
        Register(HandleInviteToGuild, "ginvite");
        Register(HandleGuildQuit, "gquit");
        Register(HandleGuildDisband, "gdisband");
        Register(HandleGuildChat, "guild", "g");
        Register(HandleArena, "arena");
        Register(HandleShowCurrency, "showCurrency");
        Register(HandleWave, "wave");
        Register(HandlePushups, "pushups");
        Register(HandleTalking, "talking");
        Register(HandleSitting, "sitting");
    }

    /// <summary>
    /// Several words may share one handler: "say" and "s" both lead to HandleSay.
    /// </summary>
    static void Register(CommandHandler handler, params ReadOnlySpan<string> words)
    {
        foreach (var word in words) SelvaneCommand.RegisterCommandHandler(word, handler);
    }

    static void HandleSay(string text)
    {
        SelvaneLogger.LogDebugMessage($"Got say command with message: {text}");
        NetworkAPI.SendCommMessage(text);
        SelvaneLogger.LogDebugMessage($"Sent chat message: {text}");
    }

    static void HandleGroupChat(string text) => SelvaneGroup.Instance!.SendGroupChatMessage(text);
    static void HandleLeaveGroup(string _) => SelvaneGroup.Instance!.LeaveGroup();

    /// <summary>Pets come from the server alone; the word is taken so that it does not go there.</summary>
    static void HandleSpawnPet(string _) { }

    static void HandlePurchaseSkillPoint(string _) => NetworkAPI.SendRequest("combat.PURCHASE_SKILL_POINT");

    static void HandleBuildingGridProbe(string _)
    {
        if (QelSafeClient.Player is not { } player) return;
        Resources.Load<Template>("Content/BuildingGridProbe")?.Make(player.Position, player.Orientation);
        SelvaneLogger.LogDebugMessage("Created probe");
    }

    /// <summary>
    /// Nothing happens when no window stands behind the door.
    /// </summary>
    static void HandleToggleBuilder(string _) => Door<ISpawnEditorDoor>.Window?.ToggleBuildingModeEnabled();

    static void HandleAdmin(string _)
    {
        // Anyone below the admin level gets no answer.
        if (IsAdmin) Door<IAdminPanelDoor>.Window?.Show();
    }

    static void HandleClaim(string size)
    {
        if (QelSafeClient.Player is not { } player) return;
        // The size must be the text of a whole number, such as "20". It is parsed while the
        // request is being built, so text that int.Parse refuses throws before anything is sent.
        NetworkAPI.SendRequest("voxel.CREATE_CLAIM", new() { ["loc"] = player.Position, ["size"] = int.Parse(size) });
        ClientAPI.Write(Translations.Say("Sent claim message"));
    }

    static void HandleArena(string _)
    {
        // The arena type is fixed at 1, whatever is typed after the word.
        NetworkAPI.SendRequest("arena.joinQueue", new() { ["arenaType"] = 1 });
        ClientAPI.Write(Translations.Say("Sent arena message"));
    }

    /// <summary>
    /// The four animation commands differ only in the name handed to Play.
    /// </summary>
    static void HandleWave(string _) => AnimationCommands.Play("PlayWaveAnimation");
    static void HandlePushups(string _) => AnimationCommands.Play("PlayPushupAnimation");
    static void HandleTalking(string _) => AnimationCommands.Play("PlayTalkAnimation");
    static void HandleSitting(string _) => AnimationCommands.Play("PlaySitAnimation");
}
