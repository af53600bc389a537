using static Qel.QelSkinWear;
using static Qel.SkinFacts;

namespace Qel;

/// <summary>One card of the wardrobe: a skin in the colour of its tier, or an empty socket.</summary>
sealed class SkinCard
{
    readonly Element top, icon, bar;
    readonly Label name, type, tier, badge;

    public SkinCard(int index)
    {
        Root = Layout.Need("inventory/wardrobe-card").CreateOne();
        Root.Name = $"iv_wd_card_{index}";
        top = Root.Need("top");
        icon = Root.Need("i");
        bar = Root.Need("bar");
        name = Root.Need<Label>("n");
        type = Root.Need<Label>("t");
        tier = Root.Need<Label>("r");
        badge = Root.Need<Label>("b");
    }

    public Element Root { get; }

    /// <param name="inGallery">Only there does it matter whether the player holds such a weapon.</param>
    public void PaintCard(InvItem? skin, bool isSelected, bool inGallery)
    {
        var isLit = isSelected && skin is not null;
        Root.Classes.Set("wdc--sel", isLit);
        Root.Classes.Set("wdc--empty", skin is null);
        Root.Classes.Set("wdc--dim", inGallery && skin is not null && !HeldType(TypeOf(skin)));
        badge.Classes.Set("wdc__badge--on", skin is not null && IsWorn(skin.templateId));
        QelUIFx.Shimmer(Root, isLit, periodMs: 2600, sweepMs: 800);

        icon.Style.BackgroundImage = skin?.icon;
        name.Text = skin is not null ? RichText.Escape(skin.name) : inGallery ? "EMPTY SOCKET" : "NO LOOSE SKINS";
        type.Text = skin is null ? "" : TypeOf(skin).ToUpperInvariant();
        tier.Text = skin is null ? "" : TierOf(skin);
        if (skin is null) return;

        var colour = TierColor(tier.Text);
        tier.Style.Colour = colour;
        top.Style.Tint = colour.WithAlpha(isSelected ? 0.9f : 0.35f);
        bar.Style.BackgroundColour = colour.WithAlpha(isSelected ? 1 : 0.7f);
        PaintBadge(skin);
    }

    /// <summary>A skin is ready when it is picked for a weapon that is not in the player's hands.</summary>
    void PaintBadge(InvItem skin)
    {
        var shows = skin.templateId == EffectiveMain || skin.templateId == EffectiveOff;
        var hands = WornHands(skin.templateId) switch { Hand.Both => " · BOTH", Hand.Off => $" · {QelLocalize.T("Off", "Hand").ToUpperInvariant()}", _ => " · MAIN" };
        badge.Text = (shows ? "WORN" : "READY") + (IsDaggerSkin(skin) ? hands : "");
        badge.Classes.Set("wdc__badge--idle", !shows);
    }
}
