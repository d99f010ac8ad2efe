namespace Tessaly.Foundation.SelfTest;

/// <summary>A class of tests for <see cref="UnitTestManager"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TestFixtureAttribute : Attribute;

[AttributeUsage(AttributeTargets.Method)]
public sealed class TestAttribute : Attribute;

/// <summary>Runs once, before the tests of its fixture.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class SetUpAttribute : Attribute;

/// <summary>Runs once, after the tests of its fixture.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class TearDownAttribute : Attribute;

/// <summary>The test may throw an exception of exactly this type.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ExpectedException(Type exceptionType) : Attribute
{
    public Type ExceptionType => exceptionType;
}
