namespace Selvane;

/// <summary>Shows textures in full size from the start of the scene, whatever the player has chosen. For trials: no played scene has it.</summary>
public sealed class MasterTextureForceOn : Component
{
    protected override void OnStarted() => Quality.TextureLimit = 0;
}
