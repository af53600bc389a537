/*
 * Checks a name, asks the server for the guild and takes GUILD_UPDATE as the sign that it stands.
 * The emblem does not go with that request: CreateClicked keeps it in pendingEmblem, and
 * OpenNewGuild sends it once the player is in the guild. Then browsePanel is shown, which leads a
 * member on to the guild's own window.
 */
using Qel;

namespace Selvane;

/// <summary>Founds a guild, which wears its emblem from the first moment unless the player leaves that for later.</summary>
public sealed class QelGuildCreateModal : CanvasWindowBase
{
    public QelGuildBrowsePanel browsePanel = null!;
    public CanvasField nameInput = null!;
    public CanvasToggle chooseLaterToggle = null!;
    public GuildEmblemPicker picker = null!;

    /// <summary>Holds the choice of the emblem.</summary>
    public CanvasGroup emblemSection = null!;

    public CanvasLabel previewName = null!, costLabel = null!, statusLabel = null!;

    /// <summary>Worn as soon as the guild stands; null for none.</summary>
    string? pendingEmblem;

    /// <summary>Until the guild stands or the server has refused: a second press would be told that the name is taken.</summary>
    readonly InFlight<string> founding = new(seconds: 8);

    static GuildSource Guild => CanvasGuildPanel.Guild;

    public void OnChooseLater(bool later)
    {
        // The section is only dimmed and locked. The picker keeps its choice, which counts again
        // when the toggle goes off.
        emblemSection.Opacity = later ? 0.35f : 1;
        emblemSection.Interactable = !later;
        ShowPrice();
    }

    public void OnNameChanged(string name) => previewName.Plain = name.Length > 0 ? name : "Your Guild";

    public void CreateClicked()
    {
        // The checks and the request use the cleaned name, not what stands in the field.
        var name = GuildNaming.Clean(nameInput.Text);
        if (!GuildNaming.HasGoodLength(name))
        {
            statusLabel.Text = "Guild name must be 2–16 characters.";
            return;
        }
        if (!GuildNaming.HasGoodLetters(name))
        {
            statusLabel.Text = "Letters, numbers and spaces only — no punctuation or symbols.";
            return;
        }
        // Begun only after the checks, so that a bad name does not hold up the next press.
        if (!founding.Begin(name)) return;
        // Fixed at the press: what is picked while the server works no longer changes the emblem.
        pendingEmblem = chooseLaterToggle.IsOn ? null : picker.Emblem;
        statusLabel.Text = $"Creating {name}… (errors appear in chat)";
        Guild.Create(name);
    }

    public void CancelClicked()
    {
        Hide();
        browsePanel.Show();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event("GUILD_LIST_UPDATE", ShowPrice);
        wiring.Event(EVENTS.GUILD_UPDATE, OpenNewGuild);
        wiring.Event(EVENTS.ERROR_MESSAGE, refusal =>
        {
            // Ends the wait before asking whether the window is open or the message has a text, so
            // that another name can be tried at once.
            founding.Land();
            if (IsOpen && refusal.eventArgs is [{ Length: > 0 } why, ..]) statusLabel.Plain = Translations.Say(why);
        });
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        picker.Changed += ShowPrice;
    }

    protected override void Shown()
    {
        pendingEmblem = null;
        nameInput.Text = statusLabel.Text = "";
        picker.Offer(Guild.PlayerFaction);
        // The reply raises GUILD_LIST_UPDATE, at which the price is written again with the fee
        // then known.
        Guild.RequestList();
        nameInput.Select();
    }

    void ShowPrice()
    {
        var fee = Guild.CreateFee < 1 ? "FREE" : $"{QelNum.N(Guild.CreateFee)} Verida";
        var emblem = chooseLaterToggle.IsOn ? "—" : $"{picker.Cost} Dovoz";
        costLabel.Text = $"Emblem  {emblem}    ·    Founding fee  {fee}";
    }

    void OpenNewGuild()
    {
        // The update can also come while the player is in no guild; the wait then goes on.
        if (!IsOpen || !Guild.InGuild) return;
        founding.Land();
        if (pendingEmblem is { } emblem) Guild.SetEmblem(emblem);
        pendingEmblem = null;
        Hide();
        browsePanel.Show();
    }
}
