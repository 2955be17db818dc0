import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { BackgroundActivation, type BackgroundSessionOptions } from './BackgroundActivation';

/** Keeps a call or room running behind other apps; whether the native side keeps it alive by itself. */
export function useNativeRtcBackgroundSession(options: BackgroundSessionOptions): boolean {
  const { sessionId, kind, enabled, title } = options;
  const { videoEnabled, microphoneEnabled, pictureInPictureEnabled } = options;
  const heartbeat = JSON.stringify(options.heartbeat);
  const [servedId, setServedId] = useState<string | null>(null);
  const readOptions = useEffectEvent(() => options);
  const activation = useRef<BackgroundActivation | null>(null);

  // Before the next effect: a new activation has just told all this.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the activation reads them itself
  useEffect(() => {
    void activation.current?.apply();
  }, [videoEnabled, microphoneEnabled, pictureInPictureEnabled, title, heartbeat]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another kind is another session
  useEffect(() => {
    if (!enabled || !sessionId) return;
    const started = new BackgroundActivation(sessionId, readOptions, (isServing) =>
      setServedId((served) => {
        if (isServing) return sessionId;
        return served === sessionId ? null : served;
      }),
    );
    activation.current = started;
    return () => {
      activation.current = null;
      started.end();
    };
  }, [enabled, kind, sessionId]);

  return enabled && sessionId !== null && servedId === sessionId;
}
