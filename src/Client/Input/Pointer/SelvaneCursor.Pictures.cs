using static Selvane.CursorState;

namespace Selvane;

// The picture that the pointer has.
public sealed partial class SelvaneCursor
{
    static readonly Colour grey = new(0.5f, 0.5f, 0.5f), red = new(1, 0, 0);

    public Texture? defaultCursor, attackCursor, lootCursor, speakCursor, skinCursor, socketCursor, cameraLookCursor;

    /// <summary>Each is made once: the system keeps a pointer for every picture that it is given.</summary>
    readonly Dictionary<(Texture, Colour, float), Texture> tints = [];

    // The object that claims the pointer, with its picture and its range in metres.
    SelvaneNode? mouseOverObject;
    Texture? mouseOverCursor;
    float activeDistance = 4;
    bool distanceOk;
    /// <summary>That picture, tinted for where the player stands.</summary>
    Texture? claimPicture;

    /// <summary>None until it has shown something, and while it shows what it carries or what claims it.</summary>
    public CursorState cursorState { get; private set; } = None;

    public bool isTargetCanBeAttack() => cursorState is Default or Attack or Attack_Error;
    public bool isOverObject() => mouseOverObject.Live() is not null;
    public bool isOverClaimObject() => mouseOverObject.Live()?.CheckBooleanProperty("claimObject") ?? false;

    bool ShowsClaim => isOverObject() && mouseOverCursor is not null;

    /// <summary>Shows the picture of a state, unless something is carried or claims the pointer.</summary>
    public void SetCursor(CursorState state)
    {
        if (CarriesSomething || ShowsClaim)
        {
            Show(CarriesSomething ? CarriedIcon : claimPicture);
            cursorState = None;
            return;
        }
        if (state == cursorState) return;
        cursorState = state;
        if (PictureOf(state) is var picture && (picture is not null || state == Look)) Show(picture);
    }

    Texture? PictureOf(CursorState state) => state switch
    {
        Speak => speakCursor,
        Speak_Error => Tinted(speakCursor, grey, 0.2f),
        Attack => attackCursor,
        Attack_Error => Tinted(attackCursor, grey, 0.2f),
        Loot => lootCursor,
        Loot_Error => Tinted(lootCursor, grey, 0.2f),
        Skin => skinCursor,
        Skin_Error => Tinted(skinCursor, grey, 0.2f),
        Socket => socketCursor,
        Socket_Error => Tinted(socketCursor, red, 0.2f),
        Look => cameraLookCursor,
        _ => defaultCursor,
    };

    static void Show(Picture? picture)
    {
        if (Cursor.Picture != picture) Cursor.Show(picture);
    }

    /// <summary>Claims the pointer for an object that can be used from within so many metres.</summary>
    public void SetMouseOverObject(SelvaneNode node, Texture? image, float activeDistance)
    {
        if (ClientAPI.mouseLook) return;
        mouseOverObject = node;
        mouseOverCursor = image;
        this.activeDistance = activeDistance;
        cursorState = resourceNode;
        distanceOk = node.DistanceToPlayer <= activeDistance;
        claimPicture = distanceOk ? Tinted(image, Colour.White, 0.1f) : Tinted(image, red, 0.2f);
        if (claimPicture is not null) Show(claimPicture);
    }

    public void ClearMouseOverObject(SelvaneNode node)
    {
        if (ClientAPI.mouseLook || node == mouseOverObject) (mouseOverObject, mouseOverCursor) = (null, null);
    }

    void FollowClaimRange()
    {
        if (!ShowsClaim || distanceOk == mouseOverObject!.DistanceToPlayer <= activeDistance) return;
        distanceOk = !distanceOk;
        Show(claimPicture = distanceOk ? mouseOverCursor : Tinted(mouseOverCursor, grey, 0.4f));
    }

    Texture? Tinted(Texture? picture, Colour tint, float strength)
    {
        if (picture is null) return null;
        var key = (picture, tint, strength);
        return tints.GetValueOrDefault(key) ?? (tints[key] = tintTexture2D(picture, tint, strength)!);
    }

    /// <summary>A copy whose colours are moved towards another by a share; its outline stays.</summary>
    public static Texture? tintTexture2D(Texture? texture, Colour tint, float strength)
    {
        if (texture is null) return null;
        var pixels = texture.Bytes.ToArray();
        ReadOnlySpan<float> towards = [tint.R, tint.G, tint.B];
        for (var pixel = 0; pixel < pixels.Length; pixel += 4)
        {
            for (var channel = 0; channel < towards.Length; channel++)
                pixels[pixel + channel] = (byte)MathF.Round(Maths.Lerp(pixels[pixel + channel], towards[channel] * 255, strength));
        }
        var tinted = Texture.FromPixels(texture.Width, texture.Height, pixels);
        tinted.Name = texture.Name;
        return tinted;
    }
}
