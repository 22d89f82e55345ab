import { createContext, createElement, useContext, useLayoutEffect, useRef, useState, type ReactNode } from 'react';
import type { DocumentEngineResult } from '@contract/engine';
import { useOnFocus } from './navigation';

/** The assistant ran the engine on the open claim. */
export interface AiHelperMessage {
  type: 'refresh_claim';
  result?: DocumentEngineResult;
}

type Handler = (message: AiHelperMessage) => void;

/** Carries the assistant's messages to the one screen that shows the claim. Without such a screen they are dropped. */
function createRelay() {
  let registered: Handler | undefined;
  return {
    setAiHelperHandler(handler: Handler) {
      registered = handler;
    },
    /** One screen's blur may come after the next one's focus, so a screen removes only its own handler. */
    clearAiHelperHandler(handler: Handler) {
      if (registered === handler) registered = undefined;
    },
    handleAiHelperMessage: (message: AiHelperMessage) => registered?.(message),
  };
}

const RelayContext = createContext<ReturnType<typeof createRelay> | undefined>(undefined);

export function NavigationEventProvider({ children }: { children: ReactNode }) {
  const [relay] = useState(createRelay);
  return createElement(RelayContext, { value: relay }, children);
}

export const useNavigationEvents = () => useContext(RelayContext);

/** Receives the assistant's messages while the calling screen has the focus. */
export function useAiHelperMessages(handle: Handler): void {
  const relay = useNavigationEvents();
  const latest = useRef(handle);
  useLayoutEffect(() => void (latest.current = handle));
  useOnFocus(() => {
    const handler: Handler = (message) => latest.current(message);
    relay?.setAiHelperHandler(handler);
    return () => relay?.clearAiHelperHandler(handler);
  });
}
