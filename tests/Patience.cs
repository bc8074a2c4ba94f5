namespace Wuvi.Tests;

/// <summary>Waits for what a test expects, however long the clips and machines take today.</summary>
static class Patience
{
    /// <summary>Until that expectation or assertion holds. If it never does, the test fails with what that has to say.</summary>
    public static Playtime WaitUntil(this Playtime town, Action expectation)
    {
        string complaint = "";
        try
        {
            return town.WaitUntil(Holds, "it is as expected");
        }
        catch (PlayException) when (complaint != "")
        {
            throw new PlayException($"waited in vain: {complaint}");
        }

        bool Holds()
        {
            try
            {
                expectation();
                return true;
            }
            // What is to come may not be there at all yet.
            catch (Exception exception)
            {
                complaint = exception.Message;
                return false;
            }
        }
    }
}
