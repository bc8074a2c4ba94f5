namespace Wuvi.Kit.Bath;

/// <summary>Something that can be dirty, and that a washing machine gets clean.</summary>
public interface ILaundry
{
    void GetClean();
}
