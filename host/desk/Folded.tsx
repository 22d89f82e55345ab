import type { ReactNode } from 'react';

/** A section of the panel that a first visit doesn't need. */
export function Folded({ title, children }: { title: string; children: ReactNode }) {
  return (
    <details>
      <summary>{title}</summary>
      <section>{children}</section>
    </details>
  );
}
