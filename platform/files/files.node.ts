import { createKeptFiles } from './keptFiles';

/** What lies in the device's files, by address. */
export const fileContents = new Map<string, Uint8Array>();

export const files = createKeptFiles(fileContents);
