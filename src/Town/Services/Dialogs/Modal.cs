namespace Wuvi.Services.Dialogs;

/// <summary>A question that covers everything until it is answered, once.</summary>
public abstract class Modal : Component
{
    /// <summary>Leaves it without an answer, as going back does.</summary>
    public virtual void Cancel() => Close();

    /// <summary>It is gone at once, so that a second finger cannot give a second answer.</summary>
    protected void Close()
    {
        Node.SetActive(false);
        Node.Destroy();
    }
}
