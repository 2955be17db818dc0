import type { ReactNode } from 'react';
import Svg, { Circle, Path } from 'react-native-svg';

interface ContactIconProps {
  size?: number;
  color?: string;
  strokeWidth?: number;
}

function Drawing(props: ContactIconProps & { children: ReactNode }) {
  const { size = 24, color = 'currentColor', strokeWidth = 2, children } = props;
  return (
    <Svg
      width={size}
      height={size}
      viewBox="0 0 24 24"
      fill="none"
      stroke={color}
      strokeWidth={strokeWidth}
      strokeLinecap="round"
      strokeLinejoin="round"
    >
      {children}
    </Svg>
  );
}

const PERSON = 'M3 20c0-3.6 2.7-6 6-6s6 2.4 6 6';

export function ContactNewFriendsIcon(props: ContactIconProps) {
  return (
    <Drawing {...props}>
      <Circle cx={9} cy={8} r={3.5} />
      <Path d={PERSON} />
      <Path d="M19 8v6M16 11h6" />
    </Drawing>
  );
}

export function ContactActivityIcon(props: ContactIconProps) {
  return (
    <Drawing {...props}>
      <Path d="M6 16V11a6 6 0 0 1 12 0v5l2 2H4z" />
      <Path d="M10 21h4" />
    </Drawing>
  );
}

export function ContactGroupInvitesIcon(props: ContactIconProps) {
  return (
    <Drawing {...props}>
      <Path d="M4 9l8 6 8-6" />
      <Path d="M4 9v10h16V9l-8-5z" />
    </Drawing>
  );
}

export function ContactFollowingIcon(props: ContactIconProps) {
  return (
    <Drawing {...props}>
      <Circle cx={9} cy={8} r={3.5} />
      <Path d={PERSON} />
      <Path d="M16 11l2 2 4-4" />
    </Drawing>
  );
}

export function ContactFollowersIcon(props: ContactIconProps) {
  return (
    <Drawing {...props}>
      <Circle cx={9} cy={8} r={3.5} />
      <Path d={PERSON} />
      <Path d="M19 14.5l-2.4-2.3a1.6 1.6 0 0 1 2.4-2.1 1.6 1.6 0 0 1 2.4 2.1z" />
    </Drawing>
  );
}

export function ContactGroupsIcon(props: ContactIconProps) {
  return (
    <Drawing {...props}>
      <Path d="M4 5h11v8H9l-3 3v-3H4z" />
      <Path d="M18 9h2v8h-2v3l-3-3h-4" />
    </Drawing>
  );
}
