namespace Wuvi.Services.Ads;

/// <summary>What a unit of the house network shows. The unit is called by this template's GUID.</summary>
public sealed class PosterList : Component
{
    /// <summary>Full-screen pictures, shown in turn; each has a clip "film".</summary>
    public List<Template> posters = [];

    /// <summary>Banners of 840 x 120, shown in turn.</summary>
    public List<Template> strips = [];
}
