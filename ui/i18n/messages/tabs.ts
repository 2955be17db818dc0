import { defineMessages } from '../defineMessages';

/** The tab bar and the mode header. */
export const tabsMessages = defineMessages({});
