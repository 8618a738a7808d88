namespace Windlings.Server.Api;

/// <summary>The maker's own small requests.</summary>
sealed class MakerApi : IService
{
    public void Map(WebApplication app)
    {
        app.MapGet("/myip/", (HttpContext http) => $"{http.Connection.RemoteIpAddress}");
    }
}
