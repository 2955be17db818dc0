import { create } from 'zustand';

/**
 * Whether a transfer is being signed and sent. All send screens share it: one that is opened anew
 * meanwhile still shows the amount on its way, and must not send it again.
 */
export const useTransferInFlight = create(() => ({ isSubmitting: false }));
