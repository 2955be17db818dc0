export { MessageStackLayout as default } from '@/features/messages/MessageStackLayout';

/** Also beneath a page that a link opens, so that going back leads to the messaging tabs. */
export const unstable_settings = { initialRouteName: '(main)' };
