using Qel;

namespace Selvane;

/// <summary>In which the Maharaja chooses what the guild wears. It stays until the guild wears it, or the server has let it pass.</summary>
public sealed class QelGuildEmblemPopup : ListeningComponent
{
    public GuildEmblemPicker picker = null!;
    public CanvasLabel costLabel = null!, statusLabel = null!;
    public CanvasButton confirmButton = null!;

    /// <summary>The emblem that was sent.</summary>
    readonly InFlight<string> pending = new(seconds: 8);

    static GuildSource Guild => CanvasGuildPanel.Guild;

    CanvasPopup Popup => field ??= Get<CanvasPopup>()!;

    /// <summary>Opens the popup, but only for the Maharaja.</summary>
    public void Open()
    {
        if (Guild.MyRank != 0) return;
        pending.Forget();
        Popup.Show();
        picker.Offer(Guild.FactionId >= 1 ? Guild.FactionId : Guild.PlayerFaction, Guild.Emblem);
        Tell(GuildEmblemSet.Active is null ? "Emblem artwork is not loaded in this zone." : "");
    }

    public void Confirm()
    {
        if (Guild.MyRank != 0)
        {
            Tell("Only the Maharaja can change the ashram emblem.");
            return;
        }
        var emblem = picker.Emblem;
        if (!pending.Begin(emblem, silent: () =>
            Tell("The server did not accept the change. Check that you are the Maharaja and that your ashram has enough Dovoz."))) return;
        Tell("Sending…");
        Guild.SetEmblem(emblem);
    }

    protected override void Listen(Wiring wiring) => wiring.Event(EVENTS.GUILD_UPDATE, () =>
    {
        if (pending.LandIf(static emblem => emblem == Guild.Emblem)) Popup.Hide();
    });

    protected override void OnCreated() => picker.Changed += () => costLabel.Text = $"{picker.Cost} Dovoz";

    void Tell(string text)
    {
        statusLabel.Text = text;
        confirmButton.Interactable = !pending.IsBusy;
    }
}
