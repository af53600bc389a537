/*
 * Draws a background, a tinted centre and a symbol into one texture with a shader, and keeps the
 * sprite under its ids and colour. The Compose that takes a text parses it, finds the colour for
 * the faction and hands over to the other, so both share one cache. The sprites belong to this
 * class: callers must not destroy them, nor hold them past ClearCache, which runs when the
 * character scene becomes the active one.
 */
using Selvane;

namespace Qel;

/// <summary>Bakes each emblem once, for all who show it. The pictures stay its own, and last until the player is back in the hall.</summary>
public static class GuildEmblemCompositor
{
    const int UsualSize = 128;

    /// <summary>
    /// Keyed by the colour itself and not by its index, because the same index gives another shade
    /// in another faction.
    /// </summary>
    static readonly Dictionary<(int Background, int Symbol, uint Colour), Sprite> cache = [];
    static Material? mat;

    /// <summary>
    /// Looks at the form alone: "0|0|0" passes, yet Compose gives null for it, as ids begin at 1.
    /// </summary>
    public static bool HasEmblem(string? emblem) => GuildEmblemData.TryParse(emblem, out _, out _, out _);

    public static Sprite? Compose(GuildEmblemSet? set, string? emblem, int faction) =>
        GuildEmblemData.TryParse(emblem, out var bgId, out var symId, out var colorIdx)
            ? Compose(set, bgId, symId, GuildEmblemData.ColorFor(set, faction, colorIdx))
            : null;

    /// <summary>Null for an unknown background; an unknown symbol is left out.</summary>
    public static Sprite? Compose(GuildEmblemSet? set, int bgId, int symId, Colour centerColor)
    {
        if (set is null) return null;
        var key = (bgId, symId, centerColor.ToBytes());
        if (cache.GetValueOrDefault(key).Live() is { } known) return known;
        if (set.Background(bgId) is not { } background || Mat() is not { } material) return null;
        var symbol = set.Symbol(symId)?.Texture;
        material.Set("_Tint", centerColor);
        // One material serves all bakes, so the symbol's values are set even when there is none;
        // otherwise the symbol of the emblem before would show.
        material.Set("_HasSym", symbol is null ? 0 : 1);
        material.Set("_SymTex", symbol);
        material.Set("_SymRect", new Vector4(set.symbolRect.X, set.symbolRect.Y, set.symbolRect.Width, set.symbolRect.Height));
        var baked = Bake(background.Texture, material, set.bakeSize >= 1 ? set.bakeSize : UsualSize);
        baked.Name = $"emblem_{bgId}|{symId}|{centerColor.ToHex()}";
        // Set by index and not with Add, since the key may still be there with a sprite that Live
        // turned down.
        return cache[key] = new(baked);
    }

    public static void ClearCache()
    {
        foreach (var sprite in cache.Values)
        {
            // Bake made this texture for this sprite alone, so it goes too. It is reached through
            // the sprite and therefore goes first.
            sprite.Texture.Destroy();
            sprite.Destroy();
        }
        cache.Clear();
    }

    static Texture Bake(Texture background, Material material, int size)
    {
        var target = RenderTarget.Borrow(size, size);
        target.Fill(background, material);
        // The pixels must be copied out before GiveBack, after which the target may be lent to
        // another.
        var baked = target.Read();
        target.GiveBack();
        baked.Wrap = TextureWrap.Clamp;
        return baked;
    }

    static Material? Mat()
    {
        // A missing shader is not remembered, so each later bake looks for it and logs again.
        if (mat.Live() is not null) return mat;
        if (Shader.Find("Qel/GuildEmblemRecolor") is { } shader) return mat = new(shader);
        Log.Error("[GuildEmblem] shader Qel/GuildEmblemRecolor not found");
        return null;
    }

    [OnLoad(StartStep.AfterFirstScene)]
    static void HookWorldTeardown() => Scenes.ActiveChanged += static (_, to) =>
    {
        if (to.Name == ClientAPI.Instance?.characterSceneName) ClearCache();
    };
}
