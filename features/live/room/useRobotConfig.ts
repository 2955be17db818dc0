/*
 * Loads a room's robot settings once they are wanted and keeps them in state that belongs to that
 * room.
 */
import { useEffect } from 'react';
import { captureError } from '@/api/log/captureError';
import { getImLiveRobotConfig } from '@/im/requests/live/robot';
import { useScopedState } from '@/im/session/useScopedState';
import { type ImLiveRobotConfig, parseRobotConfig } from '../sheets/LiveRobot';

const NO_ROBOT: ImLiveRobotConfig = { configured: false, enabled: false };

/** Read when a host looks at the room's tools, which offer the robot. */
export function useRobotConfig(roomId: string, isWanted: boolean) {
  // Until an answer arrives the robot counts as not configured. A failed request is only logged
  // and leaves the state as it was.
  const [robot, setRobot] = useScopedState(roomId, NO_ROBOT);
  useEffect(() => {
    if (!isWanted) return;
    getImLiveRobotConfig(roomId).then(
      (config) => setRobot(parseRobotConfig(config)),
      (error) => captureError(error, { operation: 'native_im_live_robot_config', roomId }),
    );
  }, [roomId, isWanted, setRobot]);
  // The setter goes out too, so a caller can store changed settings without another request.
  return [robot, setRobot] as const;
}
