/*
 * Answers for the microphone with a fake permission, made once on load.
 */
import { createFakePermission } from '@/platform/permission/fakePermission';

export const microphonePermission = createFakePermission();
