type EventProperties = Readonly<Record<string, string | number | boolean | undefined>>;

/** Events have no queue yet: nothing is sent. */
export function trackClientEvent(
  _name: string,
  _properties: EventProperties,
  _skipAnalytics = false,
): void {}
