/*
 * Fills the profile section of the settings home with the messaging identity.
 */
import { NativeImProfileIdentity } from '@/features/contacts/NativeImProfileIdentity';
import { MeHomeScreen } from '@/features/settings/MeHomeScreen';

export default function MePage() {
  return <MeHomeScreen profileSection={<NativeImProfileIdentity />} />;
}
