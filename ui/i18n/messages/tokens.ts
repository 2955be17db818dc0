import { defineMessages } from '../defineMessages';

/** Adding, finding and showing tokens. */
export const tokensMessages = defineMessages({});
