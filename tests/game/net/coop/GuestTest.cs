using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Game.Tests;

/// <summary>This game plays in the world of the other player, whose run has just begun.</summary>
public abstract class GuestTest : OnlineTest
{
    private uint m_HostMs = 1000;

    protected GuestTest()
    {
        Join();
        Say(CoopMessage.Welcome, body => body.String("Kaya"), GuestPeer);
        StepUntil(() => State == GameState.Remote);
        UI = Fake.Register<IUIService>();
        EnterRun("first", floor: 1);
        SeeRun();
    }

    protected Fake UI { get; }

    /// <summary>The guest's hero comes into the run that was entered.</summary>
    protected void SeeRun()
    {
        Say(CoopMessage.HeroCmd, body =>
        {
            body.Byte((byte)HeroOrder.Relocate);
            body.VarUInt(1);
            body.Vec2(Vector2.Zero);
        }, GuestPeer);
        ShowRun(new GuestHud { InRun = true, Gold = 9, Act = 1, Floor = 1, BiomeId = "crypts" });
        StepUntil(() => GuestSeat.InRun);
    }

    private protected void ShowRun(GuestHud hud)
    {
        m_HostMs += 100;
        Say(CoopMessage.HudSnapshot, (hud with { HostMs = m_HostMs, ClassId = "knight" }).Write, GuestPeer);
    }

    private protected void Ask(UiKind kind, Action<NetWriter> write) => Say(CoopMessage.UiRequest, body =>
    {
        body.Byte((byte)kind);
        write(body);
    }, GuestPeer);

    private protected void Present(PresentationKind kind, uint stamp, Action<NetWriter>? write = null) => Say(CoopMessage.PresentationEvent, body =>
    {
        body.VarUInt(stamp);
        body.Byte((byte)kind);
        write?.Invoke(body);
    }, GuestPeer);

    /// <summary>Steps until all that was said has been heard and dealt with.</summary>
    private protected void Settle()
    {
        int before = UI.CallsOf("ShowToast").Count();
        Ask(UiKind.Toast, static body =>
        {
            new ToastCue("That was all.", null).Write(body);
        });
        StepUntil(() => UI.CallsOf("ShowToast").Count() > before);
    }

    /// <summary>The host's account of a run that was won in no time.</summary>
    /// <param name="amount">Asked for each number in it.</param>
    /// <param name="embersOf">The lord whose embers it brings, if any.</param>
    private protected static void WriteInstantWin(NetWriter body, RunMode mode, Func<uint> amount, string? embersOf = null)
    {
        body.Bool(true);
        body.Bool(false);
        Amounts(2);
        body.String("crypts");
        Amounts(3);
        body.Float(0.01f);
        Amounts(6);
        body.Byte((byte)mode);
        Amounts(2);
        body.VarUInt(embersOf is null ? 0u : 1u);
        if (embersOf is not null)
        {
            body.String(embersOf);
            Amounts(1);
        }

        Amounts(1);
        body.VarInt(int.MaxValue);
        body.Bool(false);
        NetLoc.Write(body, "");
        body.String("");
        body.String("");
        body.Bool(false);

        void Amounts(int count)
        {
            for (int i = 0; i < count; i++)
                body.VarUInt(amount());
        }
    }
}
