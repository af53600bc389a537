namespace Qel;

/// <summary>The upper left corner: the player's seal, name, health and mana, and the crown of a party's leader.</summary>
sealed class PlayerFrame(Element root, QelHudW7Driver state)
{
    const float GlowEveryMs = 50;

    readonly LevelSeal seal = new(root.Need("hud_level_num"), root.Need("hud_level_word"));
    readonly Label name = root.Need<Label>("hud_name");
    readonly VipSeal vip = new(root);
    readonly HudBar health = new(root.Need("hud_hp_fill"), root.Need("hud_hp_trail_i"), root.Need("hud_hp_edge"));
    readonly HudBar mana = new(root.Need("hud_mp_fill"), root.Need("hud_mp_trail_i"), root.Need("hud_mp_edge"));
    readonly Label healthAmount = root.Need<Label>("hud_hp_num"), manaAmount = root.Need<Label>("hud_mp_num");
    readonly Element crown = root.Need("hud_crown");

    public void Wire(Wiring wiring)
    {
        if (crown.FindByClass("hud__crown-glow") is not { } glow) return;
        wiring.Every(glow, GlowEveryMs, () =>
        {
            if (state.partyLeader) glow.Style.Tint = QelHudFx.EmberDrift(0.9f, 1).WithAlpha(0.55f);
        });
    }

    public void Paint()
    {
        seal.Show(state.level);
        QelPatronTag.Bind(name, state.playerPatron, state.playerName, " ");
        vip.Show(state.vipLevel, state.vipExpired);
        health.Show(state.hp);
        mana.Show(state.mp);
        healthAmount.Text = HudBar.Amount(state.hp, state.hpMax);
        manaAmount.Text = HudBar.Amount(state.mp, state.mpMax);
        crown.Displayed = state.partyLeader;
    }

    public void Advance(float seconds)
    {
        health.Advance(seconds);
        mana.Advance(seconds);
    }
}
