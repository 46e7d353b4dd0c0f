/*
 * Keeps one voice badge on a canvas of its own and brings it up to date from OnlineVoice on each
 * tick. Show builds the object when there is none and otherwise switches it on again; Hide only
 * switches it off. OnCreated lays out the microphone button and the partner's row, and OnTick
 * afterwards changes colours, visibility, the name and its fade. A press or the V key goes to
 * OnlineVoice, and the badge shows the outcome when it next reads the state from there.
 */
using Veyldrift.UI;

namespace Veyldrift.Net;

/// <summary>While the players can talk: whether one's own microphone is open, and who is speaking. A press mutes or opens it.</summary>
public sealed class VoiceBadge : Component
{
    // Just above the heads-up display.
    private const int CanvasOrder = 11;
    private const float FadesInPerSecond = 10f;
    private const float FadesOutPerSecond = 3f;

    private static readonly Color s_Talking = new(0.55f, 1f, 0.6f);
    private static readonly Color s_Idle = Color.White.WithAlpha(0.85f);
    private static readonly Color s_Muted = new(0.7f, 0.7f, 0.75f, 0.6f);
    private static readonly Color s_SlashColor = new(1f, 0.3f, 0.3f);
    private static readonly Color s_ButtonColor = new(0.06f, 0.04f, 0.07f, 0.6f);

    private static VoiceBadge? s_Instance;

    private Image m_Microphone = null!;
    private Image m_Slash = null!;
    private FadeGroup m_Partner = null!;
    private CanvasText m_PartnerName = null!;
    /// <summary>
    /// The partner's name as OnlineVoice gave it, before cleaning, so that the comparison in
    /// ShowPartner is between like and like. Null until someone has spoken.
    /// </summary>
    private string? m_ShownName;

    public static void Show()
    {
        s_Instance = s_Instance.OrNone() ?? new SceneObject("[VoiceBadge]").Add<VoiceBadge>();
        s_Instance.SceneObject.Active = true;
    }

    public static void Hide()
    {
        if (s_Instance.Exists())
            s_Instance.SceneObject.Active = false;
    }

    /// <summary>
    /// Only forgets the badge, without destroying or hiding it; the next Show builds a new one.
    /// </summary>
    internal static void ResetStatics() => s_Instance = null;

    protected override void OnCreated()
    {
        var safe = UIKit.SafeArea(UIKit.CreateCanvas("VoiceBadge", CanvasOrder, SceneObject).Rect);
        var voice = UIKit.Rect(safe, "Voice").Place(Anchor.TopLeft, new(150f, 22f), new(8f, -68f));
        BuildButton(voice);
        BuildPartner(voice);
    }

    protected override void OnTick(float deltaTime)
    {
        // Outside a channel the V key does nothing, and the badge keeps its last look, even a
        // half-faded name.
        if (!OnlineVoice.InChannel)
            return;

        if (GamePlatform.IsDesktop && Keyboard.WasPressed(Key.V))
            Toggle();

        // A microphone that was denied looks the same as a muted one. Closed also wins over
        // speaking: the icon turns green only when neither flag is set.
        bool isClosed = OnlineVoice.MicMuted || OnlineVoice.MicDenied;
        m_Slash.Rect.Active = isClosed;
        m_Microphone.Color = isClosed ? s_Muted : OnlineVoice.SelfSpeaking ? s_Talking : s_Idle;
        ShowPartner();
    }

    private static void Toggle()
    {
        OnlineVoice.ToggleMic();
        // MicMuted is read after the toggle, so the sound matches the new state: "back" when now
        // muted, "confirm" when now open.
        Cue.UiSound(OnlineVoice.MicMuted ? "sfx.ui_back" : "sfx.ui_confirm");
    }

    private static Image AddIcon(UIRect parent, Sprite sprite, Color color, string name)
    {
        var icon = UIKit.Picture(parent, sprite, color, name);
        icon.PreservesAspect = true;
        return icon;
    }

    /// <summary>Readable over whatever the place looks like.</summary>
    private static CanvasText AddText(UIRect parent, string? text, Color color, string name)
    {
        var element = UIKit.FitLine(UIKit.Text(parent, text, 8f, color, TextAlignment.Left, name), min: 6f);
        CoreTextFx.DropShadow(element, Color.Black.WithAlpha(0.9f));
        return element;
    }

    private void BuildButton(UIRect voice)
    {
        var plate = UIKit.Swallow(UIKit.Picture(voice, CoreSprites.Circle, s_ButtonColor, "Mic"), Toggle);
        plate.Rect.Place(Anchor.Left, new(22f, 22f));
        m_Microphone = AddIcon(plate.Rect, VoiceIcons.Microphone, s_Idle, "Icon");
        m_Microphone.Rect.Place(Anchor.Middle, new(11f, 15f));
        m_Slash = AddIcon(plate.Rect, VoiceIcons.Slash, s_SlashColor, "Slash");
        m_Slash.Rect.Place(Anchor.Middle, new(15f, 15f));

        var key = AddText(voice, "V", UITheme.TextDim, "Key");
        key.Rect.Place(Anchor.BottomLeft, new(10f, 10f), new(21f, -3f));
        // The hint shows under the same condition under which OnTick listens for the key.
        key.Rect.Active = GamePlatform.IsDesktop;
    }

    private void BuildPartner(UIRect voice)
    {
        var partner = UIKit.Rect(voice, "Partner").Place(Anchor.Left, new(122f, 16f), new(28f, 0f));
        m_Partner = partner.Add<FadeGroup>();
        // Starts invisible, so the first words fade the row in from 0.
        m_Partner.Alpha = 0f;
        m_Partner.BlocksHits = false;
        AddIcon(partner, VoiceIcons.Speaker, s_Talking, "Speaker").Rect.Place(Anchor.Left, new(12f, 10f));
        m_PartnerName = AddText(partner, null, s_Talking, "Name");
        // The name comes from another player, so it is shown as plain text and markup in it has no
        // effect.
        m_PartnerName.IsRich = false;
        m_PartnerName.Rect.Place(Anchor.Left, new(106f, 14f), new(16f, 0f));
    }

    /// <summary>The name stays readable while it fades.</summary>
    private void ShowPartner()
    {
        bool isSpeaking = OnlineVoice.PartnerSpeaking;
        // The name changes only while the partner speaks. One that changes during silence waits
        // for the next words, and the text is not set again on every tick.
        if (isSpeaking && m_ShownName != OnlineVoice.PartnerName)
        {
            m_ShownName = OnlineVoice.PartnerName;
            m_PartnerName.Text = NetIdentity.Clean(m_ShownName);
        }

        // Fading in takes 1 / 10 = 0.1 s, fading out 1 / 3, about 0.33 s, so short gaps between
        // words barely dim the name. In a frame of 0.02 s alpha rises by 0.2 or falls by 0.06.
        float speed = isSpeaking ? FadesInPerSecond : FadesOutPerSecond;
        m_Partner.Alpha = Maths.MoveTowards(m_Partner.Alpha, isSpeaking ? 1f : 0f, speed * Clock.RealDeltaTime);
    }
}
