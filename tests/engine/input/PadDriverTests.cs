/*
 * Runs PadDriver against SDL itself, with a virtual pad in place of a device. AttachVirtualPad
 * starts SDL and registers the pad, and Pump then carries SDL's events to the driver, drives the
 * motors and steps a frame. Rumble comes back the other way: SDL calls HearRumble, which leaves
 * the strengths in s_Motors for the test to read. SDL is shut down after each test.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Veyldrift.Engine.Tests;

/// <summary>The system's virtual pad stands for a real one; it needs no display.</summary>
public sealed unsafe class PadDriverTests : HostedTest
{
    /// <summary>
    /// Static because SDL calls HearRumble as a plain function, with no test object at hand.
    /// </summary>
    private static (ushort Low, ushort High) s_Motors;

    private readonly PadDriver m_Driver = new();

    public override void Dispose()
    {
        SDL_Quit();
        base.Dispose();
    }

    [Fact]
    public void APadIsFoundHeardShakenAndLost()
    {
        var id = AttachVirtualPad();
        var device = SDL_OpenJoystick(id);
        // The pad is known only after its arrival has been pumped, and it is then the last in the
        // list.
        Pump();
        var pad = Gamepads.All[^1];

        SDL_SetJoystickVirtualButton(device, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_BACK, true);
        // SDL's vertical axis grows downwards, so the lowest value means up. -32768 lies slightly
        // further out than 32767 and must still read as exactly 1.
        SDL_SetJoystickVirtualAxis(device, (int)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY, short.MinValue);
        SDL_SetJoystickVirtualAxis(device, (int)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTX, short.MaxValue);
        SDL_SetJoystickVirtualAxis(device, (int)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER, short.MaxValue);
        pad.SetRumble(1f, 0.5f);
        Pump();
        Assert.True(pad.WasPressed(PadButton.Select) && pad.WasPressed(PadButton.RightTrigger));
        Assert.Equal((Vector2.Up, Vector2.Right, 0f, 1f), (pad.LeftStick, pad.RightStick, pad.LeftTrigger, pad.RightTrigger));
        // Half of 65535 is 32767.5, which is cut to 32767.
        Assert.Equal((65535, 32767), s_Motors);

        // Losing the focus must stop the motors, although nobody has set the rumble to zero.
        SimulatedWindow.SetFocus(false);
        Pump();
        Assert.Equal((0, 0), s_Motors);

        SimulatedWindow.SetFocus(true);
        pad.SetRumble(1f, 1f);
        // The pad goes while a rumble is still waiting to be sent. Pump hears of the loss before
        // it drives the motors, and nothing may be logged.
        SDL_DetachVirtualJoystick(id);
        Pump();
        Assert.False(pad.IsConnected);
        Assert.Empty(Logged);
    }

    /// <summary>By the numbers that the makers give to their pads.</summary>
    [Theory]
    [InlineData(0x045e, 0x0b12, "A B X Y LB RT ≡ ⧉")]
    [InlineData(0x045e, 0x028e, "A B X Y LB RT Start Back")]
    [InlineData(0x057e, 0x2009, "B A Y X L ZR + −")]
    [InlineData(0x054c, 0x0ce6, "✕ ○ □ △ L1 R2 Options Create")]
    [InlineData(0x054c, 0x09cc, "✕ ○ □ △ L1 R2 Options Share")]
    public void APadKnowsWhatIsPrintedOnIt(ushort vendor, ushort product, string printed)
    {
        AttachVirtualPad(vendor, product);
        Pump();
        // The order matches the words of the expected text. In the third row south is B and east
        // is A, the reverse of the first row.
        PadButton[] buttons =
        [
            PadButton.South, PadButton.East, PadButton.West, PadButton.North,
            PadButton.LeftShoulder, PadButton.RightTrigger, PadButton.Start, PadButton.Select,
        ];
        var signs = Gamepads.All[^1].Signs;
        Assert.Equal(printed, string.Join(' ', buttons.Select(button => signs[button])));
    }

    private static SDL_JoystickID AttachVirtualPad(ushort vendor = 0, ushort product = 0)
    {
        // The hint has to come before SDL_Init, or SDL would catch the interrupt signals of the
        // test process.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        Assert.True(SDL_Init(SDL_InitFlags.SDL_INIT_GAMEPAD), SDL_GetError());
        // SDL tells the layout of this struct by its size, which goes into the version field.
        var description = new SDL_VirtualJoystickDesc
        {
            version = (uint)sizeof(SDL_VirtualJoystickDesc),
            type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
            vendor_id = vendor,
            product_id = product,
            naxes = (ushort)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_COUNT,
            nbuttons = (ushort)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_COUNT,
            Rumble = &HearRumble,
        };
        return SDL_AttachVirtualJoystick(&description);
    }

    /// <summary>
    /// SDL calls this from native code, so it must be static and must not let an exception out.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool HearRumble(nint state, ushort low, ushort high)
    {
        s_Motors = (low, high);
        return true;
    }

    private void Pump()
    {
        // The queue is emptied first, so that the motors and the frame work with the newest state
        // of the pads.
        for (SDL_Event message; SDL_PollEvent(&message);)
            m_Driver.Hear(message);
        m_Driver.DriveMotors();
        Step();
    }
}
