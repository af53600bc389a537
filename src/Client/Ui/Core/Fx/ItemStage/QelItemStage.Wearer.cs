using Brightfen.Selvane;
using Diya.Art;
using Selvane;

namespace Qel;

// A piece that is worn is shown on a body like the player's.
public sealed partial class QelItemStage
{
    /// <summary>The displays of an item that are put on a body; none for an item that is shown by itself.</summary>
    List<EquipmentDisplay> ToWear(Template template) =>
        TriesOn && !PieceOnly ? DisplaysOf(template) : WornDisplay(template) is { } display ? [display] : [];

    /// <summary>The holder of the dressed body; null when there is no body to be had.</summary>
    SceneObject? Dress(List<EquipmentDisplay> displays)
    {
        var display = displays[0];
        if (LoadTemplate(WearerPath(out var race, out var aspect, out var gender)) is not { } template) return null;
        // Asleep until it has been stripped, so that nothing of a living body ever starts.
        var holder = new SceneObject("QelItemStageWearer", rig) { Active = false };
        if (MakeWearer(template, holder) is not { } body) return null;
        var driver = body.GetInChildren<SelvaneClipMixerDriver>(inactive: true);
        var standClip = driver?.stand ?? driver?.idle ?? Resources.Load<Clip>("Clips/Stand");
        foreach (var armour in displays.Where(static one => one.equipDisplayType == EquipDisplayType.ModularArmor))
            body.Get<ModularCustomizationManager>()?.Undress(armour.overrideSlot);
        var attached = displays.Select(one => Attach(body, one)).OfType<SceneObject>().ToList();

        var piece = Deep(body, PartName(display));
        StripWearer(body, piece);
        focusParts = attached;
        foreach (var one in displays) focusParts.AddRange(Wear(body, one, race, aspect, gender));
        if (display.equipDisplayType == EquipDisplayType.ActivatedModel)
            for (var above = piece; above is not null && above != body; above = above.Parent) above.Active = true;
        if (PieceOnly && piece is not null)
            foreach (var other in body.GetAllInChildren<Renderer>(inactive: true).Where(one => !piece.Holds(one.Object))) other.Enabled = false;

        holder.Active = true;
        Pose(body, standClip);
        return holder;
    }

    /// <summary>Hangs a display's own model into its socket; null for one that has no model, or no socket on this body.</summary>
    static SceneObject? Attach(SceneObject body, EquipmentDisplay display)
    {
        if (display is not { equipDisplayType: EquipDisplayType.AttachedObject, model: { } model }) return null;
        if (body.Get<SelvaneMobAppearance>()?.GetSocketTransformOrNull(display.overrideSlot) is not { } socket) return null;
        var made = model.Make(socket);
        made.SetLocalPlace(Vector3.Zero, Quaternion.Identity);
        return made;
    }

    static SceneObject? MakeWearer(Template template, SceneObject holder)
    {
        try
        {
            var body = template.Make(holder);
            body.SetLocalPlace(Vector3.Zero, Quaternion.Identity);
            Looks.Give(body);
            return body;
        }
        catch (Exception exception)
        {
            Log.Warning("[QEL Craft] wearer", exception);
            holder.Destroy();
            return null;
        }
    }

    /// <summary>The path of the player's body; null outside the world. The three ids are 0 where the player has none.</summary>
    public static string? WearerPath(out int race, out int aspect, out int gender)
    {
        race = aspect = gender = 0;
        if (QelSafeClient.Player?.SceneObject.Live()?.Get<SelvaneNode>() is not { } node || !node.PropertyExists("model")) return null;
        int Id(string name) => node.FindProperty(name).Is(out int id) ? id : 0;
        race = Id("race");
        aspect = Id("aspect");
        gender = Id("genderId");
        if (!node.GetProperty("model").Is(out string? path)) return null;
        return path.Contains(Ending, StringComparison.Ordinal) ? ResourcePathOf(path) : Harmless(path);
    }

    /// <summary>The shallowest part of that name.</summary>
    public static SceneObject? Deep(SceneObject? root, string? name) => string.IsNullOrEmpty(name) ? null : root?.FindNearest(name);

    /// <summary>Leaves of a body what shows it and holds its pose, and the loaders of the part to <paramref name="keep"/>.</summary>
    public static void StripWearer(SceneObject body, SceneObject? keep) => body.KeepOnly(component => component switch
    {
        Skeleton or SkeletonPlayer or SkinRenderer or MeshRenderer or WornApparel or BodyDetail => true,
        GetDownloadableModel => keep?.Holds(component.Object) is true,
        _ => false,
    });

    /// <summary>Shows a piece on a body, and what the display shows and hides with it. Returns the parts that are worth looking at.</summary>
    public static List<SceneObject> Wear(SceneObject body, EquipmentDisplay display, int race, int aspect, int gender)
    {
        var shown = new List<SceneObject>();
        if (display.equipDisplayType == EquipDisplayType.ActivatedModel) On(body, PartName(display), shown);
        else Deep(body, PartName(display))?.Active = true;
        foreach (var variant in display.VariantsFor(race, aspect, gender)) Switch(body, variant, shown);
        return shown;
    }

    static void Switch(SceneObject body, DisplayVariant variant, List<SceneObject> shown)
    {
        foreach (var name in variant.Hides) Deep(body, name)?.Active = false;
        foreach (var name in variant.Shows) On(body, name, shown);
    }

    static void On(SceneObject body, string? name, List<SceneObject> shown)
    {
        if (Deep(body, name) is not { } part) return;
        part.Active = true;
        if (!shown.Contains(part)) shown.Add(part);
    }

    /// <summary>Lets a body stand on the spot, whether a camera sees it or not.</summary>
    public static void Pose(SceneObject body, Clip? standClip)
    {
        if (body.GetInChildren<Skeleton>(inactive: true) is not { } skeleton) return;
        skeleton.FollowsPath = false;
        foreach (var skin in body.GetAllInChildren<SkinRenderer>(inactive: true)) skin.UpdatesOffScreen = true;
        if (standClip is null) return;
        try
        {
            skeleton.Object.GetOrAdd<ClipMixer>().Play(standClip);
        }
        catch (Exception exception)
        {
            Log.Warning("[QEL Craft] wearer pose", exception);
        }
    }
}
