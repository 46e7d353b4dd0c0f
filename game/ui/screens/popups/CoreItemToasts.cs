using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>A card at the right edge for every item that goes into the bag. It never takes a press.</summary>
public sealed partial class CoreItemToasts : UIComponent
{
    private const int MostWaiting = 6;
    private const float HoldSeconds = 3.4f;
    private const float HoldSecondsWhenRare = 4.4f;
    private const float HoldSecondsWhileOthersWait = 1.7f;
    private const float HoldSecondsFromInterruption = 0.6f;
    private const float SlideInSeconds = 0.25f;
    private const float FadeInSeconds = 0.12f;
    private const float FadeOutSeconds = 0.3f;

    private readonly List<(ItemInstance Item, Member Owner)> m_Waiting = new(MostWaiting);
    private (ItemInstance Item, Member Owner) m_Shown;
    private float m_Age;
    private float m_Life;

    /// <summary>Cards wait while a screen lies over the world, or something else that is to be read in their place.</summary>
    public bool MustWait { get; set; }

    /// <summary>From the card to the lower edge of the screen.</summary>
    public float RoomBelow => Rect.Height + Top - m_Card.Rect.Height;

    private bool IsShowing => m_Card.Rect.Active;

    public static CoreItemToasts Create(UIRect parent)
    {
        var toasts = UIKit.Rect(parent, "ItemToasts").Add<CoreItemToasts>();
        toasts.Build();
        return toasts;
    }

    /// <summary>A card that is on the screen makes room sooner.</summary>
    /// <param name="owner">Whose bag it goes into, for two players at one screen.</param>
    public void Show(ItemInstance? item, Member owner)
    {
        if (item is null)
            return;

        if (!IsShowing)
        {
            Present(item, owner);
            return;
        }

        if (m_Waiting.Count == MostWaiting)
            m_Waiting.RemoveAt(0);
        m_Waiting.Add((item, owner));
        m_Life = MathF.Min(m_Life, MathF.Max(m_Age + HoldSecondsFromInterruption, HoldSecondsWhileOthersWait));
    }

    public void Clear()
    {
        m_Waiting.Clear();
        m_Card.Rect.Active = false;
    }

    protected override void OnTick(float deltaTime)
    {
        if (!IsShowing)
            return;

        // What has been read does not come again, nor what was given up meanwhile.
        if ((MustWait && m_Age >= HoldSecondsWhileOthersWait) || IsGone(m_Shown))
            m_Age = m_Life + FadeOutSeconds;
        if (MustWait)
        {
            m_Card.Alpha = 0f;
            return;
        }

        m_Age += Clock.RealDeltaTime;
        if (m_Age < m_Life + FadeOutSeconds)
        {
            Slide();
            return;
        }

        m_Card.Rect.Active = false;
        m_Waiting.RemoveAll(IsGone);
        if (m_Waiting is [var next, ..])
        {
            m_Waiting.RemoveAt(0);
            Present(next.Item, next.Owner);
        }
    }

    /// <summary>The run's loot may be sold or given away while the card waits.</summary>
    private static bool IsGone((ItemInstance Item, Member Owner) find) =>
        (find.Owner == Party.Own ? CoreRefs.RunState : find.Owner.Run) is { } run && !run.LootBag.Contains(find.Item);

    private void Present(ItemInstance item, Member owner)
    {
        var definition = ContentDB.Items.TryGet(item.DefId, out var known) ? known : null;
        bool isExclusive = definition is { IsSet: true } or { IsExclusive: true };
        bool isPlain = item.Rarity <= Rarity.Uncommon && !isExclusive;
        Fill(item, owner, definition, isPlain);

        m_Shown = (item, owner);
        m_Age = 0f;
        m_Life = m_Waiting.Count > 0 ? HoldSecondsWhileOthersWait : isPlain ? HoldSeconds : HoldSecondsWhenRare;
        m_Card.Rect.Active = true;
        Slide();
        if (isExclusive || item.Rarity > Rarity.Rare)
            CorePunch.On(m_Slot.Root).Punch(0.35f, 0.4f);
    }

    private void Slide()
    {
        float entered = CoreTween.Evaluate(CoreEase.OutBack, m_Age / SlideInSeconds);
        m_Card.Rect.AnchoredPosition = new(MathF.Round(Maths.LerpUnclamped(HiddenX, RestX, entered)), Top);
        m_Card.Alpha = MathF.Min(m_Age / FadeInSeconds, (m_Life + FadeOutSeconds - m_Age) / FadeOutSeconds);
        m_Plate.Color = Color.White.WithAlpha(CoreRefs.IsFighting ? PlateAlphaInFight : PlateAlpha);
    }
}
