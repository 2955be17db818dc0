import type { OpenAddress } from './types';

export const openedAddresses: string[] = [];

let refused = false;

export const openAddress: OpenAddress = async (url) => {
  if (refused) throw new Error('ADDRESS_NOT_OPENED');
  openedAddresses.push(url);
};

/** Whether the system finds no app for any address. */
export function refuseAddresses(value: boolean): void {
  refused = value;
}

export function resetOpenAddress(): void {
  openedAddresses.length = 0;
  refused = false;
}
