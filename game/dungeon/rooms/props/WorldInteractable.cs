using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>Makes a thing in the world usable by a hero.</summary>
public sealed class WorldInteractable : Component, IInteractable
{
    public string PromptKey { get; set; } = "";

    /// <summary>Replaces the text of <see cref="PromptKey"/>.</summary>
    public Func<string>? PromptFn { get; set; }

    public Func<bool>? CanInteractFn { get; set; }

    public Action<IPlayer>? OnInteract { get; set; }

    public int PriorityValue { get; set; }

    /// <summary>Real seconds between two uses.</summary>
    public float Cooldown { get; set; } = 0.35f;

    /// <summary>How close a hero must come.</summary>
    public float Radius { get; set; }

    public bool CanInteract => false;

    public string Prompt => Loc.T(PromptKey);

    public int Priority => PriorityValue;

    public static WorldInteractable Add(
        SceneObject thing, string promptKey, Action<IPlayer>? onInteract, float radius, Vector2 offset, int priority)
    {
        var added = thing.Add<WorldInteractable>();
        added.PromptKey = promptKey;
        added.OnInteract = onInteract;
        added.PriorityValue = priority;
        added.Radius = radius;
        return added;
    }

    public void Interact(IPlayer player) { }
}
