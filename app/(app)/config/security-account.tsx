export { SecurityDashboardScreen as default } from '@/features/security/SecurityDashboardScreen';
