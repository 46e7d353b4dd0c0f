using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>Lets a label that names a key name the pad's button instead while a pad is in use.</summary>
public sealed class CorePadPrompt : Component
{
    private const string PadSuffix = ".pad";

    // Without one the label keeps its words.
    private string m_Base = "";
    private bool m_HidesForPad;
    private TextElement? m_Text;
    private bool? m_ShownPad;

    /// <summary>The text key to show now; texts without a variant for the pad keep their own.</summary>
    public static string Key(string baseKey) => Key(baseKey, IsPadInUse);

    /// <summary>For what is said to the host alone, whatever a friend's pad does.</summary>
    public static string HostKey(string baseKey) => Key(baseKey, CoreKeys.PadActive);

    /// <summary>For a label whose words stand in the corner anyway while a pad is in use: see <see cref="PadHints"/>.</summary>
    public static void HideForPad(TextElement label) => Attach(label, "", hidesForPad: true);

    public static void Attach(TextElement? label, string baseKey) => Attach(label, baseKey, hidesForPad: false);

    /// <summary>Also while a friend is asked who holds nothing else, whatever the host does.</summary>
    private static bool IsPadInUse => CoreKeys.AnyPadActive || CoreKeys.ScreenPad is not null;

    private static void Attach(TextElement? label, string baseKey, bool hidesForPad)
    {
        if (!GamePlatform.IsDesktop || !label.Exists())
            return;

        var prompt = label.SceneObject.GetOrAdd<CorePadPrompt>();
        prompt.m_Text = label;
        prompt.m_Base = baseKey;
        prompt.m_HidesForPad = hidesForPad;
        prompt.m_ShownPad = null;
    }

    private static string Key(string baseKey, bool isPad) =>
        baseKey.Length > 0 && isPad && Loc.Has(baseKey + PadSuffix) ? baseKey + PadSuffix : baseKey;

    protected override void OnTick(float deltaTime)
    {
        bool isPad = IsPadInUse;
        if (m_ShownPad == isPad || !m_Text.Exists())
            return;

        m_ShownPad = isPad;
        if (m_HidesForPad)
            m_Text.Enabled = !m_ShownPad.Value;
        if (m_Base.Length == 0)
            return;

        var localized = SceneObject.Get<LocalizedText>();
        if (localized.Exists())
            localized.Key = Key(m_Base);
        else
            m_Text.Text = Loc.T(Key(m_Base));
    }
}
