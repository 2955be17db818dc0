import { defineMessages } from '../defineMessages';

/** Receiving and scanning. */
export const receiveMessages = defineMessages({});
