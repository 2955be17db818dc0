import { cn } from './cn';
import { Pressable, type PressableProps } from './Pressable';

/** The bare button that looks are built on; screens take `AppButton`. */
export function Button({ className, ...props }: PressableProps) {
  return (
    <Pressable
      {...props}
      className={cn(
        'min-h-[44px] flex-row items-center justify-center rounded-[12px] px-4',
        props.disabled && 'opacity-60',
        className,
      )}
    />
  );
}
