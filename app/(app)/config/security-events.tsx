export { SecurityEventsScreen as default } from '@/features/security/SecurityEventsScreen';
