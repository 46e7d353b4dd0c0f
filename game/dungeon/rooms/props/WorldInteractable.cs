using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

/// <summary>Makes a thing in the world usable by a hero, whose seat acts while the thing is used.</summary>
public sealed class WorldInteractable : Component, IInteractable
{
    private CircleCollider? m_Reach;
    private float m_NextAllowed;

    public string PromptKey { get; set; } = "";

    /// <summary>Replaces the text of <see cref="PromptKey"/>.</summary>
    public Func<string>? PromptFn { get; set; }

    public Func<bool>? CanInteractFn { get; set; }

    public Action<IPlayer>? OnInteract { get; set; }

    public int PriorityValue { get; set; }

    public bool IsForGood { get; set; }

    /// <summary>Real seconds between two uses.</summary>
    public float Cooldown { get; set; } = 0.35f;

    public bool CanInteract =>
        IsActiveAndEnabled && Clock.RealTime >= m_NextAllowed && Ask(CanInteractFn, "can", unasked: true, failed: false);

    public string Prompt => Ask(PromptFn, "prompt", unasked: null, failed: null) ?? Loc.T(PromptKey);

    public int Priority => PriorityValue;

    /// <summary>Or that of what is said at the moment, which stands over the name, or of a tall picture without one.</summary>
    public float NameHeight =>
        SceneObject.GetInChildren<HubSpeech>().OrNone()?.Top ?? SceneObject.GetInChildren<Nameplate>().OrNone()?.Top ?? HiddenGround.YMax;

    public Rect HiddenGround { get; set; }

    /// <param name="isForGood"><inheritdoc cref="IInteractable.IsForGood" path="/summary"/></param>
    public static WorldInteractable Add(
        SceneObject thing, string promptKey, Action<IPlayer>? onInteract, float radius, Vector2 offset, int priority, bool isForGood)
    {
        var added = thing.Add<WorldInteractable>();
        added.PromptKey = promptKey;
        added.OnInteract = onInteract;
        added.PriorityValue = priority;
        added.IsForGood = isForGood;

        var reach = new SceneObject("Interact", thing) { Layer = Layers.Interactable };
        reach.Transform.LocalPosition = offset;
        added.m_Reach = reach.Add<CircleCollider>();
        added.m_Reach.IsTrigger = true;
        added.m_Reach.Radius = radius;
        return added;
    }

    public void Interact(IPlayer player)
    {
        if (!CanInteract)
            return;

        // Before the use, so that one that fails is not tried again in every frame.
        m_NextAllowed = Clock.RealTime + Cooldown;
        if (OnInteract is { } use)
            DRefs.Try((use, player), static it => it.use(it.player), $"interactable.interact.{SceneObject.Name}");
    }

    private T Ask<T>(Func<T>? question, string what, T unasked, T failed)
    {
        try
        {
            return question is null ? unasked : question();
        }
        catch (Exception exception)
        {
            DRefs.LogOnce(exception, $"interactable.{what}.{SceneObject.Name}");
            return failed;
        }
    }
}
