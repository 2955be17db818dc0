import { captureError } from '@/api/log/captureError';
import { clock } from '@/platform/clock/clock';
import type { ClientEventName } from './telemetry/clientEventRules';

/**
 * Records what happened in a feature; it disturbs nobody and never throws. Only the properties named
 * in `clientEventRules` are kept. The queue loads with the first event.
 */
export function trackClientEvent(
  name: ClientEventName,
  properties: Readonly<Record<string, unknown>>,
  skipAnalytics = false,
): void {
  const occurredAt = clock.now();
  import('./telemetry/clientEvents')
    .then(({ queueCapturedClientEvent }) =>
      queueCapturedClientEvent(name, properties, { skipAnalytics, occurredAt }),
    )
    .catch((error: unknown) =>
      captureError(error, { operation: 'queue_client_event', event_name: name }),
    );
}
