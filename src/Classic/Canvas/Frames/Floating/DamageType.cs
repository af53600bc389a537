namespace Selvane;

/// <summary>The colours in which wounds of one kind are told.</summary>
public sealed class DamageType : Component
{
    public string type = "";
    public Colour damageColor = Colour.White, criticDamageColor = Colour.White;
}
