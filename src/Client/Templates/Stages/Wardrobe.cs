/*
 * Builds three places in a row, each with a point for a figure, its light and a camera that
 * renders into a picture of its own. The places stand 20 apart, at x = 0, 20 and 40, and the
 * cameras' short range keeps each from seeing its neighbours.
 */
using Diya.Art;

namespace Qel;

/// <summary>The stage far below the world on which the character windows show the player, somebody else and a pet.</summary>
static class Wardrobe
{
    const float Depth = -2000, Apart = 20;

    [Template("Stages/Wardrobe")]
    static void Build(SceneObject root)
    {
        root.Position = new(0, Depth, 0);
        AddPlace(root, 0, "CharacterCapsulePoint", "CameraCharacterPanel");
        AddPlace(root, Apart, "OtherCharacterCapsulePoint", "OtherCameraCharacterPanel");
        AddPlace(root, 2 * Apart, "PetCharacterCapsulePoint", "PetCameraCharacterPanel");
    }

    static void AddPlace(SceneObject root, float x, string point, string eye)
    {
        var place = new SceneObject(point, root) { Layer = Layers.Stage, LocalPosition = new(x, 0, 0) };
        place.Add<CapsuleCollider>(capsule => capsule.IsTrigger = true);
        place.LightPerson();
        // Stands 3.4 in front of the point at a height of 1.1, and is turned half round to face
        // it.
        var camera = new SceneObject(eye, root) { LocalPosition = new(x, 1.1f, 3.4f), LocalRotation = Quaternion.FromAngles(new(0, 180, 0)) };
        camera.Add<Camera>(camera =>
        {
            camera.Mask = Layers.Mask(Layers.Stage);
            camera.Clear = CameraClear.Colour;
            camera.Background = Colour.Clear;
            camera.Air = Air.OfStages;
            camera.FieldOfView = 40;
            camera.Target = new(Busts.Width, Busts.Height, eye) { Samples = Quality.IsSoftware ? 1 : 4 };
            // Half the distance between places is 10: enough to reach the figure 3.4 away, too
            // short for the next one at 20.
            camera.Far = Apart / 2;
        });
    }
}
