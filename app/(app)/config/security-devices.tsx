export { DeviceSessionsScreen as default } from '@/features/security/DeviceSessionsScreen';
