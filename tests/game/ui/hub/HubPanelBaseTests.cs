/*
 * Tests the common behaviour of town panels with a probe that counts its refreshes and seconds.
 * The constructor makes the host build the probe in place of a real panel, opens it and steps one
 * frame, so each test starts with an open panel. From there events, time and closing drive the
 * base class, and the counters show what it called.
 */
using Veyldrift.Contracts;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class HubPanelBaseTests : ScreensTest
{
    private ProbePanel m_Panel = null!;

    public HubPanelBaseTests()
    {
        Ui.HubPanelHost.Create = (panel, layer) =>
        {
            var root = UIKit.Rect(layer, $"Hub {panel}");
            m_Panel = root.Add<ProbePanel>();
            m_Panel.Init(root);
            // The root starts inactive, so it is the host that brings the panel up when it opens
            // it.
            root.Active = false;
            return m_Panel;
        };
        Ui.OpenHubPanel(HubPanel.Forge);
        Step();
    }

    [Fact]
    public void ManyChangesInAFrameCostOneRefreshAndNoneWhileItIsClosed()
    {
        // Opening has already refreshed the panel, so the counts are compared with this value and
        // not with zero.
        int before = m_Panel.Refreshes;
        for (int i = 0; i < 3; i++)
            EventBus.Publish(new CurrencyChangedEvent("gold", i, 1, "test"));
        Step();
        Assert.Equal(before + 1, m_Panel.Refreshes);

        Ui.CloseTopPanel();
        EventBus.Publish(new CurrencyChangedEvent("gold", 5, 1, "test"));
        Step(5);
        Assert.Equal(before + 1, m_Panel.Refreshes);

        Ui.OpenHubPanel(HubPanel.Forge);
        // Opening refreshes at once, without a step, and the change missed while closed costs no
        // extra refresh.
        Assert.Equal(before + 2, m_Panel.Refreshes);
    }

    [Fact]
    public void WhatWasPutOffIsForgottenWhenThePanelCloses()
    {
        m_Panel.Later(Note("soon"), 0.1f);
        m_Panel.Later(Note("late"), 0.5f);
        // At 0.2 seconds the first action has run and the second is still waiting. Closing drops
        // it, and the second of waiting after the new opening would reveal it.
        StepSeconds(0.2);
        Ui.CloseTopPanel();
        Ui.OpenHubPanel(HubPanel.Forge);
        StepSeconds(1);

        Assert.Equal(["soon"], Answers);
    }

    [Fact]
    public void ASlowFrameLosesNoSecond()
    {
        // One frame of 2.5 seconds reports one second and keeps the remaining 1.5, from which the
        // next frame reports another.
        Step(1, 2.5);
        Assert.Equal(1, m_Panel.Seconds);
        Step();
        Assert.Equal(2, m_Panel.Seconds);
    }

    [Fact]
    public void APanelThatFailsStaysUsable()
    {
        // The fault is announced before the probe breaks, as the refresh will report it.
        ExpectFault("Refresh failed");
        m_Panel.IsBroken = true;
        m_Panel.MarkDirty();
        Step();
        m_Panel.IsBroken = false;
        // Taken after the broken refresh, which throws before it counts, so the next good one must
        // add exactly one.
        int before = m_Panel.Refreshes;
        m_Panel.MarkDirty();
        Step();

        Assert.Equal(before + 1, m_Panel.Refreshes);
        Assert.True(m_Panel.IsOpen);
    }

    private sealed class ProbePanel : HubPanelBase
    {
        public int Refreshes { get; private set; }

        public int Seconds { get; private set; }

        public bool IsBroken { get; set; }

        protected override string TitleKey => "ui.hub.forge.title";

        protected override HubPanel PanelId => HubPanel.Forge;

        protected override bool RefreshOnCurrencyChange => true;

        /// <summary>
        /// Opens the base class's Defer to the tests.
        /// </summary>
        public void Later(Action action, float seconds) => Defer(action, seconds);

        protected override void BuildContent(UIRect content) { }

        protected override void Refresh()
        {
            if (IsBroken)
                throw new InvalidOperationException("The probe is broken.");
            Refreshes++;
        }

        protected override void OnSecond() => Seconds++;
    }
}
