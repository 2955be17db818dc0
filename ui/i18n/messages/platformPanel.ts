import { defineMessages } from '../defineMessages';

/** The platform panel and Marudo on the asset home. */
export const platformPanelMessages = defineMessages({});
