using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Player;

public sealed partial class PlayerController
{
    private const float SmallestMove = 0.2f;
    private const float SmallestAim = 0.01f;

    // Thumb and finger never let go of a gamepad in the same moment.
    private const float ThumbBeforeFinger = 0.2f;

    private readonly AimAssist m_AimAssist = new();
    private readonly PointedLord m_Lord = new();
    private TargetReticle m_Reticle = null!;
    private Countdown m_AimedLately;
    private Vector2 m_LookDirection = Vector2.Right;

    public Vector2 AimDirection { get; private set; } = Vector2.Right;

    /// <summary>The hero aims on purpose, and does not merely look where it walks.</summary>
    public bool AimEngaged { get; private set; }

    public Transform? AimTarget => CanAim ? m_AimAssist.Target : null;

    /// <summary>-1 when the hero faces left, else 1.</summary>
    public float FacingSign => m_Visuals.FacingLeft ? -1f : 1f;

    /// <summary>Where the weapon is held, in the world.</summary>
    public Vector2 HandPosition => m_Visuals.WeaponPivot.Position;

    private AimMode AimSetting => Remote?.Aim ?? (Profile.IsLoaded ? Profile.Data.Settings.Aim : AimMode.Hybrid);

    private bool CanAim => !IsHubMode && !IsDown;

    private bool IsMoving => m_Intent.Move.LengthSquared > SmallestMove * SmallestMove;

    private bool AimsWithMouse => m_Intent.AimFromMouse && (Remote?.Desktop ?? GamePlatform.IsDesktop);

    public bool TryGetCursorAimPoint(out Vector2 point)
    {
        point = m_Intent.AimPoint;
        return AimsWithMouse && CanAim;
    }

    private void ResolveAim(float deltaTime)
    {
        m_AimedLately.Tick(deltaTime);
        if (m_Intent.AimActive)
            m_AimedLately.Start(ThumbBeforeFinger);

        // The thumb that lets go of a drawn bow no longer aims it.
        bool letsGo = !m_Intent.AimActive && (!m_Intent.Fire || m_AimedLately.IsRunning);
        if (letsGo && m_Weapons.Charge01 > 0f)
            return;

        if (Puppet && CanAim)
        {
            TakePoseAim();
            return;
        }

        AimDirection = ChooseAim(deltaTime);
        if (AimDirection.LengthSquared < SmallestAim * SmallestAim)
            AimDirection = new Vector2(FacingSign, 0f);
        m_LookDirection = IsMoving && !AimEngaged ? m_Intent.Move.Normalized : AimDirection;
    }

    /// <summary>The player's own aim, else the foe that the hero picks, else the way it walks.</summary>
    private Vector2 ChooseAim(float deltaTime)
    {
        AimEngaged = true;
        if (m_Intent.AimActive && m_Intent.Aim.LengthSquared > SmallestAim * SmallestAim)
        {
            var way = m_Intent.Aim.Normalized;
            return m_AimAssist.ResolveManual(
                HandPosition, m_Intent.AimFromMouse ? way : m_Lord.WayMeantBy(HandPosition, way), CanAim ? AssistStrength() : 0f);
        }

        if (!CanAim || AimSetting == AimMode.Manual)
            m_AimAssist.Clear();
        else if (m_AimAssist.ResolveAuto(HandPosition, deltaTime, out var toFoe))
            return toFoe;

        AimEngaged = m_Intent.Fire || m_Intent.FirePressed;
        return IsMoving ? m_Intent.Move.Normalized : AimDirection;
    }

    /// <summary>A cursor is exact by itself.</summary>
    private float AssistStrength() => AimSetting switch
    {
        AimMode.AutoAim => AimsWithMouse ? 0.15f : 1f,
        AimMode.Hybrid  => AimsWithMouse ? 0f : 0.6f,
        _               => 0f,
    };

    private void MarkTarget()
    {
        var target = AimTarget;
        if (m_Reticle.Exists())
            m_Reticle.SetTarget(target, target.Exists() ? m_AimAssist.TargetWidth : 1f);
    }
}
