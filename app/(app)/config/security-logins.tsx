export { LoginHistoryScreen as default } from '@/features/security/LoginHistoryScreen';
