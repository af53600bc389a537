/*
 * Turns key presses into calls on the QelWindowSystem of the same object: OnFrame toggles windows
 * by the game's keys, and TakeEscape closes the top dialog or window.
 */
using Selvane;

namespace Qel;

/// <summary>The keys of the catalogued windows: Escape, and those of the game where the host asks for them.</summary>
public sealed class QelWindowInput : ListeningComponent
{
    QelWindowSystem? host;

    protected override void OnCreated() => host = Get<QelWindowSystem>();

    protected override void Listen(Wiring wiring) => wiring.Escape(QelWindowSystem.SortingOrder, TakeEscape);

    protected override void OnFrame()
    {
        if (host is not { bindGameHotkeys: true } || QelSafeClient.UIHasFocus()) return;
        var keys = SelvaneInputSystemManager.Instance;
        if (keys.CharacterWasPressed) host.Toggle(QelWindowCatalog.Vessel);
        if (keys.QuestWasPressed) host.Toggle(QelWindowCatalog.Chronicle);
        // The map key goes through a door to another window, not to the catalogue's Atlas.
        if (keys.MapWasPressed) Door<IAtlasDoor>.Window?.Toggle();
        if (keys.GuildWasPressed) host.Toggle(QelWindowCatalog.AshramHall);
        if (keys.ArenaWasPressed) host.Toggle(QelWindowCatalog.Arena);
        if (keys.GameSettingsWasPressed) host.Toggle(QelWindowCatalog.Vellumar);
    }

    /// <summary>
    /// CloseTop comes last because it acts, and it must not run unless the tests before it have
    /// passed.
    /// </summary>
    bool TakeEscape() => host is { closeOnCancelKey: true } && QelWindowSystem.IsDisplayed && !QelSafeClient.UIHasFocus() && host.CloseTop();
}
