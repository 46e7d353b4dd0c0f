/*
 * Plays a queue of arrivals: each gets a message, effects and a spoken welcome, and the camera
 * first goes to those who stand far off. Attach fills the queue and starts the first pause. From
 * then on OnTick waits for m_Next and takes one step whenever it has run out: first the payment of
 * secrets, then a welcome still awaited, else the next in the queue. With the queue empty the
 * component disables itself, which ends Running and releases the party.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

/// <summary>Somebody who has been freed and moves into the town.</summary>
internal readonly record struct HubArrival(string NpcId, string NameKey, SceneObject Anchor, float Height, Sprite? Portrait);

/// <summary>After a run, shows one after the other who has moved in, and pays out the secrets that were found.</summary>
public sealed class HubArrivals : Component
{
    private const float FirstSeconds = 1.6f;
    private const float BusySeconds = 0.5f;
    private const float SecondsAfterPay = 1.2f;
    private const float SecondsOfNear = 4.5f;
    private const float NearDistance = 7f;
    private const float FocusSeconds = 4.2f;
    private const float FocusLead = 0.55f;
    private const float SecondsAfterFocus = 0.6f;
    private const float SpeechSeconds = 6f;

    private static HubArrivals? s_Current;

    private readonly Queue<HubArrival> m_Queue = new(4);
    private readonly PartyHold m_Party = new();
    private HubArrival? m_Awaited;
    private Countdown m_Next;
    private bool m_HasPaid;

    // The camera is with somebody far off.
    private bool m_IsAway;

    /// <summary>Other announcements wait for these.</summary>
    public static bool Running => s_Current.Exists() && s_Current.IsActiveAndEnabled;

    /// <summary>
    /// Begin and Welcome share this key in the saved profile; with another format everybody who has
    /// already arrived would be welcomed again.
    /// </summary>
    public static string ArrivedFlag(string npcId) => $"npc.{npcId}.arrived";

    internal static void Attach(SceneObject town, IEnumerable<HubArrival> arrivals)
    {
        s_Current = town.Add<HubArrivals>();
        foreach (var arrival in arrivals)
            s_Current.m_Queue.Enqueue(arrival);
        s_Current.m_Next.Start(FirstSeconds);
    }

    internal static void ResetStatics() => s_Current = null;

    protected override void OnTick(float deltaTime)
    {
        if (m_IsAway)
            m_Party.Keep();
        // Counted in real time, so that the pauses do not stretch or shrink with the game's time
        // scale.
        m_Next.Tick(Clock.RealDeltaTime);
        if (m_Next.IsRunning)
            return;

        if (!Party.Own.Hero.Exists() || !InputFocus.IsInWorld || Clock.TimeScale <= 0f)
            m_Next.Start(BusySeconds);
        else if (!m_HasPaid)
            PaySecrets();
        else if (m_Awaited is { } awaited)
            Welcome(awaited, FocusSeconds - FocusLead + SecondsAfterFocus);
        else
            GoOn();
    }

    protected override void OnDisabled() => m_Party.Release();

    private void GoOn()
    {
        m_IsAway = false;
        if (m_Queue.TryDequeue(out var next))
            Begin(next);
        else
            Enabled = false;
        // Two far arrivals in a row keep the hold between them, as Begin has set m_IsAway again by
        // now.
        if (!m_IsAway)
            m_Party.Release();
    }

    private void PaySecrets()
    {
        // Set before the attempt, so that a failure does not bring it back on a later tick.
        m_HasPaid = true;
        int paid = 0;
        DRefs.Try(() => paid = SecretLedger.Reconcile(), "npcx.reconcile");
        m_Next.Start(paid > 0 ? SecondsAfterPay : 0f);
    }

    private void Begin(HubArrival arrival)
    {
        // Leaving here starts no pause, so the next tick can already take the following arrival
        // from the queue.
        if (!arrival.Anchor.Exists() || !Profile.IsLoaded || Profile.Data.HasFlag(ArrivedFlag(arrival.NpcId)))
            return;

        if (!ShowIfFar(arrival))
        {
            Welcome(arrival, SecondsOfNear);
            return;
        }

        m_IsAway = true;
        m_Awaited = arrival;
        m_Next.Start(FocusLead);
    }

    /// <summary>
    /// False also without a hero or a camera; Begin then welcomes at once, as if the arrival stood
    /// near.
    /// </summary>
    private static bool ShowIfFar(HubArrival arrival)
    {
        var at = arrival.Anchor.Transform.Position;
        var hero = Party.Own.Hero;
        if (!hero.Exists() || DRefs.Camera is not { } camera || Vector2.Distance(hero.Position, at) <= NearDistance)
            return false;

        // An online friend, who may walk about meanwhile, has to see where they go.
        using var unheard = NetHooks.Silence();
        var middle = at + new Vector2(0f, arrival.Height / 2f + 0.6f);
        return DRefs.Try((camera, middle), static it => it.camera.Focus(it.middle, FocusSeconds), "npcx.arrival.focus");
    }

    private void Welcome(HubArrival arrival, float seconds)
    {
        m_Awaited = null;
        // After a focus this is 4.2 - 0.55 + 0.6 = 4.25 s, which together with the lead of 0.55 s
        // ends 0.6 s after the camera's time.
        m_Next.Start(seconds);
        // The other checks stand before SetFlag, so an arrival whose anchor is gone stays unmarked
        // and can still be welcomed another time.
        if (!arrival.Anchor.Exists() || !Profile.IsLoaded || !Profile.Data.SetFlag(ArrivedFlag(arrival.NpcId)))
            return;

        Profile.MarkDirty();
        var at = arrival.Anchor.Transform.Position;
        Cue.Tell(Loc.T("msg.npcx.arrived", Loc.T(arrival.NameKey)), arrival.Portrait, new Color(1f, 0.9f, 0.7f));
        Cue.Fx("fx.holy", at + new Vector2(0f, 0.8f));
        Cue.Fx("fx.sparkle", at + new Vector2(0f, 0.6f * arrival.Height), tint: new Color(1f, 0.85f, 0.55f));
        Cue.LightFlash(at + new Vector2(0f, 1f), new Color(1f, 0.75f, 0.45f), intensity: 1.4f, radius: 3.5f, seconds: 0.9f);
        HubSpeech.Say(
            arrival.Anchor, Loc.TOr($"ui.npcx.{arrival.NpcId}.welcome", ""), arrival.Height + HubSpeech.OverName, SpeechSeconds, new Color(1f, 0.95f, 0.85f));
    }
}
