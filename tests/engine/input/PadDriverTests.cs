using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Veyldrift.Engine.Tests;

/// <summary>The system's virtual pad stands for a real one; it needs no display.</summary>
public sealed unsafe class PadDriverTests : HostedTest
{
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
        Pump();
        var pad = Gamepads.All[^1];

        SDL_SetJoystickVirtualButton(device, (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_BACK, true);
        SDL_SetJoystickVirtualAxis(device, (int)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY, short.MinValue);
        SDL_SetJoystickVirtualAxis(device, (int)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHTX, short.MaxValue);
        SDL_SetJoystickVirtualAxis(device, (int)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER, short.MaxValue);
        pad.SetRumble(1f, 0.5f);
        Pump();
        Assert.True(pad.WasPressed(PadButton.Select) && pad.WasPressed(PadButton.RightTrigger));
        Assert.Equal((Vector2.Up, Vector2.Right, 0f, 1f), (pad.LeftStick, pad.RightStick, pad.LeftTrigger, pad.RightTrigger));
        Assert.Equal((65535, 32767), s_Motors);

        SimulatedWindow.SetFocus(false);
        Pump();
        Assert.Equal((0, 0), s_Motors);

        SimulatedWindow.SetFocus(true);
        pad.SetRumble(1f, 1f);
        SDL_DetachVirtualJoystick(id);
        Pump();
        Assert.False(pad.IsConnected);
        Assert.Empty(Logged);
    }

    private static SDL_JoystickID AttachVirtualPad()
    {
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        Assert.True(SDL_Init(SDL_InitFlags.SDL_INIT_GAMEPAD), SDL_GetError());
        var description = new SDL_VirtualJoystickDesc
        {
            version = (uint)sizeof(SDL_VirtualJoystickDesc),
            type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
            naxes = (ushort)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_COUNT,
            nbuttons = (ushort)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_COUNT,
            Rumble = &HearRumble,
        };
        return SDL_AttachVirtualJoystick(&description);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool HearRumble(nint state, ushort low, ushort high)
    {
        s_Motors = (low, high);
        return true;
    }

    private void Pump()
    {
        for (SDL_Event message; SDL_PollEvent(&message);)
            m_Driver.Hear(message);
        m_Driver.DriveMotors();
        Step();
    }
}
