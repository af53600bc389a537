/*
 * A click passes through OnTeleportButtonClicked, which checks the ability id, then the level,
 * then asks for confirmation if that is wanted, before ExecuteTeleport acts. There
 * useAbilitySystem chooses between starting abilityId and sending a request with the instance and
 * position. The two setters replace the destination while the game runs and refresh the labels,
 * but leave useAbilitySystem alone, so it has to suit the setter that is called.
 */
using Qel;

namespace Selvane;

/// <summary>
/// Takes the player somewhere when its button is clicked: by an ability, or by asking the server for a place. The server has the last word.
/// </summary>
public sealed class UiTeleportButton : Component
{
    const string Tag = "[UiTeleportButton]";

    public bool useAbilitySystem;
    /// <summary>
    /// Anything below 1 counts as not set: with useAbilitySystem on, a click is then refused.
    /// </summary>
    public int abilityId = -1;

    public string instanceName = "Qel_MainWorld";
    /// <summary>In metres.</summary>
    public float positionX = -21, positionY, positionZ = -33;

    public string destinationName = "Zurorud Village";
    public string description = "Teleport to a new location";
    public bool requireConfirmation = true;
    /// <summary>Below 1 there is no limit.</summary>
    public int minimumLevel, maximumLevel;

    /// <summary>The first label below it, when neither is set.</summary>
    public CanvasLabel? buttonText;
    public CanvasLabel? descriptionText;

    CanvasButton? button;

    string Way => $"{instanceName} at ({positionX}, {positionY}, {positionZ})";

    public void SetDestination(string name, string desc, int newAbilityId)
    {
        destinationName = name;
        description = desc;
        abilityId = newAbilityId;
        UpdateTexts();
    }

    public void SetDirectDestination(string name, string desc, string instance, Vector3 position)
    {
        destinationName = name;
        description = desc;
        instanceName = instance;
        SetPosition(position);
        UpdateTexts();
    }

    public void OnTeleportButtonClicked()
    {
        // The id only matters on the ability path. The level check shows its own message, so a
        // refusal just returns here.
        if (useAbilitySystem && abilityId < 1) ShowMessage("Error: Teleport destination not configured.");
        else if (!CheckLevelRequirements()) return;
        else if (requireConfirmation) ShowConfirmationDialog();
        else ExecuteTeleport();
    }

    /// <summary>Spares a request. Whoever has no level yet may try.</summary>
    public bool CheckLevelRequirements()
    {
        if (QelSafeClient.Player is not { } player || !player.PropertyExists("level")) return true;
        var level = QelSafeClient.Stat(player, "level");
        // Both limits are inclusive: with a minimum of 10 and a maximum of 20, level 9 and level
        // 21 are refused while 10 and 20 pass.
        if (minimumLevel > 0 && level < minimumLevel) ShowMessage($"You need to be at least level {minimumLevel}!");
        else if (maximumLevel > 0 && level > maximumLevel) ShowMessage($"This teleport is only available up to level {maximumLevel}!");
        else return true;
        return false;
    }

    public void ShowConfirmationDialog()
    {
        // An empty description also drops the blank line before it.
        var question = $"Teleport to {destinationName}?" + (description.Length > 0 ? "\n\n" + description : "");
        CanvasConfirmationPanel.Instance.ShowConfirmationBox(question, (_, accepted) =>
        {
            // Declining does nothing; the destination fields are read only when ExecuteTeleport
            // runs.
            if (accepted) ExecuteTeleport();
        });
    }

    public void ExecuteTeleport()
    {
        if (!useAbilitySystem)
        {
            Log.Info($"{Tag} Direct teleport to {Way}", this);
            NetworkAPI.SendRequest("sv.GOTO", new() { ["instance"] = instanceName, ["x"] = positionX, ["y"] = positionY, ["z"] = positionZ });
        }
        else if (Abilities.Instance is { } abilities)
        {
            Log.Info($"{Tag} Activating teleport ability {abilityId}: {destinationName}", this);
            abilities.StartAbility(abilityId);
        }
        else
        {
            ShowMessage("Error: Teleport system not available.");
        }
    }

    protected override void OnStarted()
    {
        button = Get<CanvasButton>();
        if (button is null)
        {
            Log.Error($"{Tag} No Button component found on '{Name}'! Please attach this script to a Button.", this);
            return;
        }
        button.Clicked += OnTeleportButtonClicked;
        // Comes before UpdateTexts, which writes to this label; one that was already assigned is
        // kept.
        buttonText ??= GetInChildren<CanvasLabel>(inactive: true);
        UpdateTexts();
        // Only a warning, because SetDestination can still supply the id before the first click.
        if (useAbilitySystem && abilityId < 1) Log.Warning($"{Tag} Using ability system but Ability ID not set on button '{Name}'!", this);
    }

    protected override void OnDestroyed() => button?.Clicked -= OnTeleportButtonClicked;

    void SetPosition(Vector3 position)
    {
        positionX = position.X;
        positionY = position.Y;
        positionZ = position.Z;
    }

    void UpdateTexts()
    {
        // A label that is missing or destroyed is skipped. If a setter runs before OnStarted has
        // found buttonText, the name stays in its field and is written from there.
        buttonText.Live()?.Text = destinationName;
        descriptionText.Live()?.Text = description;
    }

    void ShowMessage(string message) => Log.Warning($"[Teleport] {message}", this);
}
