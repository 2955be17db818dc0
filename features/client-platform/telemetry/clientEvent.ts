import type { ClientRuntimeContext } from '../clientRuntimeContext';
import type { ClientEventName, EventProperties } from './clientEventRules';

export interface ClientEvent {
  eventId: string;
  name: ClientEventName;
  occurredAt: string;
  properties: EventProperties;
}

/** As it is stored and sent. */
export interface ClientEventRecord extends ClientEvent {
  context: ClientRuntimeContext;
}

/** Names API environment, account and device: an event goes to these or nowhere. */
export type ClientEventQueueScope = string;
