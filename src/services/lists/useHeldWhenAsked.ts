import { useState } from 'react';

/**
 * What was held when the list was last asked for, and so stands above the rest. What is ticked since stays where it is:
 * rows don't move under the finger.
 */
export function useHeldWhenAsked<Held>(question: unknown, held: Held): Held {
  const [asked, setAsked] = useState({ question, held });
  if (asked.question === question) return asked.held;
  setAsked({ question, held });
  return held;
}
