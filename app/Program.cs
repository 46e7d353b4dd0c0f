using Veyldrift.Core;
using Veyldrift.Engine;

using var host = new Host(new HostOptions { Title = "Veyldrift" });
host.Start(Startup.Stages);
host.Run();
