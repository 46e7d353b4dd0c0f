/*
 * Sends random presses through an IntentReport into messages, loses, repeats and reorders those
 * messages, and counts what GuestIntents hands out at the far end. Write and Take are the two ends
 * of that line, and the fields carry their state from frame to frame within a test. The second
 * test looks at the sending end alone: how large a change of movement makes a report due at once.
 */
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Game.Tests;

/// <summary>What the guest's player does, on its way to the host's copy of the hero.</summary>
public sealed class GuestIntentsTests : GameTest
{
    private readonly IntentReport m_Report = new();
    private readonly GuestIntents m_Intents = new();
    private readonly NetReader m_Reader = new();

    [Fact]
    public void EveryPressArrivesOnceHoweverBadTheLineIs()
    {
        var random = new Random(4);
        var underWay = new List<byte[]>();
        int pressed = 0, heard = 0;
        for (int frame = 0; frame < 2000; frame++)
        {
            Step();
            // The last 100 frames bring no presses, so that what is still under way can arrive
            // before the counts are compared.
            bool isPress = frame < 1900 && random.Next(4) == 0;
            pressed += isPress ? 1 : 0;
            var intent = new PlayerIntent { DashPressed = isPress, FirePressed = isPress, Fire = isPress };
            if (m_Report.IsDue(intent, default))
                underWay.Add(Write(intent));
            Assert.True(underWay.Count > 0 || !isPress);

            // Some are lost, some come twice, and many overtake others.
            while (underWay.Count > 3)
            {
                byte[] message = underWay[random.Next(underWay.Count)];
                // Removal and delivery are drawn apart, each with two chances in three. A message
                // that is removed undelivered is lost, and one that is delivered but stays in the
                // list can come again.
                if (random.Next(3) > 0)
                    underWay.Remove(message);
                if (random.Next(3) > 0)
                    Take(message);
            }

            var followed = m_Intents.Next();
            heard += followed.DashPressed ? 1 : 0;
            Assert.Equal(followed.DashPressed, followed.FirePressed);
            Assert.False(followed.SkillPressed || followed.InteractPressed || followed.PausePressed);
        }

        // One in four of 1900 frames gives about 475 presses, so equal counts can't come from an
        // idle run.
        Assert.InRange(pressed, 400, 600);
        Assert.Equal(pressed, heard);
    }

    [Theory]
    [InlineData(0.9f, false)]
    [InlineData(0.8f, true)]
    public void OnlyWhatCanBeNoticedIsToldAtOnce(float move, bool isTold)
    {
        Step(3);
        Write(new PlayerIntent { Move = Vector2.Right });
        Step();
        // The last report said 1.0. A move of 0.9 differs by 0.1 and can wait, while 0.8 differs
        // by 0.2 and is due.
        Assert.Equal(isTold, m_Report.IsDue(new PlayerIntent { Move = new Vector2(move, 0f) }, default));
        Step(2);
        // Three steps after the report even an unchanged move is due again.
        Assert.True(m_Report.IsDue(new PlayerIntent { Move = Vector2.Right }, default));
    }

    private byte[] Write(PlayerIntent intent)
    {
        var writer = new NetWriter();
        m_Report.Write(writer, intent, default, default);
        return writer.Written.ToArray();
    }

    private void Take(byte[] message)
    {
        m_Reader.Reset(message);
        m_Intents.Take(m_Reader, out _);
    }
}
