import { createQueue } from '@/platform/queue/createQueue';

/** The phone's translator does one thing at a time, for the whole app. */
export const runTranslationTask = createQueue();
