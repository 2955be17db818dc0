export { GovernanceNotificationsScreen as default } from '@/features/groups/GovernanceNotificationsScreen';
