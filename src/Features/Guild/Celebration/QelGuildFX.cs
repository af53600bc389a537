using Selvane;

namespace Qel;

/// <summary>A burst of light over the world whenever the guild reaches something: an exam, a cleared dungeon, a gift, a crafted recipe.</summary>
[Service]
public sealed class QelGuildFX : SoleService<QelGuildFX>
{
    /// <summary>Over the canvas windows, in which most of this is reached; under the game's own.</summary>
    static float Order => Setup.Current == Setups.Canvas ? 32300 : 5000;

    public static readonly Colour Gold = Colour.Parse("#E8C96A"), Amber = Colour.Parse("#D9B84A"), Cream = Colour.Parse("#F2EDE2");

    SceneObject? fxCanvas;
    Sprite? glow;

    /// <param name="kind">The name of the server's event, or "GuildRecipeCrafted".</param>
    public static void Fire(string kind) => Instance?.Play(kind);

    /// <summary>Any number of bursts can be seen at once.</summary>
    public void Play(string kind)
    {
        fxCanvas = fxCanvas.Live() ?? Scenes.Kept.Add("Guild effects", static root =>
        {
            var canvas = root.Add<Canvas>();
            canvas.Order = Order;
            canvas.DesignSize = new(1920, 1080);
        });
        glow = glow.Live() ?? new(MakeGlow(64));
        new SceneObject("Burst", fxCanvas).Add<GuildBurst>().Light(LookOf(kind), glow);
    }

    protected override void Listen(Wiring wiring) => wiring.Event("GUILD_FX", news => Play(news.eventArgs is [{ } kind, ..] ? kind : ""));

    static GuildBurst.Look LookOf(string kind) => kind switch
    {
        "GuildObjTierComplete" or "GuildDungeonCleared" => new(Gold, Sparks: 20, Spread: 320, CoreScale: 2),
        "GuildAchievementEarned" or "GuildDungeonHardUnlocked" => new(Amber, Sparks: 14, Spread: 240, CoreScale: 1.5f),
        "GuildObjContribAccepted" or "GuildRecipeCrafted" => new(Gold, Sparks: 6, Spread: 120, CoreScale: 0.8f),
        _ => new(Gold, Sparks: 12, Spread: 220, CoreScale: 1.3f),
    };

    /// <summary>A soft white disc, clear from its rim outwards. It is brighter than it covers, so that it lights up what is behind it.</summary>
    static Texture MakeGlow(int size)
    {
        const float Cover = 0.4f;
        var bytes = new byte[size * size * 4];
        for (var i = 0; i < size * size; i++)
        {
            var away = new Vector2(i % size + 0.5f, i / size + 0.5f) / (size / 2f) - Vector2.One;
            var light = MathF.Pow(Maths.Clamp01(1 - away.Length), 3);
            bytes.AsSpan(i * 4, 3).Fill((byte)(255 * light));
            bytes[i * 4 + 3] = (byte)(255 * light * Cover);
        }
        var texture = Texture.FromPixels(size, size, bytes, premultiplied: true);
        texture.Wrap = TextureWrap.Clamp;
        return texture;
    }
}
