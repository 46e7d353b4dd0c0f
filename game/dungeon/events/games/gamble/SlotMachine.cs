/*
 * Shows and times a slot machine with three reels. The constructor places the cabinet and its
 * reels; using it calls onPull, and the owner answers with Spin, which takes the symbols to stop
 * at and a callback. Tick has to be called steadily: it flickers the reels, stops them one by one,
 * and calls back when the time is over and paying is allowed. IsIdle and IsBroken keep anyone from
 * pulling during a spin or after Break.
 */
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

internal enum SlotTheme { Blood, Gold }

/// <summary>
/// The order and count matter, as symbols are made by casting 0 to 4. Symbols in SlotMachine must
/// equal the number of names here, or some would never flicker by.
/// </summary>
internal enum SlotSymbol { Coin, Heart, Skull, Gem, Seven }

/// <summary>A machine with three reels. It knows nothing of prizes: it stops where it is told to, and then says so.</summary>
internal sealed class SlotMachine
{
    private const int Reels = 3;
    private const int Symbols = 5;
    private const float FlickerSeconds = 0.06f;
    private const float SpinSeconds = 1.5f;
    private const float PunchFadesPerSecond = 4f;
    private const float PunchStretch = 0.08f;

    /// <summary>
    /// One time for each reel, from left to right. The last must stay below SpinSeconds, so that
    /// the full line stands for a moment, here a quarter of a second, before the payout.
    /// </summary>
    private static readonly float[] s_StopAt = [0.65f, 0.95f, 1.25f];
    private static readonly Color s_Tint = new(0.92f, 0.9f, 0.92f);
    private static readonly Color s_BrokenTint = new(0.5f, 0.47f, 0.5f);
    private static readonly Color s_BrokenText = new(0.8f, 0.75f, 0.75f);

    private readonly SpriteRenderer m_Cabinet;
    private readonly SpriteRenderer[] m_Reels = new SpriteRenderer[Reels];
    private readonly SlotSymbol[] m_Shown = new SlotSymbol[Reels];

    private SlotSymbol[] m_Result = [];
    private Action? m_Done;
    private float m_Spun;
    private Interval m_Flicker = new(FlickerSeconds);
    private float m_Punch;

    public SlotMachine(
        RoomController room, string name, Vector2 feet, SlotTheme theme, Func<string> prompt, Action onPull, Func<bool> canPull)
    {
        Feet = feet;
        Glow = theme == SlotTheme.Blood ? new Color(1f, 0.3f, 0.32f) : new Color(1f, 0.82f, 0.38f);
        var machine = new Station(name, feet)
        {
            Tint = s_Tint,
            Light = Glow,
            Prompt = prompt,
            OnUse = _ => onPull(),
            CanUse = () => IsIdle && !IsBroken && canPull(),
            IsForGood = true,
        };
        Root = RoomKit.Place(room, machine, SlotMachineArt.Cabinet(theme), lightHeight: 1.2f, out m_Cabinet);
        RoomKit.Unlight(m_Cabinet);

        // Steps of two around five symbols never meet within three reels, so a new machine shows
        // no winning line: heart, gem, coin for blood and seven, heart, gem for gold.
        int first = theme == SlotTheme.Blood ? (int)SlotSymbol.Heart : (int)SlotSymbol.Seven;
        for (int i = 0; i < Reels; i++)
        {
            m_Reels[i] = PropFactory.Part(
                m_Cabinet.SceneObject, $"Reel{i}", sprite: null, m_Cabinet.SortingLayer, m_Cabinet.SortingOrder + 1, PropFactory.Unlit);
            // Puts the reels at -5, -1 and 3 art pixels from the cabinet's middle.
            m_Reels[i].Transform.LocalPosition = new Vector2((4 * i - 5) / Sprite.ArtPixelsPerUnit, 1.25f);
            Show(i, (SlotSymbol)((first + 2 * i) % Symbols));
        }
    }

