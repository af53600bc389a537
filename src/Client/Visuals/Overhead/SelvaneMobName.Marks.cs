using Qel;

namespace Selvane;

// What stands over the text: the guild's emblem, and the mark of a quest or a service.
public sealed partial class SelvaneMobName
{
    const float EmblemScale = 0.2f;
    /// <summary>From the top of the text to the middle of each, in metres.</summary>
    const float EmblemRideGap = 0.31f, QuestMarkGap = 0.45f;
    /// <summary>By so much the mark makes room for an emblem.</summary>
    const float EmblemHeight = 0.5f;
    const int Boss = 2;

    public static bool ShowGuildEmblem { get; set; } = true;

    SpriteRenderer emblem = null!;
    (string Text, int Faction)? emblemOf;
    string? shownMark;

    float MarkGap => QuestMarkGap + (emblem.Sprite is null ? 0 : EmblemHeight);

    void RefreshEmblem()
    {
        (string Text, int Faction) wanted = (ShowGuildEmblem ? TextOf("guildEmblem") : "", NumberOf("faction") ?? -1);
        if (wanted == emblemOf && emblem.Sprite is not { Destroyed: true }) return;
        emblemOf = wanted;
        emblem.Sprite = GuildEmblemCompositor.HasEmblem(wanted.Text)
            ? GuildEmblemCompositor.Compose(GuildEmblemSet.Active, wanted.Text, wanted.Faction)
            : null;
        PlaceAboveText();
    }

    void UpdateIcon(SelvaneSettings settings)
    {
        if (InCharacterScene() || MarkOf(settings) is not { } mark || mark == shownMark) return;
        shownMark = mark;
        QuestRichLabel!.Text = mark.Replace("<sprite name=", $"<sprite=\"{settings.GetSpriteAsset}\" name=", StringComparison.Ordinal);
    }

    /// <summary>Null leaves it as it is.</summary>
    string? MarkOf(SelvaneSettings settings)
    {
        if (Is("aggressive") || NumberOf("reaction") < 0) return "";
        if (NumberOf("mobType") == Boss) return null;
        if (Is("questconcludable")) return settings.QuestConcludableText;
        if (Is("questinprogress")) return settings.QuestProgressText;
        if (Is("questavailable")) return settings.QuestNewText;
        if (Is("itemstosell")) return settings.ShopText;
        return Is("bankteller") ? settings.BankText : "";
    }

    /// <summary>They hang below the name's object, but keep their size and their gaps in the world while that is scaled.</summary>
    void PlaceAboveText()
    {
        var top = NameRichLabel!.TextSize.Y;
        var metre = 1 / plateScale;
        var offset = Settings?.GetNpcInfoTextPosition ?? default;
        var badge = emblem.Object;
        var mark = QuestRichLabel!.Object;
        badge.LocalPosition = new(0, top + metre * EmblemRideGap, 0);
        badge.LocalScale = Vector3.One * (EmblemScale * metre);
        mark.LocalPosition = new(metre * offset.X, top + metre * MarkGap, metre * offset.Z);
        mark.LocalScale = Vector3.One * metre;
    }
}
