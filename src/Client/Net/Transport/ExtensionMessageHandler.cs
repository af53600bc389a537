namespace Selvane;

/// <summary>Takes what a server says about one feature or kind of definition, as named values.</summary>
public delegate void ExtensionMessageHandler(Dictionary<string, EncodedValue> properties);
