using System.Reflection;

namespace Selvane;

public sealed class SelvaneKeySettings
{
    static readonly FieldInfo[] bindings =
        [.. typeof(SelvaneKeySettings).GetFields().Where(field => field.FieldType == typeof(SelvaneKeyDefinition))];

    public SelvaneKeyDefinition moveForward = new();
    public SelvaneKeyDefinition moveBackward = new();
    public SelvaneKeyDefinition turnLeft = new();
    public SelvaneKeyDefinition turnRight = new();
    public SelvaneKeyDefinition strafeLeft = new();
    public SelvaneKeyDefinition strafeRight = new();
    public SelvaneKeyDefinition autoRun = new();
    public SelvaneKeyDefinition walkRun = new();
    public SelvaneKeyDefinition jump = new();
    public SelvaneKeyDefinition showHideWeapon = new();
    public SelvaneKeyDefinition inventory = new();
    public SelvaneKeyDefinition character = new();
    public SelvaneKeyDefinition mail = new();
    public SelvaneKeyDefinition guild = new();
    public SelvaneKeyDefinition quest = new();
    public SelvaneKeyDefinition skills = new();
    public SelvaneKeyDefinition map = new();
    public SelvaneKeyDefinition arena = new();
    public SelvaneKeyDefinition social = new();
    public SelvaneKeyDefinition sprint = new();
    public SelvaneKeyDefinition loot = new();
    public SelvaneKeyDefinition dodge = new();
    public SelvaneKeyDefinition switchWeapon = new();
    public SelvaneKeyDefinition pvpAttack = new();
    public SelvaneKeyDefinition action = new();
    /// <summary>Actions that the definition server has named.</summary>
    public List<SelvaneKeyDefinition> additionalActions = [];
    /// <summary>A movement key that is tapped twice dodges, too.</summary>
    public bool dodgeDoubleTap;

    /// <summary>The names of the 25 actions that the client knows itself.</summary>
    public static IEnumerable<string> Names => bindings.Select(binding => binding.Name);

    // Read in every frame: a delegate for each look would add up.
    public SelvaneKeyDefinition? AdditionalActions(string name)
    {
        foreach (var action in additionalActions)
            if (action.name == name) return action;
        return null;
    }

    /// <summary>The keys of an action: an additional one of that name first.</summary>
    public SelvaneKeyDefinition? this[string name] => AdditionalActions(name) ?? (SelvaneKeyDefinition?)Field(name)?.GetValue(this);

    public SelvaneKeyDefinition Binding(string name) => (SelvaneKeyDefinition)Field(name)!.GetValue(this)!;
    internal void Bind(string name, SelvaneKeyDefinition keys) => Field(name)!.SetValue(this, keys);

    /// <summary>Whether the key does something already.</summary>
    public bool Has(Key key) => bindings.Select(binding => (SelvaneKeyDefinition)binding.GetValue(this)!).Concat(additionalActions)
        .Any(action => action.key == key || action.altKey == key);

    static FieldInfo? Field(string name)
    {
        foreach (var binding in bindings)
            if (binding.Name == name) return binding;
        return null;
    }
}
