/*
 * Drives the card that opens on a speaker's name. Wire connects the buttons once, and OpenName
 * then stores the name and object id of whoever was tapped; the button actions read those fields
 * when pressed, so the same handlers serve each speaker in turn. The chosen mute time lives in
 * muteDur and the custom field, and PaintGm must run after either changes to bring the buttons
 * into line.
 */
using Selvane;

namespace Qel;

/// <summary>Says who has spoken and offers what can be done with them; to game masters also to silence them.</summary>
sealed class SpeakerCard(Element card)
{
    const string Custom = "cust";

    /// <summary>
    /// Each entry is both a number of minutes, save the custom one, and the end of a button's name:
    /// "60" belongs to "ch_gm_d60". A new entry needs its button in the layout.
    /// </summary>
    static readonly string[] durations = ["10", "60", "1440", Custom];

    readonly TextField custom = card.Need<TextField>("ch_gm_custom"), reason = card.Need<TextField>("ch_gm_reason");
    string nameFor = "";
    long nameOid;
    string? muteDur;

    /// <summary>0 until a proper time is chosen.</summary>
    int Minutes => int.TryParse(muteDur == Custom ? custom.Value : muteDur, out var minutes) ? Math.Max(0, minutes) : 0;

    public void Wire(Wiring wiring, Element body)
    {
        Hide();
        Act("ch_n_whisper", () => QelChatDock.StartWhisper(nameFor));
        Act("ch_n_invite", () => SelvaneGroup.Instance!.SendInviteRequestMessage(new(nameOid)));
        Act("ch_n_friend", () => SelvaneSocial.Instance!.SendInvitation(new(nameOid), nameFor));
        Act("ch_n_copy", () => Clipboard.Text = nameFor);
        Act("ch_gm_go", () => QelChatModeration.RequestMute(nameOid, nameFor, Minutes, reason.Value));
        Act("ch_n_unmute", () => QelChatModeration.RequestUnmute(nameOid, nameFor));
        wiring.Tap(card.Need("ch_name_x"), Hide);
        wiring.On<PointerDown>(body, _ => Hide(), Way.Down);
        wiring.On<ValueChange<string>>(custom, _ => PaintGm());
        foreach (var duration in durations) wiring.Tap(card.Need($"ch_gm_d{duration}"), () => Choose(duration));

        // Hiding comes first, so an action that opens something else, such as a whisper, finds the
        // card gone. It leaves the fields as they are, and the action can still read name, time
        // and reason.
        void Act(string button, Action act) => wiring.Tap(card.Need(button), () =>
        {
            Hide();
            act();
        });
    }

    public void Hide() => card.Displayed = false;

    public void OpenName(string who, long oid)
    {
        nameFor = who;
        nameOid = oid;
        // Forgotten for each speaker, so that a time chosen for the last one cannot mute the next.
        muteDur = null;
        card.Need<Label>("ch_name_h").Plain = ChatText.Escape(who);
        card.Need<Label>("ch_name_sub").Text = Identity(oid);
        // Invitations are addressed by object id alone and need one; whispers and mutes can go by
        // name.
        card.Need("ch_n_invite").Enabled = card.Need("ch_n_friend").Enabled = oid != 0;
        card.Need("ch_name_gm").Displayed = QelChatDock.IsGameMaster;
        custom.Value = reason.Value = "";
        PaintGm();
        card.Displayed = true;
    }

    /// <summary>
    /// Falls from the least known to the most: no id, no object in the client, then whatever the
    /// object tells. Level and guild are each left out when missing, and with neither only "PLAYER"
    /// remains.
    /// </summary>
    static string Identity(long oid)
    {
        if (oid == 0) return "PLAYER · IDENTITY UNKNOWN · INVITE AND FRIEND NEED THEM IN RANGE";
        if (!QelSafeClient.HasPlayer || ClientAPI.GetObjectNode(oid) is not { } node) return "PLAYER · OUT OF RANGE";
        List<string> known = [];
        if (QelSafeClient.Stat(node, "level") is > 0 and var level) known.Add(QelLevel.Text(level, upper: true));
        if (node.Properties.GetValueOrDefault("guildName").Boxed is string { Length: > 0 } guild)
            known.Add($"ASHRAM {ChatText.Escape(ChatText.Tame(GuildName.Bare(guild))).ToUpperInvariant()}");
        return known.Count > 0 ? string.Join("  ·  ", known) : "PLAYER";
    }

    void Choose(string duration)
    {
        muteDur = duration;
        PaintGm();
        if (duration == Custom) custom.Schedule.Once(custom.Focus);
    }

    void PaintGm()
    {
        foreach (var duration in durations) card.Need($"ch_gm_d{duration}").Classes.Set("ch__gm-d--on", duration == muteDur);
        custom.Classes.Set("ch__gm-custom--on", muteDur == Custom);
        // Minutes is 0 for no choice, an unreadable custom time or a negative one, so "60" enables
        // the button and "-5" does not.
        card.Need("ch_gm_go").Enabled = Minutes > 0;
        card.Need<Label>("ch_gm_note").Text = nameOid != 0 ? "" : "Muting by name — works out of range and offline, like the website.";
    }
}
