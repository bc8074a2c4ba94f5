/*
 * Checks that a label writes its number in the given format and reads the number back out of its
 * text, with nought for a text that has none.
 */
namespace Wuvi.Tests.Engine;

public class LabelTests
{
    [Theory]
    [InlineData("0", -12, "-12")]
    [InlineData("000", 7, "007")]
    [InlineData("$0.00", 2.5, "$2.50")]
    [InlineData("0.0 kg", 3.4, "3.4 kg")]
    public void A_number_is_written_in_its_format_and_read_back(string format, double number, string text)
    {
        var label = new Label { format = format, Number = number };
        string written = label.text;
        Assert.Equal((text, number), (written, label.Number));
        label.Number = number;
        // Setting the same number again must keep the very same string, not make an equal one.
        Assert.Same(written, label.text);
    }

    [Theory]
    [InlineData("")]
    [InlineData("....")]
    [InlineData("-")]
    public void A_text_without_a_number_reads_as_nought(string text) => Assert.Equal(0, new Label { text = text }.Number);
}
