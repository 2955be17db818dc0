export { NativeImBusinessNotificationsScreen as default } from '@/features/social/NativeImBusinessNotificationsScreen';
