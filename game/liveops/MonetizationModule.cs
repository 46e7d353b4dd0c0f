/*
 * Creates the live services, registers them in GameServices and hooks them to the runtime's ticks,
 * pauses and first frame. Install does the wiring at once and leaves the work that needs late
 * adapters to the OnStarted callback. Missions and achievements share one ProgressTracker, and
 * achievements and cloud saves share one PlatformGateway.
 */
using Veyldrift.Contracts;
using Veyldrift.Services;

namespace Veyldrift.Monetization;

/// <summary>Creates the live operations and drives them. The order is that in which they hear of what happens in play.</summary>
public static class MonetizationModule
{
    public static void Install(GameRoot root)
    {
        var runtime = root.CreateServiceObject<MonetizationRuntime>("[Monetization]");
        // The services are given the gateway, not the platform behind it, so BindLateAdapters can
        // exchange the inner one without making them anew.
        var platform = new PlatformGateway(FirstPlatform());
        GameServices.Register<IPlatformService>(platform);
        GameServices.Register(Create<IAnalyticsService>(ServiceFactories.Analytics, "Analytics") ?? new AnalyticsService());
        GameServices.Register<IConsentService>(new ConsentService());

        var tracker = new ProgressTracker();
        GameServices.Register<IShopService>(new ShopService());
        GameServices.Register<ISeasonPassService>(new SeasonPassService());
        var missions = new MissionService(tracker);
        GameServices.Register<IMissionService>(missions);
        var achievements = new AchievementService(tracker, platform);
        GameServices.Register<IAchievementService>(achievements);
        var login = new DailyLoginService();
        GameServices.Register<IDailyLoginService>(login);
        var chests = new TimedChestService();
        GameServices.Register<ITimedChestService>(chests);

        runtime.AddTicker(missions.Tick);
        runtime.AddTicker(achievements.Tick);
        runtime.AddTicker(login.Tick);
        // Cloud saves exist only off the desktop. Their ticker comes after those of missions,
        // achievements and login.
        if (!GamePlatform.IsDesktop)
        {
            var cloud = new CloudSaveService(platform);
            runtime.AddTicker(cloud.Tick);
            runtime.AddPauseListener(cloud.OnAppPause);
        }

        AnalyticsBridge.Install();
        EventBus.Subscribe<GameStateChangedEvent>(change =>
        {
            if (change.To != GameState.Hub)
                return;

            // On each entry to the hub the daily login is handled before the timed chests.
            login.OnHubEntered();
            chests.OnHubEntered();
        });
        runtime.OnStarted(() =>
        {
            // Comes first, so that the achievements and the user properties below already meet the
            // adapters that plugged in late.
            BindLateAdapters(platform);
            achievements.Reconcile();
            if (GamePlatform.IsDesktop)
                achievements.SyncPlatform();
            AnalyticsBridge.SetUserProperties();
        });
    }

    private static IPlatformService FirstPlatform()
    {
        // On the desktop the platform factory is not asked.
        if (GamePlatform.IsDesktop)
            return new NoPlatformService();
        return Create<IPlatformService>(ServiceFactories.Platform, "Platform") ?? new MockPlatformService();
    }

    /// <summary>An adapter may have plugged itself in after the services were made.</summary>
    private static void BindLateAdapters(PlatformGateway gateway)
    {
        // Only a mock that is not signed in gives way; the desktop's service or an adapter found
        // earlier stays.
        if (gateway.Inner is MockPlatformService { IsSignedIn: false })
            gateway.SetInner(Create<IPlatformService>(ServiceFactories.Platform, "Platform"));
        // Analytics has no gateway, so a late sink is registered in place of the built-in service.
        // Without one the built-in service stays.
        if (GameServices.Get<IAnalyticsService>() is AnalyticsService && Create<IAnalyticsService>(ServiceFactories.Analytics, "Analytics") is { } sink)
            GameServices.Register(sink);
    }

    /// <summary>
    /// Turns each failure into null so that the caller can use its own fallback: no factory, a null
    /// result, a wrong type or an exception. The last two are logged as errors; a plain absence is
    /// silent.
    /// </summary>
    private static T? Create<T>(Func<object?>? factory, string what) where T : class
    {
        try
        {
            object? made = factory?.Invoke();
            if (made is not null and not T)
                Log.Error($"[Monetization] ServiceFactories.{what} returned {made.GetType().Name}, not {typeof(T).Name}.");
            else if (made is not null && App.IsDevelopment)
                Log.Info($"[Monetization] Using {made.GetType().Name} for {what}.");
            return made as T;
        }
        catch (Exception exception)
        {
            Log.Error($"[Monetization] ServiceFactories.{what} threw: {exception}");
            return null;
        }
    }
}
