using Veyldrift.Data;

namespace Veyldrift.Tests;

/// <summary>A test on the filled content database.</summary>
public abstract class ContentTest : GameTest
{
    protected ContentTest(HostOptions? options = null) : base(options) => ContentDB.EnsureInitialized();
}
