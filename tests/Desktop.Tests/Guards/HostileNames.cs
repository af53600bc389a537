using System.Text.RegularExpressions;
using Selvane;

namespace Tests.Guards;

/// <summary>All that other players can write comes with tags and 500 letters, and no label reads the tags.</summary>
public sealed partial class HostileNames : Guard
{
    const string Tags = "<b>Hostile</b>";

    static readonly string hostile = $"{Tags}<size=900><color=#FF0000>{new string('W', 500)}</color></size>";

    HashSet<string> players = [];

    /// <summary>Whether any label has shown such a text harmlessly: a guard that meets none proves nothing.</summary>
    public bool HasMetOne { get; private set; }

    protected override Arrival Arrival => new()
    {
        Inhabited = true,
        Prepare = world => players = [.. world.Accounts.Characters.Select(character => character.Name)],
    };

    /// <summary>
    /// The keys under which the servers pass on what players have written: names of guilds and ranks, letters, notes, signs of stalls.
    /// </summary>
    [GeneratedRegex(
        @"(sender|member|friend|block|guild|rank|inviter|leader|owner|seller|buyer|author|app|^g)name"
        + @"|subject\d*$|_\d+message|motd|blurb|note\d*$|(^s|app)msg",
        RegexOptions.IgnoreCase)]
    static partial Regex WrittenByPlayers { get; }

    /// <summary>Changed on their way in, so that a new feature's replies are hostile without knowing it.</summary>
    protected override void BeforeLogin() =>
        MessageDispatcher.Instance.RegisterPreHandler(WorldMessageType.Extension, message => Poison(((ExtensionMessage)message).Properties));

    void Poison(Dictionary<string, EncodedValue> values)
    {
        foreach (var (key, value) in values.ToArray())
        {
            if (value.Is(out Dictionary<string, EncodedValue>? inner)) Poison(inner);
            if (!value.Is(out string? text) || text.Length == 0) continue;
            if (players.Contains(text) || WrittenByPlayers.IsMatch(key)) values[key] = hostile;
        }
    }

    protected override async Task Check()
    {
        Realm.Companion stranger = null!;
        Visit.InRealm(world =>
        {
            stranger = world.Companion(hostile);
            stranger.StepTo(Visit.Guest.Place);
            stranger.Speak(hostile);
        });
        await Game.Until(() => ClientAPI.GetObjectNode(stranger.Id) is not null);
        ClientAPI.SetTarget(stranger.Id);
        await Settle();
        await LookEverywhere(Look);
    }

    void Look()
    {
        foreach (var text in Texts.Where(text => text.Text.Contains("Hostile", StringComparison.Ordinal)))
        {
            if (text is { RichText: true, IsPlain: false } && text.Text.Contains(Tags, StringComparison.Ordinal))
                Fault(text.Panel!.Name, $"reads another player's tags in {text}: set Plain, or use RichText.Escape");
            else HasMetOne = true;
        }
        foreach (var label in CanvasTexts.Where(label =>
            label is { Rich: true, IsPlain: false } && label.Text.Contains(Tags, StringComparison.Ordinal)))
            Fault(label.Object.Path, "reads another player's tags: set Plain, or use RichText.Escape");
    }
}
