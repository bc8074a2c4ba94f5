using Xunit.Abstractions;
using Xunit.Sdk;

namespace Wuvi.Tests;

/// <summary>
/// A theory about each scene or package, which its first argument names. The cases run on all cores instead of one after the other,
/// and "./test PACKAGE" picks out that package's.
/// </summary>
[XunitTestCaseDiscoverer("Wuvi.Tests.SideBySideDiscoverer", "Tests")]
public sealed class SideBySideAttribute : TheoryAttribute;

public sealed class SideBySideDiscoverer(IMessageSink messages) : TheoryDiscoverer(messages)
{
    protected override IEnumerable<IXunitTestCase> CreateTestCasesForDataRow(
        ITestFrameworkDiscoveryOptions options, ITestMethod method, IAttributeInfo theory, object[] row)
    {
        var alone = new TestCollection(method.TestClass.TestCollection.TestAssembly, null, $"{method.Method.Name} {string.Join(' ', row)}");
        method = new TestMethod(new TestClass(alone, method.TestClass.Class), method.Method);
        foreach (var one in base.CreateTestCasesForDataRow(options, method, theory, row))
        {
            one.Traits["Package"] = [((string)row[0]).Split('/')[0]];
            yield return one;
        }
    }
}
