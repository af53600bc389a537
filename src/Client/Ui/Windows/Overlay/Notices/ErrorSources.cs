/*
 * Turns error events and server replies into lines with a kind, and hands them to a callback.
 * Listen translates and sorts them for display; Hear passes on the plain texts to a window that
 * waits for an answer. Names go through OfName and ability codes through OfAbility, and Translated
 * then looks for a translation before it falls back to QelLocalize.
 */
using Selvane;
using static Qel.QelOverlay;
using static Qel.QelOverlay.EKind;

namespace Qel;

/// <summary>Puts the refusals of the server and of the client's services into words.</summary>
public static class ErrorSources
{
    /// <summary>
    /// IsAsleep compares these with the number before the first comma of each effect's text, so
    /// "70,x" counts as sleep. A text that does not begin with a number is passed over.
    /// </summary>
    static readonly HashSet<int> SleepEffectIds =
        [70, 220285, 220286, 230028, 230030, 271120, 271121, 271122, 271123, 271124, 271240, 271241, 271242, 271243, 271244, 298003, 298004];

    /// <param name="push">Gets an empty text for a code that has no words.</param>
    public static void Listen(Wiring wiring, Action<EKind, string?> push)
    {
        wiring.Event(EVENTS.ERROR_MESSAGE, happened =>
        {
            var text = happened.eventArgs?.FirstOrDefault();
            // The assignment inside the call matters: the words from GateAttempt go to the chat as
            // a system message and also replace the text that is pushed below.
            if (text is not null && text.StartsWith("You dont have required item", StringComparison.Ordinal))
                SelvaneEventSystem.DispatchEvent(EVENTS.CHAT_MSG_SYSTEM, text = GateAttempt.WhatWasLacking());
            // A change of weapons comes by the same event, though nothing has failed.
            push(text == QelWeaponSwitch.Notice ? Word : Refusal, text is null ? null : Translations.Say(text));
        });
        wiring.Event(EVENTS.SERVER_SILENT, () => push(Block, Translations.Say("The server does not answer. The game waits for it.")));
        // Names that OfName does not know pass through unchanged, so the server may also send a
        // finished sentence here.
        wiring.Reply(EXT_MSGS.ERROR_MESSAGE, reply => push(Block, Translated(OfName(reply.Text("ErrorText")))));
        wiring.Reply(EXT_MSGS.ERROR_ABILITY, reply =>
        {
            // Becomes empty when the reply carries no text; only code 5 uses it, to name what is
            // short.
            var data = reply["data"].Is(out string? text) ? text : "";
            // The pattern fails when OfAbility returns null, and the code is then logged and
            // pushed without words.
            if (OfAbility(reply.Int("ErrorText"), data) is var (kind, line))
            {
                push(kind, Translated(line));
                return;
            }
            Log.Warning($"Unknown error messageType={reply.Int("ErrorText")}");
            push(Refusal, "");
        });
    }

    /// <summary>Whatever the player is refused, in words, for a window that waits for an answer.</summary>
    public static void Hear(Wiring wiring, Action<string> take)
    {
        // Hands on the text as it came, without the translation or the required-item wording that
        // Listen applies. An event without arguments gives an empty text, so the waiting window
        // still hears of it.
        wiring.Event(EVENTS.ERROR_MESSAGE, happened => take(happened.eventArgs?.FirstOrDefault() ?? ""));
        wiring.Reply(EXT_MSGS.ERROR_MESSAGE, reply => take(OfName(reply.Text("ErrorText"))));
    }

    /// <summary>"Not enough mana" also names the stat in the player's language.</summary>
    static string Translated(string text) => Translations.Find(text) is { Length: > 0 } translation ? translation : QelLocalize.T(text);

    static string OfName(string name) => name switch
    {
        "NotEnoughCurrency" => "You do not have enough currency to perform that action",
        "SocialPlayerOffline" => "Can not add Friend because is offline",
        "InstanceRequiresGuild" => "You must be in a Guild to enter this Instance",
        "PET_GLOBAL_LIMIT" or "PET_TYPE_LIMIT" => "Pet limit has been reached",
        "CantChangeFactionInGuild" => "You can't change faction when you are in Guild",
        _ => name,
    };

    /// <summary>
    /// The order of the cases counts. For code 1 the player's own sanctuary is tested before the
    /// target's, and the plain "Invalid target" comes last; moved up, it would hide both. Code 4
    /// speaks of sleep or stun only if the player exists and "world.nomove" is a true bool, and
    /// otherwise falls to the general line. Code 5 with the data "mana" gives "Not enough mana". A
    /// code without a case gives null, which Listen treats as unknown. The kind matters too, since
    /// ErrorRows styles Block apart from the rest and uses the kind to choose which row gives way.
    /// </summary>
    static (EKind, string)? OfAbility(int code, string data) => code switch
    {
        1 when SelvaneRegionUtils.IsLocalPlayerInSanctuary() => (Block, "You cannot attack while in a safezone"),
        1 when SelvaneRegionUtils.IsCurrentTargetInSanctuary() => (Block, "Target is in a safezone"),
        1 => (Block, "Invalid target"),
        2 => (Refusal, "Target is too far away"),
        3 => (Refusal, "Target is too close"),
        4 when QelSafeClient.Player is { } player && player.GetProperty("world.nomove").Is(out bool held) && held =>
            (Block, IsAsleep(player) ? "You are currently asleep" : "You are currently stunned"),
        4 => (Refusal, "You cannot perform that action yet"),
        5 => (Refusal, $"Not enough {data}"),
        6 => (Refusal, "You do not have the required reagent"),
        7 => (Refusal, "You do not have the required tool"),
        8 => (Refusal, "You do not have the required ammo equipped"),
        9 => (Refusal, "You are not in the correct stance"),
        10 => (Refusal, "You do not have the required weapon equipped"),
        11 => (Refusal, "You do not have a shield equipped"),
        12 => (Refusal, "Not Enough Vigor"),
        13 => (Refusal, "You do not have the required effect"),
        14 => (Refusal, "You have no target"),
        15 => (Refusal, "You do not have the required weapon type equipped"),
        16 => (Block, "You cannot activate a passive ability"),
        17 => (Block, "Interrupted"),
        18 => (Block, "You cannot do that while you are dead"),
        19 => (Refusal, "You must be facing your target to use that ability"),
        20 => (Refusal, "You must be behind your target to use that ability"),
        21 => (Refusal, "You must see your target to use that ability"),
        22 => (Block, "You must be dead to use that ability"),
        23 => (Block, "You must be in spirit to use that ability"),
        24 => (Block, "You must be in combat to use that ability"),
        25 => (Block, "You must not be in combat to use that ability"),
        26 or 27 => (Block, "You have reached your pet limit"),
        28 => (Block, "You cant use this outside designed PvP region"),
        29 or 31 => (Block, "You cant use this ability"),
        30 or 32 => (Block, "You cant use ability on this target"),
        33 => (Block, "You cant Exit PvP"),
        _ => null,
    };

    /// <summary>Each effect is a text that begins with its id and a comma.</summary>
    static bool IsAsleep(SelvanePlayer player) => player.GetProperty("effects").Is(out IEnumerable<EncodedValue>? effects)
        && effects.Any(static effect => effect.Is(out string? text) && int.TryParse(text.Split(',')[0], out var id) && SleepEffectIds.Contains(id));
}
