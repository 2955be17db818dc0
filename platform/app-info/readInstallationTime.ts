import { getInstallationTimeAsync } from 'expo-application';

/** Updates don't change it. */
export const readInstallationTime = (): Promise<Date> => getInstallationTimeAsync();
