/** Pages that notifications already lead to. */
export { ScreenNotThereYet as default } from '@/ui/placeholder/ScreenNotThereYet';
