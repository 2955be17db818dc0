export { ClosedGroupsScreen as default } from '@/features/groups/ClosedGroupsScreen';
