/*
 * Fetches the user's conversations and maps each for the app. The running request is kept on the
 * owner together with the connection's revision, so callers within one connection share it and a
 * new connection asks anew. Last messages pass through `rememberMessage`, and the list holds what
 * that returns.
 */
import type { ImTransportConversationEnvelope } from '@/im/model/transportEnvelope';
import type { ImTransportConversation } from '@/im/model/transportMessage';
import { mapTransportConversation } from '@/im/model/wireMapping';
import { listTransportConversations } from '@/im/requests/transportRequests';
import { getImConnectionRevision } from './connectionStatus';
import { type ImEngineOwner, requireImOwner } from './engineOwner';
import { rememberMessage } from './rememberMessage';

/**
 * A longer list is refused as a whole, not cut.
 */
const MAX_CONVERSATIONS = 100;

/** The user's conversations. Callers that come meanwhile share one request, within one connection. */
export async function getImConversations(): Promise<readonly ImTransportConversation[]> {
  const owner = requireImOwner();
  const connectionRevision = getImConnectionRevision();
  if (owner.conversationFlight?.connectionRevision !== connectionRevision) {
    const flight = { connectionRevision, request: requestConversations(owner) };
    owner.conversationFlight = flight;
    const end = () => {
      // A newer connection may have put its own flight here meanwhile; that one must stay.
      if (owner.conversationFlight === flight) owner.conversationFlight = null;
    };
    // Handles failure too, so the next caller asks again instead of getting the old error.
    flight.request.then(end, end);
  }
  return owner.conversationFlight.request;
}

async function requestConversations(
  owner: ImEngineOwner,
): Promise<readonly ImTransportConversation[]> {
  const { conversations } = await listTransportConversations(owner.signal);
  // The owner may have changed during the request; its messages must not be remembered then.
  owner.requireCurrent();
  if (!Array.isArray(conversations) || conversations.length > MAX_CONVERSATIONS) {
    throw new Error('IM_CONVERSATION_LIST_LIMIT');
  }
  return conversations.map((conversation) => readConversation(owner, conversation));
}

/** One client's odd message must not take the list from everybody: its conversation goes without. */
function readConversation(
  owner: ImEngineOwner,
  envelope: ImTransportConversationEnvelope,
): ImTransportConversation {
  try {
    const conversation = mapTransportConversation(envelope, owner.userId);
    const { lastMessage } = conversation;
    return lastMessage
      ? { ...conversation, lastMessage: rememberMessage(lastMessage) }
      : conversation;
  } catch (error) {
    owner.reportRefusedMessage(error);
    // The rest of the envelope is mapped again, so things like the unread count survive.
    const { latest, latestTopic, ...rest } = envelope;
    return mapTransportConversation(rest, owner.userId);
  }
}