    public SceneObject Root { get; }

    public Vector2 Feet { get; }

    public Color Glow { get; }

    /// <summary>Out of order for good.</summary>
    public bool IsBroken { get; private set; }

    public bool IsIdle { get; private set; } = true;

    /// <param name="done">Called once, when the last reel has stood for a moment.</param>
    public void Spin(SlotSymbol[] result, Action done)
    {
        // Needs a symbol for each reel, since Turn reads it by the reel's index.
        m_Result = result;
        m_Done = done;
        m_Spun = 0f;
        m_Flicker.DueIn(0f);
        m_Punch = 1f;
        IsIdle = false;
        Cue.Sfx("sfx.ui_confirm", Feet);
    }

    public void Celebrate(bool big) => m_Punch = big ? 1f : 0.6f;

    public void Break()
    {
        IsBroken = true;
        for (int i = 0; i < Reels; i++)
            Show(i, SlotSymbol.Skull);
        m_Cabinet.Color = s_BrokenTint;
        Cue.Fx("fx.smoke", Feet + new Vector2(0f, 1.6f), scale: 1.2f);
        Cue.Sfx("sfx.wall_break", Feet, volume: 0.6f);
        Cue.TextPopup(Feet + new Vector2(0f, 2.6f), Loc.T("ui.dungeon.event.gamble.broken"), s_BrokenText, scale: 0.9f);
    }

    /// <param name="mayPay">Else the reels stand until it may, and nobody can pull.</param>
    public void Tick(float deltaTime, bool mayPay)
    {
        // Runs even when idle, because the stretch from Celebrate begins at the payout, when the
        // spin is already over.
        Settle(deltaTime);
        if (IsIdle)
            return;

        m_Spun += deltaTime;
        bool flickers = m_Flicker.Tick(deltaTime);
        for (int i = 0; i < Reels; i++)
            Turn(i, flickers);
        if (flickers && m_Spun < s_StopAt[^1])
            Cue.Sfx("sfx.ui_click", Feet, volume: 0.35f);
        // While paying is held back, m_Spun keeps growing and the reels stay on their result. The
        // payout then comes with the first Tick that allows it.
        if (m_Spun < SpinSeconds || !mayPay)
            return;

        // This is what makes the payout happen once: m_Spun stays past SpinSeconds, so without it
        // the next Tick would pay again.
        IsIdle = true;
        DRefs.Try(m_Done, "gamble.payout");
    }

    /// <summary>The cabinet stretches and comes to rest.</summary>
    private void Settle(float deltaTime)
    {
        if (m_Punch <= 0f)
            return;

        m_Punch = MathF.Max(0f, m_Punch - PunchFadesPerSecond * deltaTime);
        // A full punch fades in a quarter of a second. The sine is 0 at both ends, so the cabinet
        // starts and ends at its true size; at a punch of 0.5 it is 1.04 high and 0.96 wide.
        float height = 1f + m_Punch * MathF.Sin(m_Punch * MathF.PI) * PunchStretch;
        m_Cabinet.Transform.LocalScale = new Vector2(2f - height, height);
    }

    private void Turn(int reel, bool flickers)
    {
        if (m_Spun < s_StopAt[reel])
        {
            // These passing faces are only for show. The result was handed over in Spin and does
            // not depend on them.
            if (flickers)
                Show(reel, (SlotSymbol)SharedRandom.Range(0, Symbols));
        }
        else if (m_Shown[reel] != m_Result[reel])
        {
            // Happens at most once in a spin, as Show makes m_Shown equal to the result.
            Show(reel, m_Result[reel]);
            Cue.Sfx("sfx.ui_tab", Feet, volume: 0.8f);
        }
    }

    private void Show(int reel, SlotSymbol symbol)
    {
        m_Shown[reel] = symbol;
        m_Reels[reel].Sprite = SlotMachineArt.Of(symbol);
    }
}
