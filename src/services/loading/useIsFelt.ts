import { useEffect, useState } from 'react';

const FELT_MS = 300;

/** True once a wait has lasted so long that people ask themselves what is going on. */
export function useIsFelt(waiting: boolean, afterMs = FELT_MS): boolean {
  const [felt, setFelt] = useState(false);
  useEffect(() => {
    if (!waiting) return undefined;
    const timer = setTimeout(() => setFelt(true), afterMs);
    return () => {
      clearTimeout(timer);
      setFelt(false);
    };
  }, [waiting, afterMs]);
  return felt;
}
